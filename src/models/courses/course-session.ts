import { DataRecord } from '../common/data-record';
import { parseDate } from '../common/parse-date';
import { canPayDeposit } from '../payment/deposit';
import type { FinancePayment } from '../payment/finance-payment';
import { PaidStatus } from '../payment/paid-status';
import { NO_STANDING, type SessionUserInfo } from '../sessions/activity-session';
import type { BlockedResource } from '../sessions/blocked-resource';
import { CancelledReasonCode } from '../sessions/cancelled-reason-code';
import type { DoorReader } from '../sessions/door-reader';

/** One session of a course that the member is in, with its own payment. */
export class CourseSession extends DataRecord {
  readonly idSession: number = 0;
  readonly idCourse: number = 0;
  readonly name: string = '';
  readonly description: string = '';
  readonly featuredImg: string = '';
  readonly startTimestamp: string = '';
  readonly endTimestamp: string = '';
  readonly trainerName: string = '';
  readonly nInscribed: number = 0;
  readonly nCapacity: number = 0;
  readonly nWaitingList: number = 0;
  readonly nCapacityWaitingList: number = 0;
  readonly paidStatus: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly price: number = 0;
  readonly deposit: number = 0;
  readonly totalPaid: number = 0;
  readonly totalDueToPay: number = 0;
  readonly transactions: FinancePayment[] = [];
  readonly blockedResources: BlockedResource[] = [];
  readonly attendance: boolean = false;
  readonly userInfo: SessionUserInfo = NO_STANDING;
  readonly readers: DoorReader[] = [];
  readonly cancelled: boolean = false;
  readonly cancelledReason: string = '';
  readonly cancelledReasonCode: CancelledReasonCode = CancelledReasonCode.CUSTOM;
  readonly trainingDescription: string = '';

  canIUseReaders(): boolean {
    return this.userInfo.attending && this.readers.length > 0 && this.paidStatus !== PaidStatus.ONLINE_PENDING;
  }

  canPay(): boolean {
    return this.totalDueToPay > 0;
  }

  canPayDeposit(): boolean {
    return !this.isScheduledPayment() && canPayDeposit(this);
  }

  isPaymentProcessingSepa(): boolean {
    return this.paidStatus === PaidStatus.PROCESSING_SEPA;
  }

  isScheduledPayment(): boolean {
    return this.paidStatus === PaidStatus.SCHEDULED_PAYMENT;
  }

  hasSessionEnded(now: Date): boolean {
    return parseDate(this.endTimestamp) < now;
  }
}
