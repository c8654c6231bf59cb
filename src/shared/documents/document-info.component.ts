import { Component, computed, DestroyRef, effect, inject, Injector, input, linkedSignal, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { DocumentContent } from '@app/models/documents/document';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { CustomSegmentComponent } from '../components/controls/custom-segment.component';
import { LoadStateComponent } from '../components/controls/load-state.component';
import { DocumentButtonTextPipe } from '../pipes/forms/document-button-text.pipe';
import { GetHtmlPipe } from '../pipes/texts/get-html.pipe';
import { SignatureComponent } from './signature.component';

/** Documents of the centre to read, accept and sign, with one signature for all. */
@Component({
  selector: 'document-info',
  imports: [
    CustomColorButtonComponent,
    CustomSegmentComponent,
    DocumentButtonTextPipe,
    GetHtmlPipe,
    LoadStateComponent,
    SignatureComponent,
    TranslatePipe,
  ],
  templateUrl: './document-info.component.html',
  styleUrls: ['../components/cards/card.css', './document-info.component.css'],
})
export class DocumentInfoComponent {
  readonly idDocuments = input.required<number[]>();
  readonly isDocumentReadOnly = input(false);
  /** Shows the member's own copy of the first document. */
  readonly isUserDocument = input(false);
  readonly isMembershipDocument = input(false);

  readonly headerText = output<string>();
  /** Whether every acceptance and signature succeeded. */
  readonly documentsSuccess = output<boolean>();

  private readonly changeService = inject(ChangeService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);

  /** Without anything to read there is nothing to agree to: that is a failure. */
  protected readonly documents = load({
    params: () => this.idDocuments(),
    ask: async (ids) => {
      const contents = this.isUserDocument() ? [await this.askForCopy(ids[0])] : await this.askForDocuments(ids);
      const loaded = contents.filter((content) => content !== null);
      return loaded.length ? loaded : null;
    },
    once: true,
  });
  protected readonly selectedDocumentIndex = linkedSignal({ source: this.documents.value, computation: () => 0 });
  protected readonly signatureValue = signal('');
  protected readonly mustBeSigned = computed(
    () => !this.isDocumentReadOnly() && (this.documents.value() ?? []).some((document) => document.mustBeSigned()),
  );
  protected readonly content = computed(() => this.documents.value()?.[this.selectedDocumentIndex()]?.content ?? '');
  protected readonly segmentButtons = computed(() => {
    const name: string = this.translateService.translate('document')();
    return (this.documents.value() ?? []).map((_, id) => ({ id, text: `${name} ${id + 1}` }));
  });

  private readonly header = computed((): string => {
    if (!this.documents.value() && !this.documents.hasFailed()) return '';
    if (this.isDocumentReadOnly() || this.documents.hasFailed()) return this.translateService.translate('document')();
    return this.translateService.translate(this.mustBeSigned() ? 'sign_documents' : 'accept_document')();
  });

  protected readonly accept = action(async () => {
    const { AgreeDocumentsCase } = await import('@app/use-cases/documents/agree-documents.case');
    const result = await this.injector
      .get(AgreeDocumentsCase)
      .execute(this.documents.value() ?? [], this.signatureValue(), this.isMembershipDocument());
    const isDone = this.changeService.tell(result);
    if (this.destroyRef.destroyed) return;
    // Nothing is signed or accepted twice.
    if (result.open.length) this.documents.set(result.open);
    this.documentsSuccess.emit(isDone);
  });

  constructor() {
    effect(() => {
      if (this.header()) this.headerText.emit(this.header());
    });
  }

  private async askForDocuments(ids: number[]): Promise<(DocumentContent | null)[]> {
    const documentService = await this.loadDocumentService();
    return Promise.all(ids.map((id) => firstValueFrom(documentService.getDocumentInfo(id))));
  }

  private async askForCopy(id: number): Promise<DocumentContent | null> {
    const content = await firstValueFrom((await this.loadDocumentService()).getUserDocumentInfo(id));
    return content ? DocumentContent.of({ id, content }) : null;
  }

  private async loadDocumentService() {
    const { DocumentService } = await import('@app/services/documents/documents.service');
    return this.injector.get(DocumentService);
  }
}
