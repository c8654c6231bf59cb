/*
 * Holds a booked session and derives from its fields what the member may do with it: pay, write,
 * watch, or cancel and on what terms. The methods change nothing, and whoever asks about time
 * passes `now`, which must be on the same clock as the timestamps. A standard cancellation is
 * looked at first; failing that, the late terms count, together with how full the session is and
 * who waits.
 */
import { parseDate } from '../common/parse-date';
import { isPresent } from '../common/read';
import type { BookingVoucher } from '../payment/booking-voucher';
import { canPayDeposit } from '../payment/deposit';
import { PaidStatus } from '../payment/paid-status';
import { ActivitySession } from './activity-session';
import { CancelledReasonCode } from './cancelled-reason-code';
import { LateCancellationType } from './late-cancellation-type';

export interface LateCancellation {
  allowCancellationUsingSlotOnEmptyWaitingList: boolean;
  /**
   * False rules out every late cancellation, leaving canCancelStandard as the one way out.
   */
  canCancel: boolean;
  price: number;
  type: LateCancellationType;
}

export interface SessionConversation {
  id: number | null;
  canIWrite: boolean;
  unreadMessages: number;
}

export interface ZoomBroadcastData {
  id: string;
  password: string;
  url: string;
}

/** A session that the member has booked. */
export class ActivitySessionAttended extends ActivitySession {
  readonly youtubeBroadcastHtml: string = '';
  readonly cancelledReason: string = '';
  readonly cancelledReasonCode: CancelledReasonCode = CancelledReasonCode.CUSTOM;
  /** Seconds left to pay before the booking is released; 0 without such a limit. */
  readonly timeToDead: number = 0;
  /** When they are over, on the clock of `steadyNow()`; null without a limit. */
  readonly payBy: number | null = null;
  readonly bookedAtTimestamp: string = '';
  readonly deadTimestamp: string = '';
  /** Last moment of a standard cancellation. */
  readonly cancelLimitTimestamp: string = '';
  readonly deposit: number = 0;
  readonly nGuests: number = 0;
  readonly selectedEquipmentId: number | null = null;
  readonly equipmentName: string = '';
  readonly canCancelStandard: boolean = false;
  readonly attendance: boolean = false;
  readonly vouchers: BookingVoucher[] = [];
  readonly conversation: SessionConversation = { id: null, canIWrite: false, unreadMessages: 0 };
  readonly zoomBroadcastData: ZoomBroadcastData = { id: '', password: '', url: '' };
  /** The texts of the ticket codes: the member's first, then the guests'. */
  readonly bookingQRs: string[] = [];
  readonly lateCancellation: LateCancellation | null = null;

  canPay(): boolean {
    return this.totalDueToPay > 0;
  }

  /**
   * The bare name inside is the imported function, not this method, so it doesn't call itself.
   */
  canPayDeposit(): boolean {
    return canPayDeposit(this);
  }

  isPaymentProcessingSepa(): boolean {
    return this.paidStatus === PaidStatus.PROCESSING_SEPA;
  }

  /**
   * Compared with null, so an id of 0 still gives a name; 'Bike' with id 7 becomes 'Bike 7'.
   */
  getLinkedResourceName(): string {
    return this.selectedEquipmentId === null ? '' : `${this.equipmentName} ${this.selectedEquipmentId}`;
  }

  /**
   * Exactly at the limit it hasn't passed yet.
   */
  hasCancelSessionLimitPassed(now: Date): boolean {
    return isPresent(this.cancelLimitTimestamp) && parseDate(this.cancelLimitTimestamp) < now;
  }

  /**
   * Zoom needs both the url and the id; the password may be missing.
   */
  hasLiveBroadcast(): boolean {
    const { url, id } = this.zoomBroadcastData;
    return isPresent(this.youtubeBroadcastHtml) || (isPresent(url) && isPresent(id));
  }

  showConversation(): boolean {
    return isPresent(this.conversation.id) && !this.isPaymentOnlinePending();
  }

  /** Somebody waits for the place, or the centre takes a voucher use even when nobody does. */
  hasToPayOrUseSlotLateCancellation(): boolean {
    // Both parts are needed: with 8 of 10 places taken, those who wait could have a free one, so
    // the member's place isn't what they lack.
    const someoneWaitsForPlace = this.nInscribed >= this.nCapacity && this.nWaitingList > 0;
    return someoneWaitsForPlace || (this.lateCancellation?.allowCancellationUsingSlotOnEmptyWaitingList ?? false);
  }

  /**
   * True means no money is due, yet a voucher use may still be lost. With PAYMENT_OR_SLOT this can
   * be true together with canCancelWithLateCancellationPaymentOrSlot, so a caller that offers the
   * choice must ask that one too.
   */
  canCancelWithoutLateCancellationPayment(): boolean {
    if (this.canCancelStandard) return true;
    if (!this.lateCancellation?.canCancel) return false;
    return !this.hasToPayOrUseSlotLateCancellation() || this.lateCancellation.type !== LateCancellationType.PAYMENT;
  }

  canCancelWithLateCancellationPayment(): boolean {
    return this.costsLateCancellation(LateCancellationType.PAYMENT);
  }

  canCancelWithLateCancellationPaymentOrSlot(): boolean {
    return this.costsLateCancellation(LateCancellationType.PAYMENT_OR_SLOT);
  }

  /**
   * Checks the same conditions for either type, and canCancelStandard rules out both. For PAYMENT
   * it is the exact counterpart of the free way: once late cancelling is allowed, one of the two
   * holds.
   */
  private costsLateCancellation(type: LateCancellationType): boolean {
    return (
      !this.canCancelStandard &&
      this.lateCancellation !== null &&
      this.lateCancellation.canCancel &&
      this.hasToPayOrUseSlotLateCancellation() &&
      this.lateCancellation.type === type
    );
  }
}
