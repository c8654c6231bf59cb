import type { CartItemType } from '@app/models/shop/cart-item';

/** One tile: a product with its picture, anything else with an icon. */
export interface ShopItemCard {
  id: number;
  name: string;
  type: CartItemType;
  image?: string;
}

export type ShopItemCardSize = 'normal' | 'big';
