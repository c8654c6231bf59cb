import type { UserOnBooking } from '../bookings/user-on-booking';
import type { AppData } from '../center/app-data';
import { sumOf, withoutTrace } from '../payment/amount';
import type { AppliedDiscount } from '../payment/applied-discount';
import { ResourceBooking } from './resource-booking';

/** A slot that the member is about to book. */
export class ResourceBookingOption extends ResourceBooking {
  readonly idCalendarSlot: number | null = null;
  discount: AppliedDiscount | null = null;

  /** A discount on the member's share changes with it. */
  override setPlayers(players: UserOnBooking[], nGuests: number): void {
    super.setPlayers(players, nGuests);
    if (this.discount) this.applyDiscount(this.discount);
  }

  /** Lowers the member's own share; other players and guests are never discounted. */
  applyDiscount(discount: AppliedDiscount): void {
    this.discount = discount;
    this.price = withoutTrace(this.priceBefDis - this.ownShare() + this.getPersonalPriceWithDiscount());
  }

  removeDiscount(): void {
    this.price = this.priceBefDis;
    this.discount = null;
  }

  getPersonalPriceWithDiscount(): number {
    return withoutTrace(this.ownShare() * (1 - (this.discount?.percentageDiscount ?? 0) / 100));
  }

  /** Whoever books pays at least their share, and what is left of the price when not all places are taken. */
  getPriceForMember(guestPrice: number): number {
    const [, ...others] = this.usersOnBooking;
    const left = this.price - sumOf(others, ({ price }) => price) - this.nGuests * guestPrice;
    return Math.max(this.getPersonalPriceWithDiscount(), withoutTrace(left));
  }

  canInsertDiscount(appData: Pick<AppData, 'onlineBookingsEnabled' | 'hasActiveDiscounts'>): boolean {
    return (
      this.userInfo.canJoin &&
      this.price > 0 &&
      this.discount === null &&
      appData.onlineBookingsEnabled &&
      appData.hasActiveDiscounts()
    );
  }

  private ownShare(): number {
    return this.isSharedBooking() ? this.userInfo.personalPrice : this.priceBefDis;
  }
}
