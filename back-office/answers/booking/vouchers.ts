import { signedIn, type MemberCall, type Route } from '../../api.ts';
import { due } from '../../data/booking/debts.ts';
import { kindOfVoucher, type VoucherKind, type VoucherUse } from '../../data/booking/vouchers.ts';
import type { Purchasable, Purchase } from '../../data/shop.ts';
import { stamp } from '../../dates.ts';
import { refuse, refuseWithStatus } from '../../reply.ts';
import { find, type World } from '../../world.ts';
import { categoryName, sessionName } from './classes/names.ts';
import { placeOf } from './classes/places.ts';

const FIRST_VOUCHER = 9001;
const ACTIVE = 1;
const NO_USES_LEFT = 16;
const NOT_FOR_THIS = 18;
const PAID_ALREADY = 19;
const NOT_FOUND = 4;

/** A voucher that a member bought. */
export interface Voucher {
  id: number;
  purchase: Purchase;
  offer: Purchasable;
  kind: VoucherKind;
}

export function vouchersOf(world: World, memberId: number): Voucher[] {
  return world.purchases.flatMap((purchase, index) => {
    if (purchase.kind !== 'voucher' || purchase.memberId !== memberId) return [];
    const offer = find(world.purchasables, purchase.itemId)!;
    return { id: FIRST_VOUCHER + index, purchase, offer, kind: kindOfVoucher(purchase.itemId) };
  });
}

/** The vouchers that can pay so many uses of a class or a court. */
export const usableVouchers = (world: World, memberId: number, kind: VoucherKind, slots = 1): Voucher[] =>
  vouchersOf(world, memberId).filter((voucher) => voucher.kind === kind && voucher.purchase.usesLeft >= slots);

export function spendVoucher(world: World, { purchase }: Voucher, bookingId: number, slots: number): void {
  purchase.usesLeft -= slots;
  world.voucherUses.push({ purchase, bookingId, slots, at: new Date(), isReturned: false });
}

/** Gives back what a voucher paid for a class that was left in time. */
export function returnVoucherUse(world: World, memberId: number, sessionId: number): void {
  const use = world.voucherUses.findLast(
    ({ purchase, bookingId, isReturned }) =>
      purchase.memberId === memberId && kindOfVoucher(purchase.itemId) === 'ACTIVITY' && bookingId === sessionId && !isReturned,
  );
  if (!use) return;
  use.isReturned = true;
  use.purchase.usesLeft += use.slots;
}

/** Vouchers on sale that would have made a class or a court cheaper. */
export function worthwhileVouchers(world: World, price: number, kind: VoucherKind) {
  return world.purchasables.flatMap(({ id, kind: offerKind, name, price: cost, worth }) => {
    const saved = offerKind === 'voucher' && price > 0 ? Math.round((1 - cost / worth / price) * 100) : 0;
    return saved > 0 && kindOfVoucher(id) === kind ? { voucher_id: id, voucher_name: name, percentage_saved: saved } : [];
  });
}

export const voucherReply = ({ id, purchase, offer }: Voucher) => ({
  id_voucher: offer.id,
  id_voucher_user: id,
  voucher_name: offer.name,
  remaining_slots: purchase.usesLeft,
});

const fullReply = (voucher: Voucher) => ({
  ...voucherReply(voucher),
  total_slots: voucher.offer.worth * voucher.purchase.quantity,
  status: ACTIVE,
  valid_until: null,
  purchase_price: voucher.offer.price,
  valid_from: null,
  purchase_date: null,
  type: voucher.kind,
});

function ownVoucher(call: MemberCall, name: string): Voucher {
  return vouchersOf(call.world, call.sender.id).find(({ id }) => id === call.number(name)) ?? refuseWithStatus(403);
}

function useReply({ world }: MemberCall, kind: VoucherKind, { bookingId, slots, at, isReturned }: VoucherUse) {
  const shared = { timestamp: stamp(at), slots_used: slots, is_deleted: isReturned };
  if (kind === 'ACTIVITY') {
    const session = find(world.sessions, bookingId)!;
    return {
      ...shared,
      activity_calendar_id: bookingId,
      activity: sessionName(world, session),
      category: categoryName(world, session),
    };
  }
  const resource = find(world.resources, find(world.resourceBookings, bookingId)!.resourceId)!;
  return {
    ...shared,
    booking_id: bookingId,
    facility: resource.name,
    category: find(world.resourceCategories, resource.categoryId)!.name,
  };
}

function payWithVoucher(call: MemberCall): void {
  const { world, sender } = call;
  const session = find(world.sessions, call.number('id_activity_calendar'));
  const taken = session && placeOf(world, session, sender.id);
  if (!taken) refuse(NOT_FOUND);
  const { debt, guests } = taken;
  if (due(debt) === 0 || debt.paid > 0) refuse(PAID_ALREADY);
  const voucher = ownVoucher(call, 'id_voucher_user');
  if (voucher.kind !== 'ACTIVITY' || session.courseId !== null) refuse(NOT_FOR_THIS);
  if (voucher.purchase.usesLeft < 1 + guests) refuse(NO_USES_LEFT);
  spendVoucher(world, voucher, session.id, 1 + guests);
  debt.voucher = voucher.offer.name;
}

export const routes: Route[] = [
  signedIn('POST', 'users/getUserVouchers.php', (call) => ({
    user_vouchers: vouchersOf(call.world, call.sender.id).map(fullReply),
  })),

  signedIn('POST', 'users/getUserVoucher.php', (call) => ({ voucher: fullReply(ownVoucher(call, 'id_user_voucher')) })),

  signedIn('POST', 'users/getUserVoucherUses.php', (call) => {
    const { purchase, kind } = ownVoucher(call, 'id_voucher_user');
    return {
      voucher_user_uses: call.world.voucherUses
        .filter((use) => use.purchase === purchase)
        .map((use) => useReply(call, kind, use)),
    };
  }),

  signedIn('POST', 'payments/payWithVoucher.php', payWithVoucher),
];
