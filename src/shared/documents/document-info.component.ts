import { Component, computed, inject, Injector, input, type OnInit, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { DocumentContent } from '@app/models/documents/document';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { CustomSegmentComponent } from '../components/controls/custom-segment.component';
import { CustomSpinnerComponent } from '../components/controls/custom-spinner.component';
import { DocumentButtonTextPipe } from '../pipes/forms/document-button-text.pipe';
import { GetHtmlPipe } from '../pipes/texts/get-html.pipe';
import { SignatureComponent } from './signature.component';

/** Documents of the centre to read, accept and sign, with one signature for all. */
@Component({
  selector: 'document-info',
  imports: [
    CustomColorButtonComponent,
    CustomSegmentComponent,
    CustomSpinnerComponent,
    DocumentButtonTextPipe,
    GetHtmlPipe,
    SignatureComponent,
    TranslatePipe,
  ],
  templateUrl: './document-info.component.html',
  styleUrls: ['../components/cards/card.css', './document-info.component.css'],
})
export class DocumentInfoComponent implements OnInit {
  readonly idDocuments = input.required<number[]>();
  readonly isDocumentReadOnly = input(false);
  /** Shows the member's own copy of the first document. */
  readonly isUserDocument = input(false);
  readonly isMembershipDocument = input(false);

  readonly headerText = output<string>();
  /** Whether every acceptance and signature succeeded. */
  readonly documentsSuccess = output<boolean>();

  private readonly injector = inject(Injector);
  private readonly loaderService = inject(LoaderService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  protected readonly documents = signal<DocumentContent[]>([]);
  protected readonly userDocumentContent = signal<string | null>(null);
  protected readonly selectedDocumentIndex = signal(0);
  protected readonly signatureValue = signal('');
  protected readonly isDataLoaded = signal(false);
  /** Without anything to read there is nothing to agree to. */
  protected readonly hasFailed = computed(() => !this.isUserDocument() && !this.documents().length);
  protected readonly mustBeSigned = computed(
    () => !this.isDocumentReadOnly() && this.documents().some((document) => document.mustBeSigned()),
  );
  protected readonly content = computed(
    () => this.userDocumentContent() ?? this.documents()[this.selectedDocumentIndex()]?.content ?? '',
  );
  protected readonly segmentButtons = computed(() =>
    this.documents().map((_, id) => ({ id, text: `${this.translateService.instant('document')} ${id + 1}` })),
  );

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.isDataLoaded.set(false);
    const { DocumentService } = await import('@app/services/documents/documents.service');
    const documentService = this.injector.get(DocumentService);
    if (this.isUserDocument()) {
      this.userDocumentContent.set(await firstValueFrom(documentService.getUserDocumentInfo(this.idDocuments()[0])));
    } else {
      const contents = await Promise.all(this.idDocuments().map((id) => firstValueFrom(documentService.getDocumentInfo(id))));
      this.documents.set(contents.filter((content) => content !== null));
    }
    if (this.isUserDocument() && !this.userDocumentContent()) {
      void this.routingService.goToBackPage();
      return;
    }
    this.headerText.emit(this.translateService.instant(this.getHeaderKey()));
    this.isDataLoaded.set(true);
  }

  protected async accept(): Promise<void> {
    const { AgreeDocumentsCase } = await import('@app/use-cases/agree-documents.case');
    const { success, message } = await whileLoading(this.loaderService, () =>
      this.injector.get(AgreeDocumentsCase).execute(this.documents(), this.signatureValue(), this.isMembershipDocument()),
    );
    if (message) this.toasterService.showErrorMessage(message, false);
    this.documentsSuccess.emit(success === ResponseStatus.SUCCESS);
  }

  private getHeaderKey(): string {
    if (this.isDocumentReadOnly()) return 'document';
    return this.mustBeSigned() ? 'sign_documents' : 'accept_document';
  }
}
