import { ShopItem } from './shop-item';

/** A voucher or a ticket that can be bought. */
export class VoucherTicketItem extends ShopItem {
  constructor(
    id: number,
    name: string,
    price: number,
    readonly validUntil: string | null,
    readonly validSince: string | null,
    /** A count and a unit letter, such as "3M". */
    readonly duration: string | null,
    /** The buyer must hold one of these; none asked when empty. */
    readonly requiredMembershipIds: number[],
    readonly maxUserPurchase: number | null,
  ) {
    super(id, name, price);
  }
}
