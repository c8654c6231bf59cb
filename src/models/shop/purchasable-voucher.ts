/*
 * Holds a voucher's price, validity, use limits and purchase conditions, and answers yes-or-no
 * questions about them. The answers are worked out from the readonly fields at each call, so
 * nothing has to be kept in step.
 */
import { DataRecord } from '../common/data-record';
import { isPresent } from '../common/read';
import type { RequiredMembership } from './purchasable-ticket';
import { VoucherType } from './voucher-type';

/** A voucher with the conditions under which the member may buy and use it. */
export class PurchasableVoucher extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly price: number = 0;
  readonly validSince: string | null = null;
  readonly validFor: string | null = null;
  readonly validUntil: string | null = null;
  readonly slotsQuantity: number = 0;
  readonly maxPerDay: number | null = null;
  readonly maxPerWeek: number | null = null;
  readonly maxPerMonth: number | null = null;
  /**
   * A record that leaves the type at its default counts as an activity voucher.
   */
  readonly type: VoucherType = VoucherType.ACTIVITY;
  readonly availableActivities: string[] = [];
  readonly availableResources: string[] = [];
  readonly availableResourceCategories: string[] = [];
  readonly requiredMemberships: RequiredMembership[] = [];
  readonly canBePurchased: boolean = false;
  /** None without a limit. */
  readonly maxUserPurchase: number | null = null;

  isResourceType(): boolean {
    return this.type === VoucherType.BOOKING;
  }

  isActivityType(): boolean {
    return this.type === VoucherType.ACTIVITY;
  }

  /**
   * True for the default price as well.
   */
  isFree(): boolean {
    return this.price === 0;
  }

  hasDailyLimit(): boolean {
    return isPresent(this.maxPerDay);
  }

  hasWeeklyLimit(): boolean {
    return isPresent(this.maxPerWeek);
  }

  hasMonthlyLimit(): boolean {
    return isPresent(this.maxPerMonth);
  }

  /**
   * One limit per day, week or month is enough. The number of slots and maxUserPurchase don't
   * count here.
   */
  hasUsageLimit(): boolean {
    return this.hasDailyLimit() || this.hasWeeklyLimit() || this.hasMonthlyLimit();
  }
}
