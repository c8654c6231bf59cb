import { inject, Service } from '@angular/core';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { MembershipPaymentStatus } from '@app/models/memberships/membership-payment-status';
import { FinanceOperationType } from '@app/models/payment/finance-operation-type';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { TranslateService } from '@ngx-translate/core';
import { priceText } from '@app/shared/pipes/money/price-text';

const FINANCE_STATUS: Readonly<Partial<Record<MembershipPaymentStatus, FinancePaymentStatus>>> = {
  [MembershipPaymentStatus.PAYMENT_STATUS_PAID]: FinancePaymentStatus.FINISHED,
  [MembershipPaymentStatus.PAYMENT_STATUS_REFUNDED]: FinancePaymentStatus.FINISHED,
  [MembershipPaymentStatus.PAYMENT_STATUS_IN_REMITTANCE]: FinancePaymentStatus.PROCESSING,
  [MembershipPaymentStatus.PAYMENT_STATUS_DISABLED]: FinancePaymentStatus.FUTURE,
};

/** Every list of payments, one row an entry and in the same order. */
@Service()
export class FinancialBuilder {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  buildMyReceipts(list: unknown): FinancePayment[] {
    return readList(list).map((receipt) =>
      FinancePayment.of({
        id: receipt['id_receipt'],
        dateTime: readText(receipt['date_time']),
        amount: readNumber(receipt['amount']),
        status: FinancePaymentStatus.FINISHED,
        operationType: readText(receipt['operation_type']),
        receiptUrl: readText(receipt['detail_view_link']),
        concept: readText(receipt['concept']),
      }),
    );
  }

  buildProcessingPayment(list: unknown): FinancePayment[] {
    return readList(list).map((payment) =>
      FinancePayment.of({
        id: payment['id'],
        dateTime: readText(payment['date']),
        amount: readNumber(payment['amount']),
        status: FinancePaymentStatus.PROCESSING,
        concept: readText(payment['concept']),
      }),
    );
  }

  buildScheduledPayments(list: unknown, status: FinancePaymentStatus): FinancePayment[] {
    return readList(list).map((payment) =>
      FinancePayment.of({
        id: payment['id'],
        dateTime: readText(payment['scheduled_date']),
        amount: readNumber(payment['amount']),
        status,
        operationType: readText(payment['type']),
        concept: readText(payment['concept']),
      }),
    );
  }

  buildMembershipOtherPayment(list: unknown): FinancePayment[] {
    return readList(list).map((payment) =>
      FinancePayment.of({
        id: payment['id_transaction_pending'],
        dateTime: readText(payment['payment_date']),
        amount: readNumber(payment['amount']),
        status: this.paymentStatus(payment),
        operationType: readText(payment['type']),
        receiptUrl: '',
      }),
    );
  }

  /** A fee of which a part is paid reads as what is pending over the whole fee. */
  async buildMembershipFeePayment(list: unknown): Promise<FinancePayment[]> {
    const payments: FinancePayment[] = [];
    for (const fee of readList(list)) {
      const amount = readNumber(fee['amount']);
      const pending = readNumber(fee['amount_pending'], amount);
      const isPartlyPending = amount !== pending;
      payments.push(
        FinancePayment.of({
          id: fee['id_pending_payment'],
          dateTime: readText(fee['payment_date']),
          amount: isPartlyPending ? `/${priceText(amount)}` : amount,
          status: this.paymentStatus(fee),
          operationType: FinanceOperationType.FEE,
          receiptUrl: '',
          extraInfo: [this.periodLine('from', fee['start_date']), this.periodLine('until', fee['end_date'])],
          subAmount: isPartlyPending ? pending : undefined,
        }),
      );
    }
    return payments;
  }

  buildMembershipTransactionPayment(list: unknown): FinancePayment[] {
    return readList(list).map((transaction) =>
      FinancePayment.of({
        id: transaction['id_receipt'],
        dateTime: readText(transaction['date_time']),
        amount: readNumber(transaction['amount']),
        status: FinancePaymentStatus.FINISHED,
        operationType: FinanceOperationType.OTHER,
        receiptUrl: readText(transaction['receiptUrl']),
        concept: readText(transaction['concept']),
      }),
    );
  }

  buildSessionTransactions(list: unknown): FinancePayment[] {
    return readList(list).map((transaction) =>
      FinancePayment.of({
        id: transaction['id'],
        dateTime: readText(transaction['timestamp']),
        amount: readNumber(transaction['amount']),
        status: FinancePaymentStatus.FINISHED,
        receiptUrl: readText(transaction['url']),
      }),
    );
  }

  generatePaymentStatusForFeeOrOtherPayment(status: MembershipPaymentStatus): FinancePaymentStatus {
    return FINANCE_STATUS[status] ?? FinancePaymentStatus.PENDING;
  }

  /** A payment whose day has not come is not due yet, whatever state the server gives it. */
  private paymentStatus(payment: Reply): FinancePaymentStatus {
    const isFuture = centerNow() < parseDate(payment['payment_date']);
    const status = isFuture ? MembershipPaymentStatus.PAYMENT_STATUS_DISABLED : readNumber(payment['status']);
    return this.generatePaymentStatusForFeeOrOtherPayment(status);
  }

  private periodLine(key: 'from' | 'until', date: unknown): string {
    return `${this.translateService.instant(key)}: ${this.datesService.getDateShortMonthYearFormat(readText(date))}`;
  }
}
