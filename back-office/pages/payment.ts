import { randomUUID } from 'node:crypto';
import { spendVoucher, usableVouchers, type Voucher } from '../answers/booking/vouchers.ts';
import type { Incoming, Route } from '../api.ts';
import { cents } from '../data/booking/debts.ts';
import type { Member } from '../data/members.ts';
import { json, type Outgoing } from '../reply.ts';
import { find, type World } from '../world.ts';
import { chargesOf, pendingCharges, take, type Charge } from './charges.ts';
import { escape, html, languageOf, page, type Language } from './page.ts';

const TEXTS: Record<Language, Record<string, string>> = {
  es: {
    title: 'Pago',
    total: 'Total',
    pay: 'Pagar',
    credit: 'Usar mi saldo',
    voucher: 'Usar',
    refuse: 'Rechazar',
    nothing: 'No hay nada que pagar aquí',
    nothingMore: 'Puede que ya esté pagado o que se haya acabado el tiempo.',
    paid: 'Pago hecho',
    paidMore: 'Ya puedes cerrar esta ventana.',
    refused: 'El banco ha rechazado el pago. No te hemos cobrado nada.',
    note: 'Pago de prueba: no se cobra nada de verdad.',
  },
  en: {
    title: 'Payment',
    total: 'Total',
    pay: 'Pay',
    credit: 'Use my credit',
    voucher: 'Use',
    refuse: 'Refuse',
    nothing: 'There is nothing to pay here',
    nothingMore: 'It may be paid already, or the time to pay is over.',
    paid: 'Payment done',
    paidMore: 'You can close this window now.',
    refused: 'The bank refused the payment. You have not been charged.',
    note: 'A test payment: nothing is really charged.',
  },
};

/**
 * Pays with a request of its own, so that the frame adds no step to the app's history, and tells the app. The buttons wait for
 * it.
 */
const SCRIPT = `
const find = (id) => document.getElementById(id);
const app = location.ancestorOrigins?.[0] ?? (document.referrer ? new URL(document.referrer).origin : '');
const buttons = [...document.querySelectorAll('button')];
const enable = (isEnabled) => { for (const button of buttons) button.disabled = !isEnabled; };
find('refuse').onclick = () => { find('error').hidden = false; };
const pay = async ({ currentTarget }) => {
  enable(false);
  const body = new URLSearchParams({ page: find('open').dataset.page, means: currentTarget.value });
  const reply = await fetch(location.href, { method: 'POST', body }).then((response) => response.json()).catch(() => null);
  enable(true);
  find('error').hidden = Boolean(reply);
  if (!reply) return;
  if (!reply.paid) return location.reload();
  find('open').hidden = true;
  find('done').hidden = false;
  find('done').focus();
  if (app && parent !== window) parent.postMessage({ message: 'paymentSuccess', id: reply.id }, app);
};
for (const button of buttons) if (button.id !== 'refuse') button.onclick = pay;
enable(true);`;

/** What the member has that pays all of it, beside a card. */
interface Means {
  id: string;
  name: string;
  pay: () => void;
}

const totalOf = (charges: readonly Charge[]): number => cents(charges.reduce((sum, { amount }) => sum + amount, 0));

function meansOf(world: World, member: Member, charges: readonly Charge[]): Means[] {
  const texts = TEXTS[languageOf(member)];
  const total = totalOf(charges);
  const withCredit = (): void => {
    member.credit = cents(member.credit - total);
    for (const charge of charges) take(world, member.id, charge);
  };
  const uses = charges.flatMap(({ use }) => use ?? []);
  const [first] = uses;
  const slots = uses.reduce((sum, use) => sum + use.slots, 0);
  const isOneBooking = first && uses.length === charges.length && uses.every(({ bookingId }) => bookingId === first.bookingId);
  const withVoucher = (voucher: Voucher) => (): void => {
    spendVoucher(world, voucher, first!.bookingId, slots);
    for (const { debt } of uses) debt.voucher = voucher.offer.name;
  };
  return [
    ...(member.credit >= total && !charges.some(({ isCredit }) => isCredit)
      ? [{ id: 'credit', name: texts['credit']!, pay: withCredit }]
      : []),
    ...(isOneBooking ? usableVouchers(world, member.id, first.kind, slots) : []).map((voucher) => ({
      id: `voucher-${voucher.id}`,
      name: `${texts['voucher']} ${voucher.offer.name}`,
      pay: withVoucher(voucher),
    })),
  ];
}

/** A bank takes a page once, however often it is asked to. `pay` says whether there was anything to pay. */
export function payOnce({ world, body }: Incoming, pay: (means: string) => boolean): Outgoing {
  const params = new URLSearchParams(body);
  const name = params.get('page') ?? '';
  const known = world.paidPages.get(name);
  if (known) return json({ paid: true, id: known });
  if (!pay(params.get('means') ?? '')) return json({ paid: false });
  const id = ++world.lastPayment;
  if (name) world.paidPages.set(name, id);
  return json({ paid: true, id });
}

export function show(member: Member | undefined, charges: Charge[], means: Means[] = []): Outgoing {
  const language = languageOf(member);
  const texts = TEXTS[language];
  const money = (amount: number): string =>
    new Intl.NumberFormat(language, { style: 'currency', currency: 'EUR' }).format(amount);
  if (charges.length === 0) return html(language, texts['title'], `<h1>${texts['nothing']}</h1><p>${texts['nothingMore']}</p>`);
  const total = money(totalOf(charges));
  const rows = charges.map(({ name, amount }) => `<li><span>${escape(name)}</span><span>${money(amount)}</span></li>`).join('');
  return html(
    language,
    texts['title'],
    `<section id="open" data-page="${randomUUID()}">
<h1>${texts['title']}</h1>
<ul class="card amounts">${rows}<li class="total"><span>${texts['total']}</span><span>${total}</span></li></ul>
<p id="error" role="alert" hidden>${texts['refused']}</p>
<button id="pay" disabled>${texts['pay']} ${total}</button>
${means.map(({ id, name }) => `<button class="quiet" value="${id}" disabled>${escape(name)}</button>`).join('\n')}
<button id="refuse" class="quiet" disabled>${texts['refuse']}</button>
<p class="note">${texts['note']}</p>
</section>
<section id="done" class="card done" tabindex="-1" hidden><h1>${texts['paid']}</h1><p>${texts['paidMore']}</p></section>
<script type="module">${SCRIPT}</script>`,
  );
}

function payment(address: string, chargesFor: (incoming: Incoming, member: Member) => Charge[]): Route[] {
  const read = (incoming: Incoming): { member: Member | undefined; charges: Charge[] } => {
    const member = find(incoming.world.members, Number(incoming.query.get('id_user')));
    const isOfCenter = member?.centerId === Number(incoming.query.get('id_application'));
    return { member, charges: member && isOfCenter ? chargesFor(incoming, member) : [] };
  };
  return [
    page('GET', address, (incoming) => {
      const { member, charges } = read(incoming);
      return show(member, charges, member && meansOf(incoming.world, member, charges));
    }),
    page('POST', address, (incoming) => {
      const { member, charges } = read(incoming);
      return payOnce(incoming, (wanted) => {
        if (!member || charges.length === 0) return false;
        const means = meansOf(incoming.world, member, charges).find(({ id }) => id === wanted);
        if (means) means.pay();
        // What can't pay any more takes nothing.
        else if (wanted) return false;
        else for (const charge of charges) take(incoming.world, member.id, charge);
        return true;
      });
    }),
  ];
}

export const routes: Route[] = [
  ...payment('payments/preparePayments.php', ({ world, query }, member) => chargesOf(world, member, query)),
  ...payment('payments/redsys/teskcash/solvePendingPayments.php', ({ world }, member) => pendingCharges(world, member)),
];
