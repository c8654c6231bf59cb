import { isPresent } from '../common/read';
import type { CustomField } from '../forms/custom-field';
import { sumOf, withoutTrace } from '../payment/amount';
import type { AppliedDiscount } from '../payment/applied-discount';
import { ActivitySession } from './activity-session';
import { BestBookingOptionType } from './best-booking-option-type';
import { CancelledReasonCode } from './cancelled-reason-code';
import { SessionJoinError } from './session-join-error';

/** One unit of equipment to choose, or no preference. */
export interface EquipmentOption {
  /** 0 for no preference, else the unit's number. */
  id: number;
  text: string;
  booked: boolean;
}

/** A voucher of the member that can pay the session. */
export interface SessionVoucherOption {
  id: number;
  idVoucherUser: number;
  name: string;
  neededSlots: number;
  remainingSlots: number;
  totalSlots: number;
}

/** How the booking is best paid. */
export interface SessionPaymentData {
  bestOption: BestBookingOptionType;
  idMembership: number | null;
  vouchers: SessionVoucherOption[];
}

/** Another session of the member on the same day. */
export interface SameDaySession {
  idSession: number;
  name: string;
  startTime: string;
}

/** A session that the member may book, alone or with guests. */
export class ActivitySessionOption extends ActivitySession {
  nGuests = 0;
  readonly maxGuests: number = 0;
  readonly firstBookableTimestamp: string = '';
  /** The same moment on the clock of `steadyNow()`; null once it has come. */
  readonly opensAt: number | null = null;
  /** The price of the first guest, the second, and so on. */
  readonly guestPrices: number[] = [];
  readonly specialTermsHtml: string = '';
  readonly formFields: CustomField[] = [];
  readonly resourceName: string = '';
  readonly equipment: EquipmentOption[] = [];
  readonly cancelledReason: string = '';
  readonly cancelledReasonCode: CancelledReasonCode = CancelledReasonCode.CUSTOM;
  discount: AppliedDiscount | null = null;
  readonly paymentData: SessionPaymentData = { bestOption: BestBookingOptionType.PAYMENT, idMembership: null, vouchers: [] };
  readonly sameTodayAttendingSessions: SameDaySession[] = [];

  canJoinToWaitingList(): boolean {
    const { canJoin, error, waiting } = this.userInfo;
    const isFullAndOpen = this.nInscribed >= this.nCapacity && canJoin;
    return (
      (isFullAndOpen || error === SessionJoinError.ORDERED_WAITING_LIST_SPOT_BOOKED_FOR_OTHER_USER) &&
      !waiting &&
      this.nWaitingList < this.nCapacityWaitingList &&
      !this.isCancelled
    );
  }

  canGuestsBeAddedToTheSession(): boolean {
    return this.canJoin() && isPresent(this.maxGuests) && this.placesBesidesMember() > 0;
  }

  canAddGuest(): boolean {
    return this.placesBesidesMember() > this.nGuests && this.maxGuests > this.nGuests;
  }

  canRemoveGuest(): boolean {
    return this.nGuests > 0;
  }

  addGuest(): void {
    if (!this.canAddGuest()) return;
    this.changePrices(this.guestPrice(this.nGuests));
    this.nGuests += 1;
  }

  removeGuest(): void {
    if (!this.canRemoveGuest()) return;
    this.nGuests -= 1;
    this.changePrices(-this.guestPrice(this.nGuests));
  }

  allGuestPricesAreTheSame(): boolean {
    return this.guestPrices.every((price) => price === this.guestPrices[0]);
  }

  canBePaidWithMembershipOrVoucher(): boolean {
    return this.paymentData.vouchers.length > 0 || isPresent(this.paymentData.idMembership);
  }

  /** A voucher pays by itself. When its uses don't reach for all who come, everything is to be paid. */
  isPaidByVoucher(): boolean {
    const [voucher] = this.paymentData.vouchers;
    return this.autoPayWithVoucher && (!voucher || this.slotsOf(voucher) <= voucher.remainingSlots);
  }

  /** What the member and the guests use up of a voucher. */
  slotsOf({ neededSlots }: SessionVoucherOption): number {
    return neededSlots * (1 + this.nGuests);
  }

  isDiscountAvailable(allowed: boolean): boolean {
    return this.discount === null && !this.autoPayWithVoucher && allowed;
  }

  canInsertDiscount(allowed: boolean): boolean {
    return !this.isCancelled && this.canJoin() && this.memberPart() > 0 && this.isDiscountAvailable(allowed);
  }

  /** Lowers the member's own part; guests are never discounted. */
  applyDiscount(discount: AppliedDiscount): void {
    this.price = withoutTrace(this.priceBefDis - (this.memberPart() * discount.percentageDiscount) / 100);
    this.discount = discount;
  }

  removeDiscount(): void {
    this.price = this.priceBefDis;
    this.discount = null;
  }

  /** Repeats what the member has chosen on an earlier answer, as far as it is still possible. */
  repeatChoices({ discount, nGuests }: ActivitySessionOption): void {
    if (!this.canJoin()) return;
    while (this.nGuests < nGuests && this.canAddGuest()) this.addGuest();
    if (discount && this.canInsertDiscount(true)) this.applyDiscount(discount);
  }

  /** Before any discount. */
  private memberPart(): number {
    return withoutTrace(this.priceBefDis - sumOf(this.guestPrices.slice(0, this.nGuests), (price) => price));
  }

  private placesBesidesMember(): number {
    return this.nCapacity - this.nInscribed - 1;
  }

  private guestPrice(position: number): number {
    return this.guestPrices[position] ?? 0;
  }

  private changePrices(amount: number): void {
    this.price = withoutTrace(this.price + amount);
    this.priceBefDis = withoutTrace(this.priceBefDis + amount);
  }
}
