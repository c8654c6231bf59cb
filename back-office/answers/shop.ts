import { signedIn, type Call, type MemberCall, type Route } from '../api.ts';
import { kindOfVoucher } from '../data/booking/vouchers.ts';
import type { Purchasable, ShopItem } from '../data/shop.ts';
import { stamp } from '../dates.ts';
import { isSoldTo, leftToBuy } from '../pages/sale.ts';
import { refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';

const ONLY_SOLD_AT_CENTER = 2;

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

const offerReply = ({ world, sender }: MemberCall, offer: Purchasable) => ({
  name: offer.name,
  price: offer.price,
  valid_since: offer.validSince && stamp(offer.validSince),
  valid_until: offer.validUntil && stamp(offer.validUntil),
  valid_for: offer.validFor,
  max_user_purchase: leftToBuy(world, sender, offer),
});

const listedOffer = (call: MemberCall) => (offer: Purchasable) => ({
  id: offer.id,
  ...offerReply(call, offer),
  required_id_memberships: offer.requiredMemberships,
});

/** What a member is told before buying a voucher or a ticket. */
function conditionsFor(call: MemberCall, kind: Purchasable['kind'], id: number) {
  const offer = find(call.world.purchasables, id);
  if (offer?.centerId !== call.sender.centerId || offer.kind !== kind) refuseWithStatus(404);
  const memberships = offer.requiredMemberships.map((membershipId) => ({
    id: membershipId,
    name: find(call.world.purchasables, membershipId)!.name,
  }));
  return { offer, memberships, isAllowed: isSoldTo(call.world, call.sender, offer), reply: offerReply(call, offer) };
}

/** Where a voucher can be used. */
function placesOfUse({ world, sender }: MemberCall, id: number) {
  const available = ({ name }: { name: string }) => ({ name, available: true });
  const ownIds = (categories: { id: number; centerId: number }[]): number[] =>
    categories.filter(({ centerId }) => centerId === sender.centerId).map((category) => category.id);
  if (kindOfVoucher(id) === 'ACTIVITY') {
    const categories = ownIds(world.activityCategories);
    const activities = world.activities.filter(({ categoryId }) => categories.includes(categoryId));
    return { activities: activities.map(({ name, bookedOnline }) => ({ name, available: bookedOnline })) };
  }
  const categories = ownIds(world.resourceCategories);
  return {
    resources_categories: world.resourceCategories.filter((category) => categories.includes(category.id)).map(available),
    resources: world.resources.filter(({ categoryId }) => categories.includes(categoryId)).map(available),
  };
}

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
      vouchers: ofKind('voucher').map(listedOffer(call)),
      tickets: ofKind('ticket').map(listedOffer(call)),
    };
    const type = call.text('type');
    return type ? Object.fromEntries(Object.entries(lists).filter(([name]) => name === type)) : lists;
  }),

  signedIn('POST', 'users/getVoucherPurchaseConditionsForUser.php', (call) => {
    const { offer, memberships, isAllowed, reply } = conditionsFor(call, 'voucher', call.number('id_voucher'));
    const [day, week, month] = offer.useLimits;
    return {
      ...reply,
      n_slots: offer.worth,
      max_per_day: day,
      max_per_week: week,
      max_per_month: month,
      type: kindOfVoucher(offer.id),
      ...placesOfUse(call, offer.id),
      available_for_memberships: memberships,
      can_be_purchase: isAllowed,
    };
  }),

  // What only the centre sells is refused and shown all the same.
  signedIn('POST', 'users/getTicketPurchaseConditionsForUser.php', (call) => {
    const { offer, memberships, isAllowed, reply } = conditionsFor(call, 'ticket', call.number('id_ticket'));
    return {
      ...reply,
      description: offer.description,
      available_until: null,
      allowed_for_memberships_ids: memberships,
      can_be_purchased: isAllowed,
      ...(!offer.isSoldOnline && { error: ONLY_SOLD_AT_CENTER }),
    };
  }),
];
