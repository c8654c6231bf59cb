import { Component, computed, inject, input } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { DownloadService } from '@app/core/files/download.service';
import { DatesService } from '@app/core/time/dates.service';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { ModalService } from '@app/shared/modals/modal.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslateService } from '@ngx-translate/core';

/** One payment that was made, with its receipt to open and to keep. */
@Component({
  selector: 'finance-item',
  imports: [IonSpinner, SharedComponentsModule],
  template: `
    <p class="date">{{ date() }}</p>
    <p class="amount">{{ +payment().amount | priceWithCurrency | async }}</p>
    @if (download.isRunning()) {
      <ion-spinner [attr.aria-label]="'loading' | translate" />
    } @else {
      <icon-button
        classColor="blue"
        iconClass="fal fa-arrow-down-to-bracket"
        [label]="'download' | translate"
        (buttonClick)="download()"
      />
    }
    <icon-button classColor="blue" iconClass="fal fa-file" [label]="'receipt' | translate" (buttonClick)="open()" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: 3.75rem;
      padding-inline: var(--space-4) var(--space-3);
      border-block-end: 1px solid var(--color-border);

      &:last-child {
        border: 0;
      }
    }

    .date {
      flex: 1;
      min-width: 0;
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    .amount {
      color: var(--color-primary);
      font-size: var(--text-lg);
      font-weight: var(--weight-bold);
    }

    ion-spinner {
      width: 1.25rem;
      margin-inline: 0.375rem;
    }
  `,
})
export class FinanceItemComponent {
  private readonly datesService = inject(DatesService);
  private readonly downloadService = inject(DownloadService);
  private readonly modalService = inject(ModalService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  readonly payment = input.required<FinancePayment>();

  protected readonly date = computed(() => this.datesService.getDateMonthYearAndTimeNumericFormat(this.payment().dateTime, true));

  protected readonly open = action(async () => {
    const { receiptUrl } = this.payment();
    if (!receiptUrl) this.toasterService.showErrorMessage();
    else await (await this.modalService.createBasicWebViewModal('receipt', receiptUrl)).present();
  });

  protected readonly download = action(async () => {
    const { id, receiptUrl } = this.payment();
    const name = `${this.translateService.instant('receipt')} #${id}`;
    // The address of a receipt carries a query already.
    if (!receiptUrl) this.toasterService.showErrorMessage();
    else await this.downloadService.downloadFileByUrl(`${receiptUrl}&format=pdf`, name, '.pdf');
  });
}
