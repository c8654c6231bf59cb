import { signedIn, type Call, type Route } from '../api.ts';
import type { Purchasable, ShopItem } from '../data/shop.ts';
import { stamp } from '../dates.ts';
import { refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';

const itemReply = (call: Call, { id, categoryId, name, image, price, stock, description, highlighted }: ShopItem) => ({
  id,
  id_category: categoryId,
  name,
  img: call.picture(image),
  price,
  stock,
  ...(description && { description }),
  online_featured: highlighted ? 1 : 0,
  self_pickup: 1,
});

const offerReply = ({ id, name, price, validFor, validUntil, maxPerMember }: Purchasable) => ({
  id,
  name,
  price,
  valid_since: null,
  valid_until: validUntil && stamp(validUntil),
  valid_for: validFor,
  required_id_memberships: [],
  max_user_purchase: maxPerMember,
});

export const routes: Route[] = [
  signedIn('GET', 'pos/categories', (call) => ({
    categories: call.world.shopCategories
      .filter(({ centerId }) => centerId === call.sender.centerId)
      .map(({ id, name, image, parentId }) => ({
        id_category_item: id,
        name_category: name,
        img_category: call.picture(image),
        parent_item_category_id: parentId,
      })),
  })),

  signedIn('GET', 'pos/items', (call) => ({
    items: call.world.shopItems.filter(({ centerId }) => centerId === call.sender.centerId).map((item) => itemReply(call, item)),
  })),

  signedIn('GET', 'pos/item/{idItem}', (call) => {
    const item = find(call.world.shopItems, call.number('idItem'));
    return { item: item?.centerId === call.sender.centerId ? itemReply(call, item) : refuseWithStatus(404) };
  }),

  // With a type only that list comes; the others are missing from the reply.
  signedIn('POST', 'shop/getPurchasableItems.php', (call) => {
    const own = call.world.purchasables.filter(({ centerId }) => centerId === call.sender.centerId);
    const ofKind = (kind: Purchasable['kind']): Purchasable[] => own.filter((offer) => offer.kind === kind);
    const lists = {
      memberships: ofKind('membership').map(({ id, name }) => ({ id, name })),
      credits: ofKind('credit').map(({ id, worth, price }) => ({ id, credit: String(worth), price })),
      vouchers: ofKind('voucher').map(offerReply),
      tickets: ofKind('ticket').map(offerReply),
    };
    const type = call.text('type');
    return type ? Object.fromEntries(Object.entries(lists).filter(([name]) => name === type)) : lists;
  }),
];
