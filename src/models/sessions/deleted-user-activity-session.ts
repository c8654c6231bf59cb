import { DataRecord } from '../common/data-record';
import type { FinancePayment } from '../payment/finance-payment';

/** A session whose booking the member or the centre cancelled. */
export class DeletedUserActivitySession extends DataRecord {
  readonly idSession: number = 0;
  readonly name: string = '';
  readonly startTimestamp: string = '';
  readonly endTimestamp: string = '';
  readonly totalPaid: number = 0;
  readonly transactions: FinancePayment[] = [];
  /** 4 stands for the centre's own text. */
  readonly cancelledReasonCode: number = 0;
  readonly cancelledReasonText: string = '';
}
