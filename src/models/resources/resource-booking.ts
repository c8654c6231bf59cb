import { worthiestVoucher, type WorthWhileVoucher } from '../bookings/worth-while-voucher';
import type { UserOnBooking } from '../bookings/user-on-booking';
import { ChangingRecord } from '../common/data-record';
import { PaidStatus } from '../payment/paid-status';

/** The member's standing on a resource booking. */
export interface ResourceBookingUserInfo {
  attending: boolean;
  canJoin: boolean;
  paid: PaidStatus;
  price: number;
  /** The member's own share. */
  personalPrice: number;
  totalPaid: number;
  totalDueToPay: number;
}

/** The use of a court or a room for a time slot, by the member alone or with others. */
export abstract class ResourceBooking extends ChangingRecord {
  readonly idResource: number = 0;
  readonly categoryName: string = '';
  readonly resourceName: string = '';
  readonly resourceDescription: string = '';
  readonly startTimestamp: string = '';
  readonly endTimestamp: string = '';
  readonly editUsersLimitTimestamp: string = '';
  price = 0;
  /** The price before any discount. */
  priceBefDis = 0;
  readonly paidStatus: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly userInfo: ResourceBookingUserInfo = {
    attending: false,
    canJoin: false,
    paid: PaidStatus.NOT_APPLICABLE,
    price: 0,
    personalPrice: 0,
    totalPaid: 0,
    totalDueToPay: 0,
  };
  /** Guests without a row of their own. */
  nGuests = 0;
  usersOnBooking: UserOnBooking[] = [];
  readonly worthWhileVouchers: WorthWhileVoucher[] = [];

  isPaymentOnlinePending(): boolean {
    return this.paidStatus === PaidStatus.ONLINE_PENDING;
  }

  isPaymentProcessingSepa(): boolean {
    return this.paidStatus === PaidStatus.PROCESSING_SEPA;
  }

  isPartiallyPaidOrDeposit(): boolean {
    return this.paidStatus === PaidStatus.PARTIALLY_PAID || this.paidStatus === PaidStatus.DEPOSIT;
  }

  setPlayers(players: UserOnBooking[], nGuests: number): void {
    this.usersOnBooking = players;
    this.nGuests = nGuests;
  }

  getTotalUsersOnBooking(): number {
    return this.usersOnBooking.length + this.nGuests;
  }

  isSharedBooking(): boolean {
    return this.getTotalUsersOnBooking() > 1;
  }

  getWorthiestVoucher(): WorthWhileVoucher | null {
    return worthiestVoucher(this.worthWhileVouchers);
  }
}
