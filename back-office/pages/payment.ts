import type { Incoming, Route } from '../api.ts';
import type { Member } from '../data/members.ts';
import { json, type Outgoing } from '../reply.ts';
import { find } from '../world.ts';
import { chargesOf, pendingCharges, take, type Charge } from './charges.ts';
import { escape, html, languageOf, page, type Language } from './page.ts';

const TEXTS: Record<Language, Record<string, string>> = {
  es: {
    title: 'Pago',
    total: 'Total',
    pay: 'Pagar',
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
find('refuse').onclick = () => { find('error').hidden = false; };
find('pay').onclick = async () => {
  find('pay').disabled = find('refuse').disabled = true;
  const reply = await fetch(location.href, { method: 'POST' }).then((response) => response.json()).catch(() => null);
  find('pay').disabled = find('refuse').disabled = false;
  find('error').hidden = Boolean(reply);
  if (!reply) return;
  if (!reply.paid) return location.reload();
  find('open').hidden = true;
  find('done').hidden = false;
  find('done').focus();
  if (app && parent !== window) parent.postMessage({ message: 'paymentSuccess', id: reply.id }, app);
};
find('pay').disabled = find('refuse').disabled = false;`;

export function show(member: Member | undefined, charges: Charge[]): Outgoing {
  const language = languageOf(member);
  const texts = TEXTS[language];
  const money = (amount: number): string =>
    new Intl.NumberFormat(language, { style: 'currency', currency: 'EUR' }).format(amount);
  if (charges.length === 0) return html(language, texts['title'], `<h1>${texts['nothing']}</h1><p>${texts['nothingMore']}</p>`);
  const total = money(charges.reduce((sum, { amount }) => sum + amount, 0));
  const rows = charges.map(({ name, amount }) => `<li><span>${escape(name)}</span><span>${money(amount)}</span></li>`).join('');
  return html(
    language,
    texts['title'],
    `<section id="open">
<h1>${texts['title']}</h1>
<ul class="card amounts">${rows}<li class="total"><span>${texts['total']}</span><span>${total}</span></li></ul>
<p id="error" role="alert" hidden>${texts['refused']}</p>
<button id="pay" disabled>${texts['pay']} ${total}</button>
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
      return show(member, charges);
    }),
    page('POST', address, (incoming) => {
      const { member, charges } = read(incoming);
      if (!member || charges.length === 0) return json({ paid: false });
      for (const charge of charges) take(incoming.world, member.id, charge);
      return json({ paid: true, id: ++incoming.world.lastPayment });
    }),
  ];
}

export const routes: Route[] = [
  ...payment('payments/preparePayments.php', ({ world, query }, member) => chargesOf(world, member, query)),
  ...payment('payments/redsys/teskcash/solvePendingPayments.php', ({ world }, member) => pendingCharges(world, member)),
];
