/*
 * Shows a document with up to two buttons. What the first one does depends on whether the document
 * is pending: then it leads to accepting or signing, and otherwise it downloads a PDF. The second
 * opens the document for reading, by its id if it has one and else by its web address. Icon, label
 * and action come from the same document input, so they change together.
 */
import { Component, computed, inject, input } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { DownloadService } from '@app/core/files/download.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { DocumentSignType, type UserDocument } from '@app/models/documents/document';
import { ModalService } from '@app/shared/modals/modal.service';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';

/**
 * Partial on purpose of the lookup: a pending document whose type has no entry here gets no first
 * button.
 */
const PENDING_BUTTONS: Partial<Record<DocumentSignType, { iconClass: string; text: string }>> = {
  [DocumentSignType.MUST_BE_SIGNED]: { iconClass: 'fal fa-file-signature', text: 'accept_and_sign' },
  [DocumentSignType.ONLY_ACCEPT]: { iconClass: 'fas fa-check', text: 'accept' },
};

/**
 * Has the same shape as the entries above, so the template need not tell the two apart.
 */
const DOWNLOAD_BUTTON = { iconClass: 'fal fa-arrow-down-to-bracket', text: 'download' };

/** One document of the member, to accept or sign, to download and to read. */
@Component({
  selector: 'document-row',
  imports: [IonRippleEffect, IonSpinner, TranslatePipe],
  template: `
    @let row = document();
    <div class="texts">
      @if (formattedDate()) {
        <p class="date">{{ formattedDate() }}</p>
      }
      <p class="name">{{ row.name }}</p>
    </div>
    @if (button(); as button) {
      <button
        type="button"
        class="ion-activatable"
        [class.to-do]="row.isPending"
        [disabled]="downloadFile.isRunning()"
        [attr.aria-label]="(button.text | translate) + ': ' + row.name"
        (click)="downloadOrSignDocument()"
      >
        @if (downloadFile.isRunning()) {
          <ion-spinner name="crescent" />
        } @else {
          <i [class]="button.iconClass" aria-hidden="true"></i>
        }
        <ion-ripple-effect type="unbounded" />
      </button>
    }
    <button
      type="button"
      class="ion-activatable"
      [attr.aria-label]="('read_document' | translate) + ': ' + row.name"
      (click)="openDocument()"
    >
      <i class="fal fa-file" aria-hidden="true"></i>
      <ion-ripple-effect type="unbounded" />
    </button>
  `,
  styleUrl: './document-row.component.css',
})
export class DocumentRowComponent {
  readonly document = input.required<UserDocument>();

  private readonly datesService = inject(DatesService);
  private readonly downloadService = inject(DownloadService);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /**
   * Without a timestamp the result is falsy and the template leaves the date line out.
   */
  protected readonly formattedDate = computed(() => {
    const { timestamp } = this.document();
    return timestamp && this.datesService.getDateMonthYearAndTimeNumericFormat(timestamp, true);
  });
  /**
   * Three cases: not pending gives the download, even without an idDocument; pending with an
   * idDocument gives the button for its type; pending without one gives none, because there would
   * be no id to open for signing.
   */
  protected readonly button = computed(() => {
    const { idDocument, isPending, type } = this.document();
    if (!isPending) return DOWNLOAD_BUTTON;
    return idDocument ? PENDING_BUTTONS[type] : undefined;
  });

  /**
   * Wrapped in action, whose isRunning disables the button and shows the spinner while the
   * download goes on.
   */
  protected readonly downloadFile = action(async () => {
    const { downloadUrl, idUserDocument } = this.document();
    const name = `${this.translateService.instant('document')} #${idUserDocument}`;
    // The format is appended with &, so downloadUrl has to bring a query of its own already. The
    // file is named after the member's copy, as the translated word and #57 for an idUserDocument
    // of 57.
    await this.downloadService.downloadFileByUrl(`${downloadUrl}&format=pdf`, name, '.pdf');
  });

  protected downloadOrSignDocument(): void {
    const { idDocument, isPending } = this.document();
    // Asks the same isPending as the button, so icon and action agree. The button is missing for a
    // pending document without an id, so the list holds a real one here.
    if (isPending) this.routingService.goToSelectedDocument([idDocument]);
    else void this.downloadFile();
  }

  /** What is pending is shown as the centre wrote it, and else as the member's own copy. */
  protected async openDocument(): Promise<void> {
    // The order counts: the id goes first, and viewUrl is used just for a document without one.
    const { idDocument, isPending, viewUrl } = this.document();
    if (idDocument) {
      // The last argument is false while the document is pending and true afterwards, which makes
      // the choice between the two versions.
      this.routingService.goToSelectedDocument([idDocument], true, !isPending);
    } else if (viewUrl) {
      // Two waits, as the modal has to be created before it can be presented.
      await (await this.modalService.createBasicWebViewModal('document', viewUrl)).present();
    } else {
      // With neither an id nor an address there is nothing to open, and the button would otherwise
      // seem dead.
      this.toasterService.showErrorMessage();
    }
  }
}
