import { addOrder } from '../answers/orders.ts';
import type { Member } from '../data/members.ts';
import type { Purchasable, Purchase } from '../data/shop.ts';
import { find, type World } from '../world.ts';
import type { Charge } from './charges.ts';

/** What the cart holds, by the name under which the app sends it. */
const KINDS: Record<string, Purchase['kind']> = { credit: 'credit', pos_items: 'item', tickets: 'ticket', vouchers: 'voucher' };

/** "name[row][id]" */
const LINE = /^(\w+)\[(\d+)\]\[id\]$/;

export const isSold = (name: string): boolean => name in KINDS;

interface CartLine {
  kind: Purchase['kind'];
  id: number;
  quantity: number;
}

/** The cart: "pos_items[0][id]" with "pos_items[0][quantity]", and so on. A product that comes twice is one line. */
function readCart(params: URLSearchParams): CartLine[] {
  const lines = new Map<string, CartLine>();
  for (const [key, value] of new Map(params)) {
    const [, name = '', row] = LINE.exec(key) ?? [];
    const quantity = Number(params.get(`${name}[${row}][quantity]`));
    if (!isSold(name) || !Number.isInteger(quantity) || quantity < 1) continue;
    const line = { kind: KINDS[name]!, id: Number(value), quantity };
    const sameBefore = lines.get(`${name}/${value}`)?.quantity ?? 0;
    lines.set(`${name}/${value}`, { ...line, quantity: quantity + sameBefore });
  }
  return [...lines.values()];
}

/** How many more of it this member may buy; null without a limit. */
export function leftToBuy(world: World, member: Member, { id, kind, maxPerMember }: Purchasable): number | null {
  if (maxPerMember === null) return null;
  const bought = world.purchases.filter((one) => one.memberId === member.id && one.kind === kind && one.itemId === id);
  return Math.max(0, maxPerMember - bought.reduce((sum, { quantity }) => sum + quantity, 0));
}

/** Online, and to members with one of the memberships that it asks for. */
export function isSoldTo(world: World, member: Member, { centerId, isSoldOnline, requiredMemberships }: Purchasable): boolean {
  const held = world.heldMemberships.filter(({ memberId }) => memberId === member.id);
  const isAllowed = !requiredMemberships.length || held.some(({ membershipId }) => requiredMemberships.includes(membershipId));
  return centerId === member.centerId && isSoldOnline && isAllowed;
}

interface SoldLine {
  name: string;
  /** Of one. */
  price: number;
  quantity: number;
  isThing: boolean;
  isCredit: boolean;
  settle: () => void;
}

/** Null when it cannot be sold as asked. */
function sell(world: World, member: Member, { kind, id, quantity }: CartLine): SoldLine | null {
  const buy = (usesLeft: number): void => {
    world.purchases.push({ memberId: member.id, kind, itemId: id, quantity, usesLeft, boughtAt: new Date() });
  };
  if (kind === 'item') {
    const item = find(world.shopItems, id);
    if (item?.centerId !== member.centerId || (item.stock !== null && item.stock < quantity)) return null;
    const settle = (): void => {
      if (item.stock !== null) item.stock -= quantity;
      buy(0);
    };
    return { name: item.name, price: item.price, quantity, isThing: true, isCredit: false, settle };
  }
  const offer = find(world.purchasables, id);
  if (offer?.kind !== kind || !isSoldTo(world, member, offer)) return null;
  if (quantity > (leftToBuy(world, member, offer) ?? quantity)) return null;
  const settle = (): void => {
    if (kind === 'credit') member.credit += offer.worth * quantity;
    else buy((offer.worth || 1) * quantity);
  };
  return {
    name: offer.name || `${offer.worth} €`,
    price: offer.price,
    quantity,
    isThing: false,
    isCredit: kind === 'credit',
    settle,
  };
}

/** The lines of a cart to pay, or none when one of them cannot be sold. Together they become one order. */
export function saleCharges(world: World, member: Member, params: URLSearchParams): Charge[] {
  const lines = readCart(params).map((line) => sell(world, member, line));
  if (!lines.every((line) => line !== null)) return [];
  return lines.map(({ name, price, quantity, isCredit, settle }, index) => ({
    name: (quantity > 1 ? `${quantity} × ` : '') + name,
    amount: price * quantity,
    isCredit,
    settle: () => {
      settle();
      if (index === 0) addOrder(world, member.id, lines);
    },
  }));
}
