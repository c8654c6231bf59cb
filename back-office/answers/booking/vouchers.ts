/*
 * Works out which vouchers and tickets a member has from the purchases, and spends, returns and
 * lists the uses of vouchers. Neither is stored as such: each call derives them anew, with ids
 * that come from the position in the list of purchases. The balance lives in the purchase, and a
 * log of uses records which booking took how many. Spending and returning have to change both
 * together, since a return finds its amount in the log. Validity is computed from start and period
 * whenever it is asked for.
 */
import { signedIn, type MemberCall, type Route } from '../../api.ts';
import { due } from '../../data/booking/debts.ts';
import { FORMER_VOUCHERS, kindOfVoucher, type VoucherKind, type VoucherUse } from '../../data/booking/vouchers.ts';
import type { Purchasable, Purchase } from '../../data/shop.ts';
import { stamp } from '../../dates.ts';
import { drawQrCode } from '../../pages/qr-code.ts';
import { escape, html, languageOf, page, readLink } from '../../pages/page.ts';
import { refuse, refuseWithStatus } from '../../reply.ts';
import { find, type World } from '../../world.ts';
import { categoryName, sessionName } from './classes/names.ts';
import { placeOf } from './classes/places.ts';

/**
 * Added to the position in world.purchases, so the third purchase is voucher 9003. Purchases may
 * only be appended: removing or reordering them would give members' vouchers other ids.
 */
const FIRST_VOUCHER = 9001;
const FIRST_TICKET = 8001;
/** As the app's records number it. */
const Status = { EXPIRED: 0, ACTIVE: 1, TO_BE_ACTIVE: 3 } as const;
/**
 * The codes that payWithVoucher refuses with; the app receives the number.
 */
const NO_USES_LEFT = 16;
const NOT_FOR_THIS = 18;
const PAID_ALREADY = 19;
const NOT_FOUND = 4;

/** A voucher that a member bought. */
export interface Voucher {
  id: number;
  /**
   * The stored purchase itself, not a copy: spending lowers its usesLeft, and the uses of a
   * voucher are found by comparing this very object.
   */
  purchase: Purchase;
  offer: Purchasable;
  kind: VoucherKind;
}

export function vouchersOf(world: World, memberId: number): Voucher[] {
  // Goes through everybody's purchases and skips inside the loop; filtering by member first would
  // shift the index and with it the ids.
  return world.purchases.flatMap((purchase, index) => {
    if (purchase.kind !== 'voucher' || purchase.memberId !== memberId) return [];
    // A voucher no longer on sale is still owned, so its offer is looked for among the former
    // ones. An item in neither list would break the replies that read the offer.
    const offer = find(world.purchasables, purchase.itemId) ?? find(FORMER_VOUCHERS, purchase.itemId)!;
    return { id: FIRST_VOUCHER + index, purchase, offer, kind: kindOfVoucher(purchase.itemId) };
  });
}

/**
 * The last letter of a period such as "2W", as the days and months that one unit adds.
 */
const PERIODS: Record<string, [days: number, months: number]> = { D: [1, 0], W: [7, 0], M: [0, 1], Y: [0, 12] };

/** Until when something counts that begins to count now or then; null without an end. */
export function endOf(start: Date, { validFor, validUntil }: { validFor: string | null; validUntil: Date | null }): Date | null {
  // A period wins over a fixed last day; validUntil counts only where there is no period, and may
  // itself be null.
  if (!validFor) return validUntil;
  // "2W" takes [7, 0] times 2, which is 14 days and no months; "1Y" gives 12 months. A letter
  // missing from PERIODS throws here.
  const [days, months] = PERIODS[validFor.slice(-1)].map((length) => length * Number.parseInt(validFor, 10));
  // A copy, since start may be the purchase's own date and setMonth would change it.
  const end = new Date(start);
  end.setMonth(end.getMonth() + months, end.getDate() + days);
  return end;
}

function startOf({ boughtAt, startsAt }: Purchase, { validSince }: Purchasable): Date {
  // A start set on the purchase wins. Otherwise it is the later of purchase and validSince: bought
  // on 20 May and valid since 1 June starts on 1 June, bought on 5 June starts that day.
  return startsAt ?? (validSince && validSince > boughtAt ? validSince : boughtAt);
}

/**
 * Looks only at dates, not at the uses left: an empty voucher is still ACTIVE until it ends, and
 * one without an end stays so. Whoever wants to spend has to check usesLeft as well.
 */
function statusOf({ purchase, offer }: Voucher): number {
  const start = startOf(purchase, offer);
  const until = endOf(start, offer);
  const now = new Date();
  if (start > now) return Status.TO_BE_ACTIVE;
  return until && until < now ? Status.EXPIRED : Status.ACTIVE;
}

export const isUsable = (voucher: Voucher): boolean => statusOf(voucher) === Status.ACTIVE;

/** The vouchers that can pay so many uses of a class or a court. */
export const usableVouchers = (world: World, memberId: number, kind: VoucherKind, slots = 1): Voucher[] =>
  vouchersOf(world, memberId).filter(
    (voucher) => voucher.kind === kind && voucher.purchase.usesLeft >= slots && isUsable(voucher),
  );

/**
 * Checks nothing itself: callers make sure beforehand that the voucher is usable and has enough
 * uses left, or the balance would go below zero.
 */
export function spendVoucher(world: World, { purchase }: Voucher, bookingId: number, slots: number): void {
  purchase.usesLeft -= slots;
  world.voucherUses.push({ purchase, bookingId, slots, isReturned: false });
}

/** Gives back what a voucher paid for a class or a court that was given up in time. */
export function returnVoucherUse(world: World, memberId: number, bookedId: number, kind: VoucherKind = 'ACTIVITY'): void {
  // The kind is compared because classes and courts are numbered in separate lists and may share
  // an id. The latest use not yet returned is taken, so a booking paid, given up and paid again
  // returns the second payment.
  const use = world.voucherUses.findLast(
    ({ purchase, bookingId, isReturned }) =>
      purchase.memberId === memberId && kindOfVoucher(purchase.itemId) === kind && bookingId === bookedId && !isReturned,
  );
  if (!use) return;
  // Keeps a second call from giving the same uses back again; the entry itself stays in the log
  // and is listed with 0 slots.
  use.isReturned = true;
  use.purchase.usesLeft += use.slots;
}

/** Vouchers on sale that would have made a class or a court cheaper. */
export function worthwhileVouchers(world: World, price: number, kind: VoucherKind) {
  return world.purchasables.flatMap(({ id, kind: offerKind, name, price: cost, worth }) => {
    // Compares the cost of one use with the single price: 40 for 10 uses is 4 each, against a
    // price of 5 that saves 20 percent. A price of 0 is kept out of the division, and savings that
    // round to 0 or less are dropped.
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

function fullReply(voucher: Voucher) {
  const { purchase, offer, kind } = voucher;
  // Null for a voucher without an end, and passed on as null in valid_until.
  const until = endOf(startOf(purchase, offer), offer);
  // Totals cover the whole purchase: two of a voucher worth 10 uses give 20 total slots and twice
  // the price.
  return {
    ...voucherReply(voucher),
    total_slots: offer.worth * purchase.quantity,
    status: statusOf(voucher),
    valid_until: until && stamp(until),
    purchase_price: offer.price * purchase.quantity,
    valid_from: stamp(startOf(purchase, offer)),
    purchase_date: stamp(purchase.boughtAt),
    type: kind,
  };
}

function ownVoucher(call: MemberCall, name: string): Voucher {
  // Looks only among the sender's vouchers, so an unknown id and another member's both end in a
  // 403.
  return vouchersOf(call.world, call.sender.id).find(({ id }) => id === call.number(name)) ?? refuseWithStatus(403);
}

/** Dated by what it paid, which is what the member remembers. */
function useReply({ world, sender }: MemberCall, kind: VoucherKind, { bookingId, slots, isReturned }: VoucherUse) {
  // The voucher's kind tells which list the bookingId belongs to, sessions or court bookings.
  if (kind === 'ACTIVITY') {
    const session = find(world.sessions, bookingId)!;
    // A use can be deleted without being returned: the member has lost the place but the slots
    // stay spent, so they are still shown.
    return {
      timestamp: stamp(session.start),
      slots_used: isReturned ? 0 : slots,
      is_deleted: isReturned || !placeOf(world, session, sender.id),
      activity_calendar_id: bookingId,
      activity: sessionName(world, session),
      category: categoryName(world, session),
    };
  }
  const booking = find(world.resourceBookings, bookingId)!;
  const resource = find(world.resources, booking.resourceId)!;
  return {
    timestamp: stamp(booking.start),
    slots_used: isReturned ? 0 : slots,
    is_deleted: isReturned || booking.cancelledAt !== null,
    booking_id: bookingId,
    facility: resource.name,
    category: find(world.resourceCategories, resource.categoryId)!.name,
  };
}

/** A member's tickets; each purchase is one, for as many people as it was bought. */
function ticketsOf(world: World, memberId: number) {
  return world.purchases.flatMap((purchase, index) => {
    if (purchase.kind !== 'ticket' || purchase.memberId !== memberId) return [];
    // Unlike vouchers, tickets have no list of former offers, so the item has to remain among the
    // purchasables.
    const offer = find(world.purchasables, purchase.itemId)!;
    const until = endOf(startOf(purchase, offer), offer);
    // Active needs at least one use left and an end that is absent or still ahead.
    const isActive = purchase.usesLeft > 0 && (!until || until > new Date());
    // Id and code both follow from the position in world.purchases, so the list and the ticket
    // page agree without storing either: the first purchase gives 8001 and LFLV.
    return {
      id: FIRST_TICKET + index,
      code: (1_000_003 * (index + 1)).toString(36).toUpperCase(),
      purchase,
      offer,
      until,
      isActive,
    };
  });
}

/**
 * Pays the sender's whole place in a class, guests included. Everything that can refuse comes
 * before spendVoucher, so a refusal leaves voucher and debt as they were.
 */
function payWithVoucher(call: MemberCall): void {
  const { world, sender } = call;
  const session = find(world.sessions, call.number('id_activity_calendar'));
  const taken = session && placeOf(world, session, sender.id);
  if (!taken) refuse(NOT_FOUND);
  const { debt, guests } = taken;
  // A voucher pays a place in full or not at all, so one with any money already paid is refused
  // just like one with nothing due.
  if (due(debt) === 0 || debt.paid > 0) refuse(PAID_ALREADY);
  const voucher = ownVoucher(call, 'id_voucher_user');
  // Sessions that belong to a course cannot be paid with a voucher, nor can a class with a voucher
  // for courts.
  if (voucher.kind !== 'ACTIVITY' || session.courseId !== null || !isUsable(voucher)) refuse(NOT_FOR_THIS);
  // One use for the member and one for each guest: with 2 guests the voucher needs 3.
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
    // Uses point to the purchase object, so they are matched by identity rather than by an id.
    const { purchase, kind } = ownVoucher(call, 'id_voucher_user');
    return {
      voucher_user_uses: call.world.voucherUses
        .filter((use) => use.purchase === purchase)
        .map((use) => useReply(call, kind, use))
        .sort((one, other) => other.timestamp.localeCompare(one.timestamp)),
    };
  }),

  signedIn('POST', 'payments/payWithVoucher.php', payWithVoucher),

  signedIn('POST', 'users/getUserTickets.php', (call) => ({
    user_tickets: ticketsOf(call.world, call.sender.id)
      .filter(({ isActive }) => isActive || !call.flag('only_active'))
      .map(({ id, code, purchase, offer, until }) => ({
        id_ticker: offer.id,
        id_ticker_user: id,
        name: offer.name,
        code,
        valid_until: until && stamp(until),
        mobile_ticket_link: call.link('tickets/view.php', call.sender, 'document', `ticket-${id}`),
        remaining_slots: purchase.usesLeft,
        total_slots: purchase.quantity,
      })),
  })),

  page('GET', 'tickets/view.php', (incoming) => {
    const { member, about } = readLink(incoming, 'document');
    // Takes inactive tickets as well, so an old link still opens its ticket; only ids outside the
    // member's own tickets give a 404.
    const ticket = ticketsOf(incoming.world, member.id).find(({ id }) => about === `ticket-${id}`) ?? refuseWithStatus(404);
    // The offer's name is escaped, while the code needs none, being made of base 36 digits only.
    return html(
      languageOf(member),
      ticket.offer.name,
      `<section class="card member-card">
${drawQrCode(`ticket:${ticket.id}:${ticket.code}`)}
<h1>${escape(ticket.offer.name)}</h1>
<p>${ticket.code}</p>
</section>`,
    );
  }),
];
