import { signedIn, type MemberCall, type Route } from '../api.ts';
import { cents } from '../data/booking/debts.ts';
import { fullName } from '../data/members.ts';
import { Delivery, type Order, type OrderLine } from '../data/orders.ts';
import { stamp } from '../dates.ts';
import { escape, html, languageOf, page, readLink, type Language } from '../pages/page.ts';
import { pdf } from '../pages/pdf.ts';
import { refuseWithStatus } from '../reply.ts';
import { find, type World } from '../world.ts';

const PAGE_SIZE = 15;

/** As the app's records number it. */
const Status = { PICKED_UP: 0, IN_PART: 1, PENDING: 2 } as const;

const RECEIPT: Record<Language, string> = { es: 'Pedido', en: 'Order' };

/** Only what lies ready at the counter waits for the member. */
function statusOf({ lines }: Order): number {
  const states = lines.map(({ delivery }) => delivery);
  if (!states.some((state) => state === Delivery.PENDING || state === Delivery.IN_PART)) return Status.PICKED_UP;
  return states.some((state) => state === Delivery.DONE || state === Delivery.IN_PART) ? Status.IN_PART : Status.PENDING;
}

const totalOf = ({ lines }: Order): number => cents(lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0));

const numberOf = ({ id }: Order): string => String(id);

const lineReply = ({ name, price, quantity, delivery, deliveredAt }: OrderLine) => ({
  name,
  price,
  quantity,
  delivery_status: delivery,
  delivered_date: deliveredAt && stamp(deliveredAt),
});

const orderReply = (call: MemberCall, order: Order) => ({
  id_order: order.id,
  order_number: numberOf(order),
  timestamp: stamp(order.at),
  delivery_status: statusOf(order),
  qr_content: `order:${order.id}`,
  view_receipt_link: call.link('orders/receipt.php', call.sender, 'document', `order-${order.id}`),
  price: totalOf(order),
  order_items: order.lines.map(lineReply),
});

/** The newest first. */
const ordersOf = ({ world, sender }: MemberCall): Order[] =>
  world.orders.filter(({ memberId }) => memberId === sender.id).sort((one, other) => Number(other.at) - Number(one.at));

/** Writes down what a member bought. What is no thing is theirs at once. */
export function addOrder(
  world: World,
  memberId: number,
  lines: (Pick<OrderLine, 'name' | 'price' | 'quantity'> & { isThing: boolean })[],
): void {
  const now = new Date();
  world.orders.push({
    id: Math.max(...world.orders.map(({ id }) => id)) + 1,
    memberId,
    at: now,
    lines: lines.map(({ isThing, ...line }) => ({
      ...line,
      delivery: isThing ? Delivery.PENDING : Delivery.DIGITAL,
      deliveredAt: isThing ? null : now,
    })),
  });
}

export const routes: Route[] = [
  signedIn('GET', 'pos/order/user/{idUser}/notDelivered', (call) => ({
    orders: ordersOf(call)
      .filter((order) => statusOf(order) !== Status.PICKED_UP)
      .map((order) => orderReply(call, order)),
  })),

  // The date is that of the last order which the app shows already.
  signedIn('GET', 'pos/order/user/{idUser}/delivered', (call) => ({
    orders: ordersOf(call)
      .filter((order) => statusOf(order) === Status.PICKED_UP && (!call.has('date') || stamp(order.at) < call.text('date')))
      .slice(0, PAGE_SIZE)
      .map((order) => orderReply(call, order)),
  })),

  signedIn('GET', 'pos/order/number/{orderNumber}', (call) => {
    const order = ordersOf(call).find((own) => numberOf(own) === call.text('orderNumber')) ?? refuseWithStatus(404);
    return { order: orderReply(call, order) };
  }),

  page('GET', 'orders/receipt.php', (incoming) => {
    const { member, about } = readLink(incoming, 'document');
    const order = find(incoming.world.orders, Number(about.replace('order-', '')));
    if (order?.memberId !== member.id) refuseWithStatus(404);
    const language = languageOf(member);
    const money = (amount: number): string =>
      new Intl.NumberFormat(language, { style: 'currency', currency: 'EUR' }).format(amount);
    const title = `${RECEIPT[language]} #${order.id}`;
    const note = `${fullName(member)} · ${stamp(order.at).slice(0, 16)}`;
    const rows = order.lines.map(({ name, price, quantity }) => [`${quantity} x ${name}`, money(price * quantity)]);
    const total = money(totalOf(order));
    if (incoming.query.get('format') === 'pdf') {
      return pdf([title, ...rows.map((row) => row.join(' · ')), total, note]);
    }
    const list = rows.map(([name, amount]) => `<li><span>${escape(name)}</span><span>${amount}</span></li>`).join('');
    return html(
      language,
      title,
      `<h1>${title}</h1>
<ul class="card amounts">${list}<li class="total"><span></span><span>${total}</span></li></ul>
<p class="note">${escape(note)}</p>`,
    );
  }),
];
