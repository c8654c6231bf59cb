import type { ShopItem } from './shop-item';
import type { VoucherTicketItem } from './voucher-ticket-item';

/** What the centre sells online besides its products. */
export interface PurchasableItems {
  memberships: ShopItem[];
  credits: ShopItem[];
  vouchers: VoucherTicketItem[];
  tickets: VoucherTicketItem[];
}
