import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { DatesService } from '@app/core/time/dates.service';
import { PriceWithCurrencyPipe } from '@app/shared/pipes/money/price-with-currency.pipe';
import { parseDate } from '../common/parse-date';
import { readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { MembershipPaymentStatus } from '../memberships/membership-payment-status';
import { FinanceOperationType } from './finance-operation-type';
import { FinancePayment } from './finance-payment';
import { FinancePaymentStatus } from './finance-payment-status';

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
  private readonly priceWithCurrencyPipe = inject(PriceWithCurrencyPipe);
  private readonly translateService = inject(TranslateService);

  buildMyReceipts(list: unknown): FinancePayment[] {
    return readList(list).map(
      (receipt) =>
        new FinancePayment(
          receipt['id_receipt'],
          readText(receipt['date_time']),
          readNumber(receipt['amount']),
          FinancePaymentStatus.FINISHED,
          readText(receipt['operation_type']),
          readText(receipt['detail_view_link']),
          readText(receipt['concept']),
        ),
    );
  }

  buildProcessingPayment(list: unknown): FinancePayment[] {
    return readList(list).map(
      (payment) =>
        new FinancePayment(
          payment['id'],
          readText(payment['date']),
          readNumber(payment['amount']),
          FinancePaymentStatus.PROCESSING,
          undefined,
          undefined,
          readText(payment['concept']),
        ),
    );
  }

  buildScheduledPayments(list: unknown, status: FinancePaymentStatus): FinancePayment[] {
    return readList(list).map(
      (payment) =>
        new FinancePayment(
          payment['id'],
          readText(payment['scheduled_date']),
          readNumber(payment['amount']),
          status,
          readText(payment['type']),
          undefined,
          readText(payment['concept']),
        ),
    );
  }

  buildMembershipOtherPayment(list: unknown): FinancePayment[] {
    return readList(list).map(
      (payment) =>
        new FinancePayment(
          payment['id_transaction_pending'],
          readText(payment['payment_date']),
          readNumber(payment['amount']),
          this.paymentStatus(payment),
          readText(payment['type']),
          '',
        ),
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
        new FinancePayment(
          fee['id_pending_payment'],
          readText(fee['payment_date']),
          isPartlyPending ? `/${await firstValueFrom(this.priceWithCurrencyPipe.transform(amount))}` : amount,
          this.paymentStatus(fee),
          FinanceOperationType.FEE,
          '',
          '',
          [this.periodLine('from', fee['start_date']), this.periodLine('until', fee['end_date'])],
          isPartlyPending ? pending : undefined,
        ),
      );
    }
    return payments;
  }

  buildMembershipTransactionPayment(list: unknown): FinancePayment[] {
    return readList(list).map(
      (transaction) =>
        new FinancePayment(
          transaction['id_receipt'],
          readText(transaction['date_time']),
          readNumber(transaction['amount']),
          FinancePaymentStatus.FINISHED,
          FinanceOperationType.OTHER,
          readText(transaction['receiptUrl']),
          readText(transaction['concept']),
        ),
    );
  }

  buildSessionTransactions(list: unknown): FinancePayment[] {
    return readList(list).map(
      (transaction) =>
        new FinancePayment(
          transaction['id'],
          readText(transaction['timestamp']),
          readNumber(transaction['amount']),
          FinancePaymentStatus.FINISHED,
          undefined,
          readText(transaction['url']),
        ),
    );
  }

  generatePaymentStatusForFeeOrOtherPayment(status: MembershipPaymentStatus): FinancePaymentStatus {
    return FINANCE_STATUS[status] ?? FinancePaymentStatus.PENDING;
  }

  /** A payment whose day has not come is not due yet, whatever state the server gives it. */
  private paymentStatus(payment: Reply): FinancePaymentStatus {
    const isFuture = new Date() < parseDate(payment['payment_date']);
    const status = isFuture ? MembershipPaymentStatus.PAYMENT_STATUS_DISABLED : readNumber(payment['status']);
    return this.generatePaymentStatusForFeeOrOtherPayment(status);
  }

  private periodLine(key: 'from' | 'until', date: unknown): string {
    return `${this.translateService.instant(key)}: ${this.datesService.getDateShortMonthYearFormat(readText(date))}`;
  }
}
