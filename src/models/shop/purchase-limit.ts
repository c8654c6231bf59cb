import type { CartItem } from './cart-item';

/** How many more can be bought beside those in the cart. Neither no limit nor 0 changes; it may become negative. */
export function lessInCart(limit: number | null, line: Pick<CartItem, 'quantity'> | null): number | null {
  return limit ? limit - (line?.quantity ?? 0) : limit;
}
