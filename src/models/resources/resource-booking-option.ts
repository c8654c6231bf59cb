import type { AppData } from '../center/app-data';
import { withoutTrace } from '../payment/amount';
import type { AppliedDiscount } from '../payment/applied-discount';
import { ResourceBooking } from './resource-booking';

/** A slot that the member is about to book. */
export class ResourceBookingOption extends ResourceBooking {
  readonly idCalendarSlot: number | null = null;
  discount: AppliedDiscount | null = null;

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
