import { DataRecord } from '../common/data-record';
import type { FinanceOperationType } from './finance-operation-type';
import { FinancePaymentStatus } from './finance-payment-status';

/** One row of a list of payments. */
export class FinancePayment extends DataRecord {
  readonly id: number | string = 0;
  readonly dateTime: string = '';
  /** For a fee of which only a part is pending: "/" and the full amount with its currency. */
  readonly amount: number | string = 0;
  readonly status: FinancePaymentStatus = FinancePaymentStatus.FINISHED;
  readonly operationType?: FinanceOperationType | string;
  readonly receiptUrl?: string;
  readonly concept: string = '';
  /** Further lines; they may hold HTML. */
  readonly extraInfo: string[] = [];
  /** What is still pending of a partly pending fee. */
  readonly subAmount?: number;

  isFinishedPayment(): boolean {
    return this.status === FinancePaymentStatus.FINISHED;
  }

  isPaymentPending(): boolean {
    return this.status === FinancePaymentStatus.PENDING;
  }

  showConceptAndExtraInfoColum(): boolean {
    return this.concept !== '' || this.extraInfo.length > 0 || this.isPaymentPending();
  }
}
