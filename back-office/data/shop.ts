/*
 * Supplies what the shop sells and what members bought there. Goods are ShopItem, while
 * memberships, credits, vouchers and tickets are Purchasable, and a Purchase refers to either
 * through kind and itemId together. Two helpers, item and offer, fill in defaults so that the
 * lists state little more than what differs. Dates count from the current day at each call.
 */
import { at } from '../dates.ts';
import { TALVO } from './centers.ts';

export interface ShopCategory {
  id: number;
  centerId: number;
  /**
   * Null at the top level. Category 82 sits under 81, so an item of 82 belongs to 81 only by way
   * of this link.
   */
  parentId: number | null;
  name: string;
  image: string;
}

export interface ShopItem {
  id: number;
  centerId: number;
  /**
   * Null for an item outside any category, like the shirt 843; a list drawn up by category would
   * miss it.
   */
  categoryId: number | null;
  name: string;
  image: string;
  price: number;
  /** Null when there is always enough. */
  stock: number | null;
  description: string;
  highlighted: boolean;
}

export interface Purchasable {
  id: number;
  centerId: number;
  kind: 'membership' | 'credit' | 'voucher' | 'ticket';
  name: string;
  price: number;
  /** What a credit adds, or how many uses a voucher has. */
  worth: number;
  description: string;
  /**
   * No offer below combines this with fixed dates: 865 has 3M here, while 881 has validSince and
   * validUntil instead.
   */
  validFor: string | null;
  validSince: Date | null;
  validUntil: Date | null;
  maxPerMember: number | null;
  /** Uses of a voucher in a day, a week and a month; 0 without a limit. */
  useLimits: [day: number, week: number, month: number];
  /** The buyer must hold one of these. */
  requiredMemberships: number[];
  isSoldOnline: boolean;
}

/** Something that a member bought. */
export interface Purchase {
  memberId: number;
  kind: 'item' | Purchasable['kind'];
  /**
   * An id of a ShopItem when kind is item, of a Purchasable otherwise.
   */
  itemId: number;
  quantity: number;
  /**
   * Kept apart from the worth of the offer: voucher 865 starts with 10 uses and this purchase has
   * 6 left, so 4 are used.
   */
  usesLeft: number;
  boughtAt: Date;
  /** From when on it can be used, if not from the purchase on. */
  startsAt?: Date;
}

export function createShopCategories(): ShopCategory[] {
  return [
    { id: 81, centerId: TALVO, parentId: null, name: 'Material', image: 'racket' },
    { id: 82, centerId: TALVO, parentId: 81, name: 'Pádel', image: 'padel' },
    { id: 83, centerId: TALVO, parentId: null, name: 'Bebidas', image: 'bottle' },
  ];
}

/**
 * A stock of 0 and one of null are opposites: the padlock 846 has run out, the drink 845 never
 * does. A plain test for a falsy stock would mix them up.
 */
export function createShopItems(): ShopItem[] {
  const item = (
    id: number,
    categoryId: number | null,
    name: string,
    image: string,
    price: number,
    given: Partial<ShopItem> = {},
  ) => ({
    id,
    centerId: TALVO,
    categoryId,
    name,
    image,
    price,
    stock: null,
    description: '',
    highlighted: false,
    ...given,
  });
  return [
    item(841, 82, 'Bote de pelotas', 'balls', 5.9, {
      stock: 24,
      highlighted: true,
      description: 'Tres pelotas de presión media.',
    }),
    item(842, 82, 'Pala de iniciación', 'racket', 49, {
      stock: 3,
      highlighted: true,
      description: 'Ligera y con mucho control.',
    }),
    item(843, null, 'Camiseta Talvo', 'shirt', 14.5, {
      stock: 12,
      highlighted: true,
      description: 'Tejido técnico, de la S a la XL.',
    }),
    item(844, 83, 'Botella de acero', 'bottle', 12, { stock: 8, description: 'Medio litro; mantiene el frío doce horas.' }),
    item(845, 83, 'Bebida isotónica', 'bottle', 1.8),
    item(846, 81, 'Candado para taquilla', 'lock', 6, { stock: 0 }),
  ];
}

/**
 * worth falls back to 0, so a new voucher or credit has to state its own.
 */
export const offer = (
  id: number,
  kind: Purchasable['kind'],
  name: string,
  price: number,
  given: Partial<Purchasable> = {},
): Purchasable => ({
  id,
  centerId: TALVO,
  kind,
  name,
  price,
  worth: 0,
  description: '',
  validFor: null,
  validSince: null,
  validUntil: null,
  maxPerMember: null,
  useLimits: [0, 0, 0],
  requiredMemberships: [],
  isSoldOnline: true,
  ...given,
});

/**
 * The credits have an empty name, and their price and worth can differ: 864 costs 45 and adds 50.
 * Offer 881 asks for membership 862 by its id in this same list, so that id can't change alone.
 */
export function createPurchasables(): Purchasable[] {
  return [
    offer(861, 'membership', 'Cuota completa', 42),
    offer(862, 'membership', 'Cuota de mañanas', 29),
    offer(863, 'credit', '', 20, { worth: 20 }),
    offer(864, 'credit', '', 45, { worth: 50 }),
    offer(865, 'voucher', 'Bono de 10 clases', 55, { worth: 10, validFor: '3M', useLimits: [1, 3, 12] }),
    offer(866, 'voucher', 'Bono de pádel', 40, { worth: 8, validFor: '6M' }),
    offer(881, 'voucher', 'Bono de entrenamiento personal por las mañanas', 190, {
      worth: 5,
      validSince: at(3),
      validUntil: at(120, '23:59'),
      maxPerMember: 1,
      requiredMemberships: [862],
    }),
    offer(867, 'ticket', 'Entrada de un día', 9, {
      description: '<p>Piscina, sala y vestuarios, de la apertura al cierre.</p>',
      validUntil: at(90, '23:59'),
      maxPerMember: 4,
    }),
    offer(882, 'ticket', 'Entrada de grupo', 60, {
      description: '<p>Para diez personas. Te la preparamos en recepción.</p>',
      validFor: '1M',
      isSoldOnline: false,
    }),
  ];
}

export function createPurchases(): Purchase[] {
  return [
    { memberId: 1201, kind: 'voucher', itemId: 865, quantity: 1, usesLeft: 6, boughtAt: at(-30, '12:05') },
    { memberId: 1201, kind: 'ticket', itemId: 867, quantity: 1, usesLeft: 1, boughtAt: at(-2, '09:40') },
  ];
}
