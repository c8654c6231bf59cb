import { Component, computed, inject, input } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { DownloadService } from '@app/core/files/download.service';
import type { Load } from '@app/core/loading/load';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import { FinanceOperationType } from '@app/models/payment/finance-operation-type';
import type { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService, PREPARE_PAYMENTS_URL } from '@app/services/payments/payments.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslateService } from '@ngx-translate/core';

const OPERATION_TEXTS: Readonly<Record<string, string>> = {
  [FinanceOperationType.SALE]: 'sale_type.SALE',
  [FinanceOperationType.REFUND]: 'sale_type.REFUND',
  [FinanceOperationType.UNIQUE_PAYMENT]: 'membership_unique_payment',
  [FinanceOperationType.JOINING_FEE]: 'membership_joining_fee',
  [FinanceOperationType.FEE]: 'fee',
  [FinanceOperationType.OTHER]: 'other',
};

/** One payment: made, with its receipt to open and to keep; open, to be paid here where the centre allows it; or to come. */
@Component({
  selector: 'finance-item',
  imports: [IonSpinner, SharedComponentsModule],
  templateUrl: './finance-item.component.html',
  styleUrl: './finance-item.component.css',
  host: { '[class.is-short]': '!payment().showConceptAndExtraInfoColum()' },
})
export class FinanceItemComponent {
  private readonly datesService = inject(DatesService);
  private readonly downloadService = inject(DownloadService);
  private readonly financialService = inject(FinancialService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  readonly payment = input.required<FinancePayment>();
  /** The list that it belongs to. Without it, it can't be paid here. */
  readonly list = input<Load<FinancePayment[]> | null>(null);

  protected readonly operationKey = computed(() => OPERATION_TEXTS[this.payment().operationType ?? 'none']);
  protected readonly dates = computed(() => {
    const { dateTime } = this.payment();
    return this.payment().isFinishedPayment()
      ? this.datesService.getDateMonthYearAndTimeNumericFormat(dateTime, true)
      : this.datesService.getDateMonthYearNumericFormat(dateTime, true);
  });
  protected readonly amountToPay = computed(() => this.payment().subAmount ?? Number(this.payment().amount));

  protected readonly canPayPendingPayment = computed(
    () =>
      this.list() !== null &&
      this.payment().isPaymentPending() &&
      ApplicationService.center()?.allowUsersToPayUnpaidOrPendingPayments === true,
  );

  protected readonly openPaymentModal = action(
    async () => {
      const { idApplication, idUser } = this.loggedSessionService.getMyDetails();
      const [list, payment] = [this.list()!, this.payment()];
      const isSame = ({ id, operationType }: FinancePayment) => id === payment.id && operationType === payment.operationType;
      const url = this.paymentsService.buildUrl(PREPARE_PAYMENTS_URL, {
        id_user: idUser,
        id_application: idApplication,
        [`pending_payment[${payment.id}]`]: this.amountToPay(),
      });
      const open = async () => {
        const isPaid = await this.paymentsService.pay(url);
        if (isPaid) list.set(list.value()!.filter((one) => !isSame(one)));
        return isPaid;
      };
      await this.paymentsService.payFor(list, open);
    },
    () => this.list()!,
  );

  protected readonly openReceipt = action(async () => {
    const { receiptUrl } = this.payment();
    if (!receiptUrl) this.toasterService.showErrorMessage();
    else await this.financialService.openReceiptView(receiptUrl);
  });

  protected readonly downloadFile = action(async () => {
    const { id, receiptUrl } = this.payment();
    const name = `${this.translateService.instant('receipt')} #${id}`;
    // The address of a receipt carries a query already.
    if (!receiptUrl) this.toasterService.showErrorMessage();
    else await this.downloadService.downloadFileByUrl(`${receiptUrl}&format=pdf`, name, '.pdf');
  });
}
