import { type CartItem, CartItemType } from './cart-item';
import type { PosItem } from './pos-item';
import type { PurchasableItems } from './purchasable-items';
import type { VoucherTicketItem } from './voucher-ticket-item';

/** What the centre sells now, and the memberships that the buyer holds. */
export interface OnSale {
  posItems: readonly PosItem[];
  purchasables: PurchasableItems;
  membershipIds: readonly number[];
}

/** The cart as it can be bought now: at today's prices, and no more of anything than is left. What is gone stays at 0. */
export function checkCart(cart: readonly CartItem[], onSale: OnSale): CartItem[] {
  return cart.flatMap((line) => {
    const offer = offerOf(line, onSale);
    if (offer === undefined) return [];
    const { price, left } = offer ?? { price: line.price, left: 0 };
    return { ...line, price, quantity: Math.max(0, Math.min(line.quantity, left ?? line.quantity)) };
  });
}

/** Price and what is left, if that is limited. Null for what is no longer sold, undefined for what no cart holds. */
function offerOf({ id, type, price }: CartItem, { posItems, purchasables, membershipIds }: OnSale) {
  const find = <T extends { id: number }>(list: readonly T[]) => list.find((entry) => entry.id === id);
  const limited = (offer: VoucherTicketItem | undefined) => {
    const required = offer?.requiredMembershipIds ?? [];
    const isAllowed = !required.length || required.some((idMembership) => membershipIds.includes(idMembership));
    return offer && isAllowed ? { price: offer.price, left: offer.maxUserPurchase } : null;
  };
  switch (type) {
    case CartItemType.ITEM: {
      const item = find(posItems);
      return item ? { price: item.price, left: item.stock } : null;
    }
    case CartItemType.CREDIT: {
      const credit = find(purchasables.credits);
      return credit ? { price: credit.price ?? price, left: null } : null;
    }
    case CartItemType.TICKET:
      return limited(find(purchasables.tickets));
    case CartItemType.VOUCHER:
      return limited(find(purchasables.vouchers));
    default:
      return undefined;
  }
}
