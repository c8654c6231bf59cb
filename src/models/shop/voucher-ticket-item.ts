import { ShopItem } from './shop-item';

/** A voucher or a ticket that can be bought. */
export class VoucherTicketItem extends ShopItem {
  override readonly price: number = 0;
  readonly validUntil: string | null = null;
  readonly validSince: string | null = null;
  /** A count and a unit letter, such as "3M". */
  readonly duration: string | null = null;
  /** The buyer must hold one of these; none asked when empty. */
  readonly requiredMembershipIds: number[] = [];
  readonly maxUserPurchase: number | null = null;
}
