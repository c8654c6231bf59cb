import { signedIn, type Call, type MemberCall, type Route } from '../../api.ts';
import type { Course } from '../../data/booking/courses.ts';
import { cents, rest, type Debt, type Payment } from '../../data/booking/debts.ts';
import { fullName, type Member } from '../../data/members.ts';
import { at, stamp } from '../../dates.ts';
import { escape, html, languageOf, page, readLink, type Language } from '../../pages/page.ts';
import { find, type World } from '../../world.ts';
import { sessionName } from './classes/names.ts';
import { placeInCourse } from './classes/places.ts';

const TEXTS: Record<Language, { title: string; nothing: string }> = {
  es: { title: 'Recibo', nothing: 'No encontramos este recibo' },
  en: { title: 'Receipt', nothing: "We can't find this receipt" },
};

interface NamedDebt {
  debt: Debt;
  /** Who has to pay it: for a guest, the member who brought them. */
  ownerId: number;
  concept: string;
}

export function allDebts(world: World): NamedDebt[] {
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

const linkTo = (call: Call, member: Member, id: number): string =>
  call.link('receipts/view.php', member, 'document', `receipt-${id}`);

/** The member's own payments for a booking. */
export const transactionsReply = (call: MemberCall, debts: Omit<NamedDebt, 'concept'>[]) =>
  paymentsBy(
    call.sender.id,
    debts.map((owed) => ({ ...owed, concept: '' })),
  ).map(({ id, at: moment, amount }) => ({ id, timestamp: stamp(moment), amount, url: linkTo(call, call.sender, id) }));

/** Gives the money of a cancelled booking back to whoever paid, as credit. */
export function refund(world: World, ownerId: number, debt: Debt): void {
  for (const { amount, paidBy } of debt.refund()) {
    const payer = find(world.members, paidBy ?? ownerId);
    if (payer) payer.credit = cents(payer.credit + amount);
  }
}

/** The monthly parts of a course: those whose day has come are collected. */
function instalmentsOf({ id, name, price, first, instalments }: Course) {
  return Array.from({ length: instalments }, (_, index) => {
    const date = new Date(first);
    date.setMonth(date.getMonth() + index);
    return { id: id * 10 + index, scheduled_date: stamp(date), amount: cents(price / instalments), type: '', concept: name };
  });
}

export const routes: Route[] = [
  signedIn('POST', 'users/getUserReceipts.php', (call) => {
    return {
      receipts: paymentsBy(call.sender.id, allDebts(call.world))
        .sort((one, other) => other.at - one.at)
        .map(({ id, at: moment, amount, concept }) => ({
          id_receipt: id,
          date_time: stamp(moment),
          amount,
          operation_type: amount < 0 ? 'REFUND' : 'SALE',
          detail_view_link: linkTo(call, call.sender, id),
          concept,
        })),
    };
  }),

  // The list has the same name as that of the scheduled payments.
  signedIn('POST', 'users/getUserPendingPaymentsBeingProcessing.php', ({ world, sender }) => ({
    scheduled_payments: allDebts(world)
      .filter(({ debt, ownerId }) => ownerId === sender.id && debt.collection === 'debit')
      .map(({ debt, concept }, index) => ({ id: index + 1, date: stamp(debt.bookedAt), amount: rest(debt), concept })),
  })),

  signedIn('POST', 'users/getUserScheduledPayments.php', (call) => {
    const { world, sender } = call;
    if (call.text('payments_to_filter') !== 'future') {
      return {
        scheduled_payments: world.pendingPayments
          .filter(({ memberId, paidAt }) => memberId === sender.id && paidAt === null)
          .map(({ id, since, amount, concept }) => ({
            id,
            scheduled_date: stamp(since),
            amount,
            type: 'MEMBERSHIP_FEE',
            concept,
          })),
      };
    }
    return {
      scheduled_payments: world.courses
        .filter((course) => placeInCourse(course, sender.id)?.debt.collection === 'instalments')
        .flatMap(instalmentsOf)
        .filter(({ scheduled_date }) => scheduled_date > stamp(at(0, '23:59'))),
    };
  }),

  page('GET', 'receipts/view.php', (incoming) => {
    const { member, about } = readLink(incoming, 'document');
    const language = languageOf(member);
    const { title, nothing } = TEXTS[language];
    const receipt = paymentsBy(member.id, allDebts(incoming.world)).find(({ id }) => about === `receipt-${id}`);
    if (!receipt) return html(language, title, `<h1>${nothing}</h1>`, 404);
    const amount = new Intl.NumberFormat(language, { style: 'currency', currency: 'EUR' }).format(receipt.amount);
    return html(
      language,
      title,
      `<h1>${title} ${receipt.id}</h1>
<ul class="card amounts"><li><span>${escape(receipt.concept)}</span><span>${amount}</span></li></ul>
<p class="note">${escape(fullName(member))} · ${stamp(receipt.at).slice(0, 16)}</p>`,
    );
  }),
];
