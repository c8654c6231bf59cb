import type { FinancePayment } from '../payment/finance-payment';

/** A session whose booking the member or the centre cancelled. */
export class DeletedUserActivitySession {
  constructor(
    readonly idSession: number,
    readonly name: string,
    readonly startTimestamp: string,
    readonly endTimestamp: string,
    readonly totalPaid: number,
    readonly transactions: FinancePayment[],
    /** 4 stands for the centre's own text. */
    readonly cancelledReasonCode: number,
    readonly cancelledReasonText: string,
  ) {}
}
