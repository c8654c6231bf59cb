import { worthiestVoucher, type WorthWhileVoucher } from '../bookings/worth-while-voucher';
import { ChangingRecord } from '../common/data-record';
import { parseDate } from '../common/parse-date';
import { isPresent } from '../common/read';
import type { FinancePayment } from '../payment/finance-payment';
import { PaidStatus } from '../payment/paid-status';
import type { BlockedResource } from './blocked-resource';
import type { DoorReader } from './door-reader';
import { SessionJoinError } from './session-join-error';

/** The countdown to the opening of the booking is shown in its last five minutes. */
const COUNTDOWN_SECONDS = 300;

/** The member's standing on a session. */
export interface SessionUserInfo {
  attending: boolean;
  waiting: boolean;
  canJoin: boolean;
  joinAsNormalUser: boolean;
  paid: PaidStatus;
  price: number;
  /** The server's join-error code, 0 when there is none. */
  error: number;
  /** The booking limits of the member's membership are used up. */
  membershipsLimitsExceeded?: boolean;
}

export const NO_STANDING: Readonly<SessionUserInfo> = {
  attending: false,
  waiting: false,
  canJoin: false,
  joinAsNormalUser: false,
  paid: PaidStatus.NOT_APPLICABLE,
  price: 0,
  error: 0,
};

/** The session only takes place with enough users. */
export interface SessionConfirmation {
  /** The centre confirmed the session. */
  state: boolean;
  minUsers: number;
  hoursBeforeCancel: number;
}

export interface SessionPlayer {
  fullName: string;
  username: string;
  avatar: string;
}

/** One session of an activity as the member sees it. */
export abstract class ActivitySession extends ChangingRecord {
  readonly idSession: number = 0;
  readonly idActivity: number = 0;
  readonly idWod: number | null = null;
  readonly name: string = '';
  readonly trainingDescriptionHtml: string = '';
  readonly description: string = '';
  readonly startTimestamp: string = '';
  readonly endTimestamp: string = '';
  readonly trainerName: string = '';
  readonly nInscribed: number = 0;
  readonly nCapacity: number = 0;
  readonly nWaitingList: number = 0;
  readonly nCapacityWaitingList: number = 0;
  readonly autoPayWithVoucher: boolean = false;
  readonly paidStatus: PaidStatus = PaidStatus.NOT_APPLICABLE;
  /** What the member pays, guests and discount included. */
  price = 0;
  /** The same before any discount. */
  priceBefDis = 0;
  readonly totalPaid: number = 0;
  readonly totalDueToPay: number = 0;
  /** Seconds until the member may book. */
  readonly secondsLimitToBook: number = 0;
  readonly isCancelled: boolean = false;
  readonly transactions: FinancePayment[] = [];
  readonly blockedResources: BlockedResource[] = [];
  readonly readers: DoorReader[] = [];
  readonly worthWhileVouchers: WorthWhileVoucher[] = [];
  readonly userInfo: SessionUserInfo = NO_STANDING;
  readonly confirmation: SessionConfirmation | null = null;
  readonly attendingUsers: SessionPlayer[] = [];
  readonly activityAllowShowAttendingUsers: boolean = false;
  readonly featuredImg: string = '';

  isPaymentOnlinePending(): boolean {
    return this.paidStatus === PaidStatus.ONLINE_PENDING;
  }

  canIUseReaders(): boolean {
    return this.userInfo.attending && this.readers.length > 0 && !this.isPaymentOnlinePending();
  }

  hasSessionStarted(now: Date): boolean {
    return parseDate(this.startTimestamp) < now;
  }

  hasSessionEnded(now: Date): boolean {
    return parseDate(this.endTimestamp) < now;
  }

  hasWorthWhileVouchers(): boolean {
    return !this.isCancelled && this.worthWhileVouchers.length > 0;
  }

  getWorthiestVoucher(): WorthWhileVoucher | null {
    return worthiestVoucher(this.worthWhileVouchers);
  }

  showJoinErrorMessage(): boolean {
    return !this.isCancelled && isPresent(this.userInfo.error);
  }

  canJoin(): boolean {
    return !this.userInfo.attending && this.nInscribed < this.nCapacity && this.userInfo.canJoin && !this.isCancelled;
  }

  /** With the seconds that a running countdown has left, or null without one. */
  hasUnableToBookBeforeDatetimeError(secondsLeft: number | null = null): boolean {
    return (
      this.userInfo.error === SessionJoinError.UNABLE_TO_BOOK_BEFORE_DATETIME &&
      isPresent(this.secondsLimitToBook) &&
      (secondsLeft === null || (secondsLeft !== 0 && secondsLeft <= COUNTDOWN_SECONDS))
    );
  }

  showConfirmation(): boolean {
    return this.confirmation !== null && !this.confirmation.state;
  }

  inscribedUsersAreEnoughForConfirmation(): boolean {
    return this.confirmation === null || this.confirmation.minUsers <= this.attendingUsers.length;
  }
}
