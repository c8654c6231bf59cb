import { Component, computed, DestroyRef, effect, inject, input, output, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { DocumentSignType } from '@app/models/documents/document';
import { DocumentService } from '@app/services/documents/documents.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { DocumentInfoComponent } from '@app/shared/documents/document-info.component';
import { SignatureComponent } from '@app/shared/documents/signature.component';
import { ModalService } from '@app/shared/modals/modal.service';
import { DocumentButtonTextPipe } from '@app/shared/pipes/forms/document-button-text.pipe';
import { AgreeDocumentsCase } from '@app/use-cases/documents/agree-documents.case';
import { TranslatePipe } from '@ngx-translate/core';

/** The new member accepts or signs what the centre asks for. A centre without documents asks for nothing. */
@Component({
  selector: 'express-signup-document',
  imports: [
    CustomColorButtonComponent,
    DocumentButtonTextPipe,
    DocumentInfoComponent,
    LoadStateComponent,
    SignatureComponent,
    TranslatePipe,
  ],
  templateUrl: './express-signup-document.component.html',
  styleUrl: './express-signup-document.component.css',
})
export class ExpressSignupDocumentComponent {
  readonly idApplication = input.required<number>();
  /** Who comes back to the documents only reads them. */
  readonly hasAgreed = input(false);

  readonly documentSuccess = output();

  private readonly agreeDocumentsCase = inject(AgreeDocumentsCase);
  private readonly changeService = inject(ChangeService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly documentService = inject(DocumentService);
  private readonly modalService = inject(ModalService);

  protected readonly documents = load({
    params: () => this.idApplication(),
    ask: (idApplication) => this.documentService.getCenterDocuments(idApplication),
    once: true,
  });
  protected readonly documentIds = computed(() => this.documents.value()?.map(({ id }) => id) ?? []);
  protected readonly hasToSignDocument = computed(
    () => !this.hasAgreed() && !!this.documents.value()?.some(({ signType }) => signType === DocumentSignType.MUST_BE_SIGNED),
  );
  protected readonly subtitleKey = computed(() => {
    if (this.hasToSignDocument()) return 'please_sign_documents';
    return this.documentIds().length === 1 ? 'please_accept_document' : 'please_accept_documents';
  });
  protected readonly signature = signal('');
  protected readonly canvasSize = inject(UtilitiesService).isDesktopPlatform() ? 'big' : 'normal';

  protected readonly agree = action(async () => {
    const result = await this.agreeDocumentsCase.execute(this.documents.value()!, this.signature());
    if (this.destroyRef.destroyed) return;
    // Nothing is signed or accepted twice.
    if (result.open.length) this.documents.set(result.open);
    if (this.changeService.tell(result)) this.documentSuccess.emit();
  });

  constructor() {
    effect(() => {
      if (this.documents.value()?.length === 0) this.documentSuccess.emit();
    });
  }

  protected readDocuments(): void {
    void this.modalService.openAcceptSignDocument(this.documentIds(), false, true);
  }
}
