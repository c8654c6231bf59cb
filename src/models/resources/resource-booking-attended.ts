import { parseDate } from '../common/parse-date';
import { isPresent } from '../common/read';
import type { BookingVoucher } from '../payment/booking-voucher';
import type { FinancePayment } from '../payment/finance-payment';
import type { PaymentCountdown } from '../payment/payment-countdown';
import type { DoorReader } from '../sessions/door-reader';
import { ResourceBooking } from './resource-booking';

/** The light of a resource that the member can switch on. */
export interface LightData {
  /** The light is on or ordered. */
  activated: boolean;
  /** The light is paid when it is asked for. */
  instantPaymentRequired: boolean;
  isPaid: boolean;
  price: number;
}

/** An existing resource booking. Its times are the centre's, and so is each `now`. */
export class ResourceBookingAttended extends ResourceBooking {
  readonly idBooking: number = 0;
  readonly idCategory: number = 0;
  /** Who made the booking. */
  readonly ownerIdUser: number = 0;
  readonly viewCountdown: PaymentCountdown | null = null;
  readonly totalPaid: number = 0;
  readonly canEditUsers: boolean = false;
  readonly canBeDeleted: boolean = false;
  /** Last moment to cancel; empty without a limit. */
  readonly canBeDeletedUntil: string = '';
  /** Due on the whole booking. */
  readonly totalDueToPay: number = 0;
  /** Due for the member and the players whom they pay for. */
  myTotalDueToPay = 0;
  readonly deposit: number = 0;
  readonly transactions: FinancePayment[] = [];
  readonly vouchers: BookingVoucher[] = [];
  readonly readers: DoorReader[] = [];
  readonly facilityHasLight: boolean = false;
  readonly lightData: LightData | null = null;
  readonly cancelled: boolean = false;
  /** 4 means the centre's own text. */
  readonly cancelledReasonCode: number = 0;
  readonly cancelledReason: string = '';

  canPay(): boolean {
    return this.myTotalDueToPay > 0;
  }

  canPayDeposit(): boolean {
    return (
      !this.isSharedBooking() && !this.isPartiallyPaidOrDeposit() && this.deposit !== 0 && this.myTotalDueToPay >= this.deposit
    );
  }

  /** What is on must be paid; what is only switched on by paying it is no use once the booking is over. */
  canPayLight(now: Date): boolean {
    const light = this.lightData;
    if (light === null || light.isPaid || light.price <= 0) return false;
    return light.activated || (light.instantPaymentRequired && !this.hasBookingEnded(now));
  }

  /** A light that must be paid at once is asked for by paying it. */
  canRequestLight(now: Date): boolean {
    const light = this.lightData;
    if (light === null || light.activated || this.hasBookingEnded(now)) return false;
    return !(light.instantPaymentRequired && isPresent(light.price));
  }

  hasBookingStarted(now: Date): boolean {
    return parseDate(this.startTimestamp) < now;
  }

  hasBookingEnded(now: Date): boolean {
    return parseDate(this.endTimestamp) < now;
  }

  hasDeleteBookingLimitPassed(now: Date): boolean {
    return isPresent(this.canBeDeletedUntil) && parseDate(this.canBeDeletedUntil) < now;
  }

  canIUseReaders(): boolean {
    return this.readers.length > 0 && !this.isPaymentOnlinePending();
  }

  /** Hands on the same values in a new record, so that a page notices the change. */
  updateClassReference(): ResourceBookingAttended {
    return this.copy();
  }
}
