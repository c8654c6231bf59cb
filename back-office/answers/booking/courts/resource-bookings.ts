/*
 * Answers the app's requests about a court booking that already exists: showing it, cancelling it,
 * ordering light and changing its players. Each request looks the booking up by id and passes
 * through checks that yield an error number, where 0 means allowed. The reply runs the same checks
 * as the actions, so the buttons it enables match what the server accepts. Because isKept may
 * cancel an unpaid booking while it is being asked, even a plain read can alter the booking and
 * its debts.
 */
import { signedIn, type MemberCall, type Route } from '../../../api.ts';
import { cents, debt, debtReply, due, type Debt } from '../../../data/booking/debts.ts';
import { FIRST_GUEST, player, type Player, type ResourceBooking } from '../../../data/booking/resources.ts';
import { LossReason } from '../../../data/booking/sessions.ts';
import { stamp } from '../../../dates.ts';
import { json, Refusal, refuse, refuseInData } from '../../../reply.ts';
import { find } from '../../../world.ts';
import { agendaOf, isBusy } from '../members.ts';
import { transactionsReply } from '../receipts.ts';
import { usableVouchers, voucherReply, worthwhileVouchers } from '../vouchers.ts';
import { cancelBooking, categoryOfResource, isKept, playerName } from './courts.ts';
import { memberOf, newGuests, partOf, playerReply, readPlayers, shareOut } from './players.ts';
import { editLimit } from './slots.ts';

const HOUR = 3_600_000;
/**
 * Light can be asked for from this many hours before the start until the booking ends.
 */
const LIGHT_HOURS = 24;

/** Why something can't be done with a booking, as the app's texts number it. */
const ReadError = { GONE: 1, NOT_YOURS: 2 } as const;
const CancelError = { GONE: 1, TOO_LATE: 2, STARTED: 3, ONLY_AT_CENTER: 4, NOT_OWNER: 5, NO_REFUND: 6 } as const;
const LightError = { GONE: 1, ON: 2, TOO_EARLY: 3, TOO_LATE: 4 } as const;
const PlayersError = { GONE: 1, NOT_OWNER: 2, TOO_LATE: 3, TOO_MANY: 4, TOO_FEW: 5, BUSY: 6, HAS_PAID: 7, FAILED: 8 } as const;

const sum = (debts: Debt[], amount: (one: Debt) => number): number => cents(debts.reduce((total, one) => total + amount(one), 0));

/** Money came, is on its way, or a voucher paid. */
const hasSettled = ({ debt: owed }: Player): boolean => owed.paid > 0 || due(owed) < owed.price;

/**
 * With a start on Friday at 18:00 and 24 free hours, this is Thursday at 18:00.
 */
const freeUntil = ({ start, freeHours }: ResourceBooking): Date => new Date(start.getTime() - freeHours * HOUR);

const askedBooking = (call: MemberCall): ResourceBooking | undefined =>
  find(call.world.resourceBookings, call.number('id_booking'));

/**
 * The first reason that applies wins. A sender who isn't among the players gets GONE, the same as
 * for a lost booking, so NOT_OWNER reaches only fellow players.
 */
function cancelError({ world, sender }: MemberCall, booking: ResourceBooking): number {
  const now = new Date();
  if (!isKept(world, booking) || !booking.players.some(({ memberId }) => memberId === sender.id)) return CancelError.GONE;
  if (booking.ownerId !== sender.id) return CancelError.NOT_OWNER;
  if (booking.packId !== null) return CancelError.ONLY_AT_CENTER;
  if (booking.start <= now) return CancelError.STARTED;
  if (freeUntil(booking) <= now) return CancelError.TOO_LATE;
  // One player's debt collected by debit blocks cancelling for the whole booking, because
  // cancelling refunds all players together.
  return booking.players.some((one) => one.debt.collection === 'debit') ? CancelError.NO_REFUND : 0;
}

/**
 * GONE covers an unknown id too, so a result of 0 implies that the booking exists. A booking from
 * a pack counts as not owned, even for its owner.
 */
const playersError = ({ world, sender }: MemberCall, booking: ResourceBooking | undefined): number => {
  if (!booking || !isKept(world, booking)) return PlayersError.GONE;
  if (booking.ownerId !== sender.id || booking.packId !== null) return PlayersError.NOT_OWNER;
  return editLimit(booking) > new Date() ? 0 : PlayersError.TOO_LATE;
};

function bookingReply(call: MemberCall) {
  const { world, sender } = call;
  const booking = askedBooking(call) ?? refuseInData(ReadError.GONE);
  const own = booking.players.find(({ memberId }) => memberId === sender.id) ?? refuseInData(ReadError.NOT_YOURS);
  const resource = find(world.resources, booking.resourceId)!;
  const category = categoryOfResource(world, resource);
  // This may cancel the booking on the spot. It runs before the amounts below are read, so that
  // they show the state after any refund.
  const isOpen = isKept(world, booking);
  const debts = booking.players.map((one) => one.debt);
  // Nobody owes anything for a cancelled booking.
  const settled = isOpen ? {} : { total_due_to_pay: 0, time_to_dead: 0 };
  // Vouchers are looked up only while the sender's own share is still due. The number of players
  // is passed along because paying for everybody takes one use per player, as the reply says in
  // needed_slots_for_entire_payment.
  const canUseVoucher = isOpen && due(own.debt) > 0;
  const vouchers = canUseVoucher ? usableVouchers(world, sender.id, 'BOOKING', debts.length) : [];
  const { light } = resource;
  return {
    ...debtReply(own.debt),
    ...settled,
    id_booking: booking.id,
    id_user: booking.ownerId,
    id_facility: resource.id,
    id_category_facility: category.id,
    category_name: category.name,
    facility_name: resource.name,
    resource_description: resource.description,
    start_timestamp: stamp(booking.start),
    end_timestamp: stamp(booking.end),
    edit_users_limit_timestamp: stamp(editLimit(booking)),
    price: sum(debts, ({ price }) => price),
    price_befdis: sum(debts, ({ price }) => price),
    total_paid: sum(debts, ({ paid }) => paid),
    total_due_to_pay: isOpen ? sum(debts, due) : 0,
    part_of_user: { ...debtReply(own.debt), ...settled },
    users_on_booking: booking.players.map((one) => ({ ...playerReply(call, one), ...settled })),
    can_edit_users: playersError(call, booking) === 0,
    can_be_deleted: cancelError(call, booking) === 0,
    can_be_deleted_until: stamp(freeUntil(booking)),
    transactions: transactionsReply(
      call,
      booking.players.map((one) => ({ debt: one.debt, ownerId: one.hostedBy })),
    ),
    vouchers: vouchers.map((voucher) => ({ ...voucherReply(voucher), needed_slots_for_entire_payment: debts.length })),
    worthwhile_vouchers: vouchers.length > 0 || !canUseVoucher ? [] : worthwhileVouchers(world, own.debt.price, 'BOOKING'),
    readers: isOpen
      ? [
          {
            id_reader: 33,
            name: 'Puerta de pistas',
            allowed_from: stamp(booking.start.getTime() - HOUR / 2),
            allowed_until: stamp(booking.end),
          },
        ]
      : [],
    facility_has_light: light !== null,
    ...(light && {
      lightOptions: {
        hasLight: booking.light.isOn,
        instant_payment_required: light.paidAtOnce,
        isPaid: booking.light.isPaid,
        price: light.price,
      },
    }),
    cancelled: !isOpen,
    reason: isOpen ? null : (booking.loss?.reason ?? LossReason.NOT_PAID),
    reason_text: booking.loss?.text ?? null,
  };
}

function cancel(call: MemberCall): void {
  const booking = askedBooking(call) ?? refuse(CancelError.GONE);
  const error = cancelError(call, booking);
  // This refusal is built by hand because it carries the owner's name, which lets the app say whom
  // to ask. The owner must be among the players; changePlayers keeps that row for this reason too.
  if (error === CancelError.NOT_OWNER) {
    const owner = booking.players.find(({ memberId }) => memberId === booking.ownerId)!;
    throw new Refusal(json({ status: 400, success: false, error, owner_full_name: playerName(call.world, owner) }));
  }
  if (error) refuse(error);
  cancelBooking(call.world, booking, LossReason.BY_MEMBER);
}

function requestLight(call: MemberCall): void {
  const { world, sender } = call;
  const booking = askedBooking(call);
  const isPlayer = booking?.players.some(({ memberId }) => memberId === sender.id);
  // An unknown booking gives no light instead of failing here, and the check below turns it into
  // GONE.
  const light = find(world.resources, booking?.resourceId ?? null)?.light;
  // A light that is paid at once is ordered by paying it.
  if (!booking || !isPlayer || !isKept(world, booking) || !light || (light.paidAtOnce && light.price > 0))
    refuse(LightError.GONE);
  if (booking.light.isOn) refuse(LightError.ON);
  if (booking.end <= new Date()) refuse(LightError.TOO_LATE);
  // A booking for Friday at 18:00 is refused until Thursday at 18:00. The end is tested above, not
  // the start, so light can still be ordered during play.
  if (booking.start.getTime() - LIGHT_HOURS * HOUR > Date.now()) refuse(LightError.TOO_EARLY);
  booking.light.isOn = true;
}

/** Who has paid stays. */
function changePlayers(call: MemberCall): void {
  const { world, sender } = call;
  const booking = askedBooking(call);
  const error = playersError(call, booking);
  if (error || !booking) refuse(error);
  const { ids, guests } = readPlayers(call);
  // The sender, who is the owner at this point, stays even when the request leaves them out. Rows
  // already present, guests included, stay only if their id is named.
  const kept = booking.players.filter(({ memberId }) => memberId === sender.id || ids.includes(memberId));
  // Dropping a settled player would lose track of their payment, so the whole change is refused
  // before anything is written.
  if (booking.players.some((one) => hasSettled(one) && !kept.includes(one))) refuse(PlayersError.HAS_PAID);
  // Guest ids are skipped here: a guest already in the booking is kept by id above, and new ones
  // come as a count. An id that isn't an active member of the sender's centre fails the whole
  // request.
  const added = ids
    .filter((id) => id < FIRST_GUEST && !kept.some(({ memberId }) => memberId === id))
    .map((id) => memberOf(call, id) ?? refuse(PlayersError.FAILED));
  // Only newcomers are checked; those who stay already hold this time.
  if (added.some(({ id }) => isBusy(agendaOf(world, id), booking.start, booking.end))) refuse(PlayersError.BUSY);
  const category = categoryOfResource(world, find(world.resources, booking.resourceId)!);
  const people = kept.length + added.length + guests;
  // The count comes from the request, so a fraction or a negative number is refused along with a
  // group that is too large.
  if (!Number.isInteger(guests) || guests < 0 || people > category.maxUsers) refuse(PlayersError.TOO_MANY);
  // A booking that was already below the minimum may keep its size. With a minimum of 4 and 2
  // players now, 2 are enough; with 4 players now, 3 are too few.
  if (people < Math.min(category.minUsers, booking.players.length)) refuse(PlayersError.TOO_FEW);

  // The total is taken from the present shares before the players are replaced, so a discount
  // given at booking survives and the share of someone who leaves isn't lost.
  const price = sum(
    booking.players.map((one) => one.debt),
    (owed) => owed.price,
  );
  // Newcomers get the same time limit to pay as the owner.
  const { payBy } = kept.find(({ memberId }) => memberId === sender.id)!.debt;
  const joining = [...added.map(({ id }) => player(id, debt(0))), ...newGuests(world, guests, sender.id, kept)];
  // shareOut writes prices into these debts, so they must be in place before it runs.
  for (const one of joining) one.debt = debt(0, { payBy });
  booking.players = [...kept, ...joining];
  const minutes = (booking.end.getTime() - booking.start.getTime()) / 60_000;
  // A booking that matches no slot length takes its usual part from the category's first length.
  const length = category.lengths.find((one) => one.minutes === minutes) ?? category.lengths[0];
  // The first row is charged the remainder, so kept players go before newcomers. For a court of 20
  // shared by four at 5 each, removing one unpaid player leaves others worth 10, and the owner's
  // share rises from 5 to 10.
  shareOut(price, partOf(category, length), booking.players, joining);
}

export const routes: Route[] = [
  signedIn('POST', 'bookings/getBooking.php', (call) => ({ booking: [bookingReply(call)] })),
  signedIn('POST', 'bookings/deleteBooking.php', cancel),
  signedIn('POST', 'bookings/requestLightForBooking.php', requestLight),
  signedIn('POST', 'bookings/modifyUsersInBooking.php', changePlayers),
];
