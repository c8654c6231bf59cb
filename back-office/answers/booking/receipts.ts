/*
 * Turns the payments kept on bookings, together with the world's separate receipts, into a
 * member's receipts, transactions and payments to come. Bookings of four sorts are first flattened
 * into debts with an owner and a name. Selecting their payments by payer gives the receipts, while
 * selecting the debts by owner gives the debits in progress. The routes reshape these lists for
 * the app, and each receipt carries a link whose subject the receipt page matches again. Refunding
 * works on a single debt and ends in the payers' credit.
 */
import { signedIn, type Call, type MemberCall, type Route } from '../../api.ts';
import type { Course } from '../../data/booking/courses.ts';
import { cents, rest, type Debt, type Payment } from '../../data/booking/debts.ts';
import { fullName, type Member } from '../../data/members.ts';
import type { HeldMembership } from '../../data/memberships.ts';
import { feeDay, isOpen, type Operation } from '../../data/payments.ts';
import { at, stamp } from '../../dates.ts';
import { escape, html, languageOf, page, readLink, type Language } from '../../pages/page.ts';
import { pdf } from '../../pages/pdf.ts';
import { find, type World } from '../../world.ts';
import { sessionName } from './classes/names.ts';
import { placeInCourse } from './classes/places.ts';

/**
 * Keyed by Language, so adding a language there fails the type check until its texts are added
 * here.
 */
const TEXTS: Record<Language, { title: string; nothing: string }> = {
  es: { title: 'Recibo', nothing: 'No encontramos este recibo' },
  en: { title: 'Receipt', nothing: "We can't find this receipt" },
};

/** A membership's state, as the app's records number it. */
const ACTIVE = 1;

interface NamedDebt {
  /**
   * The same object that the booking holds, not a copy, so a change to it is a change to the
   * booking.
   */
  debt: Debt;
  /** Who has to pay it: for a guest, the member who brought them. */
  ownerId: number;
  /**
   * What the receipt is for, as shown to the member; transactionsReply leaves it empty because its
   * answer has no such field.
   */
  concept: string;
}

export function allDebts(world: World): NamedDebt[] {
  // Serves whatever has a memberId and a debt: places of classes and courses as they are, and a
  // pack booking wrapped in a list of one.
  const ofMembers = (concept: string, entries: { memberId: number; debt: Debt }[]): NamedDebt[] =>
    entries.map(({ memberId, debt }) => ({ debt, ownerId: memberId, concept }));
  return [
    ...world.sessions.flatMap((session) => ofMembers(sessionName(world, session), session.places)),
    ...world.courses.flatMap(({ name, places }) => ofMembers(name, places)),
    ...world.packBookings.flatMap((booking) => ofMembers(booking.name, [booking])),
    ...world.resourceBookings.flatMap(({ resourceId, players }) =>
      players.map(({ hostedBy, debt }) => ({ debt, ownerId: hostedBy, concept: find(world.resources, resourceId)!.name })),
    ),
  ];
}

/** What a member paid, for themselves or for others. */
const paymentsBy = (memberId: number, debts: readonly NamedDebt[]): (Payment & { concept: string })[] =>
  debts.flatMap(({ debt, ownerId, concept }) =>
    debt.payments.filter(({ paidBy }) => (paidBy ?? ownerId) === memberId).map((payment) => ({ ...payment, concept })),
  );

/**
 * A payment in the one shape that both sources are brought to; at is in milliseconds, so that
 * sorting can subtract.
 */
interface Paid {
  id: number;
  at: number;
  amount: number;
  concept: string;
  operation: Operation;
}

/** All that a member ever paid or got back, the newest first. */
function receiptsOf(world: World, memberId: number): Paid[] {
  // The sign decides the operation: -12 becomes a REFUND, 12 a SALE, and so does 0.
  const bookings = paymentsBy(memberId, allDebts(world)).map((payment): Paid => ({
    ...payment,
    operation: payment.amount < 0 ? 'REFUND' : 'SALE',
  }));
  // These already have their own operation and concept; only their Date has to become a number to
  // be sorted with the bookings.
  const others = world.receipts.filter((receipt) => receipt.memberId === memberId);
  // Payments of the same moment fall back on the higher id first, so the order stays the same
  // between calls. The receipt page looks up by id alone, so ids have to differ across both
  // sources.
  return [...bookings, ...others.map((receipt) => ({ ...receipt, at: receipt.at.getTime() }))].sort(
    (one, other) => other.at - one.at || other.id - one.id,
  );
}

/**
 * The subject "receipt-" plus the id must stay the same text that the receipts/view.php page
 * compares with, or the links lead to a 404.
 */
export const linkToReceipt = (call: Call, member: Member, id: number): string =>
  call.link('receipts/view.php', member, 'document', `receipt-${id}`);

/** The member's own payments for a booking. */
export const transactionsReply = (call: MemberCall, debts: Omit<NamedDebt, 'concept'>[]) =>
  paymentsBy(
    call.sender.id,
    debts.map((owed) => ({ ...owed, concept: '' })),
  ).map(({ id, at: moment, amount }) => ({ id, timestamp: stamp(moment), amount, url: linkToReceipt(call, call.sender, id) }));

/** Gives the money of a cancelled booking back to whoever paid, as credit. */
export function refund(world: World, ownerId: number, debt: Debt): void {
  // Falls back on the owner when paidBy is missing, the same rule as in paymentsBy, so the credit
  // reaches the member whose receipts show the payment.
  for (const { amount, paidBy } of debt.refund()) {
    const payer = find(world.members, paidBy ?? ownerId);
    // A payer who is no longer among the members is passed over, and the other payers still get
    // theirs.
    if (payer) payer.credit = cents(payer.credit + amount);
  }
}

/** The next fees of a membership that goes on. */
export function comingFees(held: HeldMembership) {
  // A frequency of 0 has no next fee; without this check both rounds below would give month 0.
  if (held.status !== ACTIVE || held.paymentFrequency === 0) return [];
  // Looks two fees ahead: a frequency of 3 gives months 3 and 6. If validUntil falls between the
  // two fee days, only month 3 stays; without a validUntil both do.
  return [1, 2]
    .map((time) => time * held.paymentFrequency)
    .filter((month) => !held.validUntil || feeDay(month) <= held.validUntil)
    .map((month) => ({ id: held.id * 10 + month, month, amount: held.price, concept: held.name }));
}

/** The monthly parts of a course: those whose day has come are collected. */
function instalmentsOf({ id, name, price, first, instalments }: Course) {
  // The first part falls on the course's first day and each later one a month after. Course 7 with
  // a price of 90 in 3 instalments gives ids 70, 71 and 72 of 30 each.
  return Array.from({ length: instalments }, (_, index) => {
    // Copied because setMonth changes the date in place and would otherwise move the start of the
    // course itself.
    const date = new Date(first);
    date.setMonth(date.getMonth() + index);
    return { id: id * 10 + index, scheduled_date: stamp(date), amount: cents(price / instalments), type: '', concept: name };
  });
}

export const routes: Route[] = [
  signedIn('POST', 'users/getUserReceipts.php', (call) => ({
    receipts: receiptsOf(call.world, call.sender.id).map(({ id, at: moment, amount, concept, operation }) => ({
      id_receipt: id,
      date_time: stamp(moment),
      amount,
      operation_type: operation,
      detail_view_link: linkToReceipt(call, call.sender, id),
      concept,
    })),
  })),

  // The list has the same name as that of the scheduled payments.
  signedIn('POST', 'users/getUserPendingPaymentsBeingProcessing.php', ({ world, sender }) => ({
    scheduled_payments: allDebts(world)
      .filter(({ debt, ownerId }) => ownerId === sender.id && debt.collection === 'debit')
      .map(({ debt, concept }, index) => ({ id: index + 1, date: stamp(debt.bookedAt), amount: rest(debt), concept })),
  })),

  signedIn('POST', 'users/getUserScheduledPayments.php', (call) => {
    const { world, sender } = call;
    // Anything but "future" gets the payments that are already pending and still open; the fees
    // and instalments to come are worked out only below.
    if (call.text('payments_to_filter') !== 'future') {
      return {
        scheduled_payments: world.pendingPayments
          .filter((pending) => pending.memberId === sender.id && isOpen(pending))
          .map(({ id, since, amount, concept, operation }) => ({
            id,
            scheduled_date: stamp(since),
            amount,
            type: operation,
            concept,
          })),
      };
    }
    // The month served to find the fee day and is dropped here, so that fees and instalments have
    // the same fields.
    const fees = world.heldMemberships
      .filter(({ memberId }) => memberId === sender.id)
      .flatMap((held) => comingFees(held))
      .map(({ month, ...fee }) => ({ ...fee, scheduled_date: stamp(feeDay(month)), type: 'MEMBERSHIP_FEE' }));
    // Takes the courses where the member's place is collected by instalments, and keeps the parts
    // dated after the end of today. Stamps are compared as text, which works because their text
    // order is their order in time.
    const instalments = world.courses
      .filter((course) => placeInCourse(course, sender.id)?.debt.collection === 'instalments')
      .flatMap(instalmentsOf)
      .filter(({ scheduled_date }) => scheduled_date > stamp(at(0, '23:59')));
    // Merged before sorting, so fees and instalments come mixed, the earliest first.
    return {
      scheduled_payments: [...fees, ...instalments].sort((one, other) => one.scheduled_date.localeCompare(other.scheduled_date)),
    };
  }),

  page('GET', 'receipts/view.php', (incoming) => {
    // The link itself says who the member is and which document is meant, so the page needs no
    // signed-in call.
    const { member, about } = readLink(incoming, 'document');
    const language = languageOf(member);
    const { title, nothing } = TEXTS[language];
    // Searches only the receipts of the link's member, so the id of somebody else's receipt ends
    // in the 404 below.
    const receipt = receiptsOf(incoming.world, member.id).find(({ id }) => about === `receipt-${id}`);
    // Comes before the format is looked at: a PDF asked for an unknown receipt is answered with
    // this HTML page too.
    if (!receipt) return html(language, title, `<h1>${nothing}</h1>`, 404);
    const amount = new Intl.NumberFormat(language, { style: 'currency', currency: 'EUR' }).format(receipt.amount);
    const heading = `${title} ${receipt.id}`;
    const note = `${fullName(member)} · ${stamp(receipt.at).slice(0, 16)}`;
    // The PDF gets the plain lines; escaping is for the HTML below, where concept and note carry
    // names that people typed.
    if (incoming.query.get('format') === 'pdf') return pdf([heading, receipt.concept, amount, note]);
    return html(
      language,
      title,
      `<h1>${heading}</h1>
<ul class="card amounts"><li><span>${escape(receipt.concept)}</span><span>${amount}</span></li></ul>
<p class="note">${escape(note)}</p>`,
    );
  }),
];
