/*
 * Sells tickets to people without an account. A sale gets its codes at once and hands out two
 * signed tokens, one that opens the payment page and one that opens the tickets. Paying turns
 * isPaid on, and until then the ticket route answers with an empty list. No sign-in is involved,
 * so the token is what ties a request to its sale.
 */
import { randomBytes } from 'node:crypto';
import { open, type Call, type Route } from '../api.ts';
import type { GuestOffer, GuestSale } from '../data/guest-tickets.ts';
import { stamp } from '../dates.ts';
import { refuse } from '../reply.ts';
import { page } from '../pages/page.ts';
import { payOnce, show } from '../pages/payment.ts';
import { createToken, readToken } from '../tokens.ts';
import { find, type World } from '../world.ts';
import { endOf } from './booking/vouchers.ts';

const FIRST_TICKET = 810;
/**
 * In seconds.
 */
const YEAR = 365 * 86_400;
const NOT_FOUND = 4;
const WRONG_FIELDS = 13;

/**
 * Four random bytes give eight hex digits, with a dash put after the fourth: 9f3a01bc becomes
 * 9F3A-01BC.
 */
const newCode = (): string => randomBytes(4).toString('hex').toUpperCase().replace(/^.{4}/, '$&-');

/** Opens the tickets of one sale, or its payment. */
const signatureFor = ({ id }: GuestSale, use: 'tickets' | 'payment'): string => createToken('link', id, YEAR, `guest-${use}`);

/**
 * The purpose must match, so a payment link can't open the tickets nor the other way round. An
 * unreadable token and a sale that isn't found both give undefined.
 */
function readSignature(world: World, signature: string, use: 'tickets' | 'payment'): GuestSale | undefined {
  const claims = readToken(signature, 'link');
  return claims?.to === `guest-${use}` ? find(world.guestSales, claims.sub) : undefined;
}

const isSold = ({ soldUntil }: GuestOffer): boolean => soldUntil === null || soldUntil > new Date();

/**
 * An offer of another centre gets the same answer as one that doesn't exist.
 */
function offerOf(call: Call, name: string): GuestOffer {
  const offer = find(call.world.guestOffers, call.number(name));
  return offer?.centerId === call.center().id ? offer : refuse(NOT_FOUND);
}

function sell(call: Call) {
  const { world } = call;
  const offer = offerOf(call, 'id_ticket');
  const quantity = call.number('quantity');
  const isKnown = ['first_name', 'last_name', 'email'].every((name) => call.text(name).trim());
  // Number.isInteger turns away 2.5 and NaN. An offer without a maximum of its own allows up to
  // 100 in one sale.
  const isAllowed = Number.isInteger(quantity) && quantity >= 1 && quantity <= (offer.maxPerSale ?? 100);
  if (!isSold(offer) || !isKnown || !isAllowed) refuse(WRONG_FIELDS);
  // A free offer counts as paid from the start, so its buyer gets an empty payment address and
  // sees the tickets straight away.
  const sale: GuestSale = {
    id: world.guestSales.length + 501,
    offerId: offer.id,
    isPaid: offer.price === 0,
    at: new Date(),
    codes: Array.from({ length: quantity }, newCode),
  };
  world.guestSales.push(sale);
  return {
    id_guest: sale.id,
    payment_guest_url: sale.isPaid ? '' : call.url(`payments/guestTickets.php?link=${signatureFor(sale, 'payment')}`),
    ticket_details_signature: signatureFor(sale, 'tickets'),
  };
}

export const routes: Route[] = [
  open('GET', 'tickets/guests/{idTicket}', (call) => {
    const offer = offerOf(call, 'idTicket');
    return {
      name: offer.name,
      price: offer.price,
      valid_since: null,
      valid_until: offer.validUntil && stamp(offer.validUntil),
      valid_for: offer.validFor,
      duration: offer.hours,
      max_user_purchase: offer.maxPerSale,
      available_since: offer.soldSince && stamp(offer.soldSince),
      available_until: offer.soldUntil && stamp(offer.soldUntil),
    };
  }),

  open('POST', 'tickets/guests/ticket', sell),

  open('GET', 'tickets/guest/{idGuest}', (call) => {
    const sale = readSignature(call.world, call.text('signature'), 'tickets');
    // The sale comes from the signature, and the id in the path has to agree with it. A signature
    // that leads to no sale fails here as well, because undefined equals no number; the lines
    // below rely on that.
    if (sale?.id !== call.number('idGuest')) refuse(NOT_FOUND);
    const offer = find(call.world.guestOffers, sale.offerId)!;
    const until = endOf(sale.at, offer);
    // Ticket ids are worked out, not stored: the second ticket of sale 501 is 810 + 5010 + 1 =
    // 5821. The order of codes must therefore stay as it was sold.
    const tickets = sale.codes.map((code, index) => ({
      id_ticket_guest: FIRST_TICKET + sale.id * 10 + index,
      name: offer.name,
      code,
      valid_from: stamp(sale.at),
      valid_until: until && stamp(until),
      valid_during: offer.hours,
      extra_information: offer.notes,
    }));
    return { tickets_guest: sale.isPaid ? tickets : [] };
  }),

  page('GET', 'payments/guestTickets.php', ({ world, query }) => show(undefined, chargesOf(world, query))),

  page('POST', 'payments/guestTickets.php', (incoming) =>
    payOnce(incoming, () => {
      // Worked out inside the callback, so it sees the sale as it is when the payment runs. Once
      // settled, the list is empty and the result is false.
      const charges = chargesOf(incoming.world, incoming.query);
      for (const { settle } of charges) settle();
      return charges.length > 0;
    }),
  ),
];

/**
 * An unusable link and a paid sale both give no charges. Otherwise there is a single line for the
 * whole sale: three tickets at 12 make one charge of 36.
 */
function chargesOf(world: World, query: URLSearchParams) {
  const sale = readSignature(world, query.get('link') ?? '', 'payment');
  if (!sale || sale.isPaid) return [];
  const { name, price } = find(world.guestOffers, sale.offerId)!;
  const { length } = sale.codes;
  return [{ name: `${length} × ${name}`, amount: price * length, settle: () => void (sale.isPaid = true) }];
}
