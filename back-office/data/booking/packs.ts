/*
 * Supplies the demo data for packs: the categories, the packs on offer in them, and bookings
 * already made of one pack. Categories, packs and bookings are linked by id alone, and a pack's
 * activities and resources refer by id to records kept elsewhere. Bookings repeat names, prices
 * and times as literals instead of reading them from the pack, so a change to a pack has to be
 * carried over to them by hand. Each factory builds fresh arrays and objects on every call.
 */
import { at } from '../../dates.ts';
import { TALVO } from '../centers.ts';
import { debt, paidDebt, type Debt } from './debts.ts';
import { NURIA } from './people.ts';

/** Whether a price is for all or for each, as the app's records number it. */
export const PriceMode = { TOTAL: 0, PER_USER: 1 } as const;

export interface PackCategory {
  id: number;
  centerId: number;
  name: string;
}

/** A session of an activity, a resource or a product that belongs to a pack. */
export interface PackPart {
  id: number;
  price: number;
  priceMode: number;
}

export interface Pack {
  id: number;
  /**
   * Must equal the id of a category from createPackCategories, here 51 or 54.
   */
  categoryId: number;
  name: string;
  image: string;
  description: string;
  minUsers: number;
  maxUsers: number;
  /** Per cent of the price; 0 when all is paid at the centre. */
  deposit: number;
  /**
   * Length of the whole pack, not of one part: 3 for the birthday, whose bookings run from 17:00
   * to 20:00 although the court ends at 18:30.
   */
  hours: number;
  activities: PackPart[];
  resources: PackPart[];
  items: (PackPart & { name: string })[];
}

/** Something that a pack booking holds; the id is that of the session, the resource booking or the product. */
export interface BookedPart {
  id: number;
  name: string;
  start: Date;
  end: Date;
  users: number;
  price: number;
  priceMode: number;
}

export interface PackBooking {
  id: number;
  packId: number;
  memberId: number;
  name: string;
  start: Date;
  end: Date;
  users: number;
  debt: Debt;
  activities: BookedPart[];
  resources: BookedPart[];
  /**
   * The quantity is stored with the item: 8 snacks at 6 come to 48.
   */
  items: { id: number; name: string; price: number; priceMode: number; quantity: number }[];
  cancelledAt: Date | null;
}

export function createPackCategories(): PackCategory[] {
  return [
    { id: 51, centerId: TALVO, name: 'Celebraciones' },
    { id: 54, centerId: TALVO, name: 'Equipos y empresas' },
  ];
}

export function createPacks(): Pack[] {
  return [
    {
      id: 52,
      categoryId: 51,
      name: 'Cumpleaños con pádel',
      image: 'padel',
      description: '<p>Juegos en el agua, una pista y merienda. Nosotros ponemos las palas.</p>',
      minUsers: 4,
      maxUsers: 10,
      deposit: 25,
      hours: 3,
      activities: [{ id: 18, price: 4, priceMode: PriceMode.PER_USER }],
      resources: [
        { id: 41, price: 20, priceMode: PriceMode.TOTAL },
        { id: 42, price: 20, priceMode: PriceMode.TOTAL },
      ],
      items: [
        { id: 84, name: 'Merienda', price: 6, priceMode: PriceMode.PER_USER },
        { id: 85, name: 'Tarta', price: 18, priceMode: PriceMode.TOTAL },
      ],
    },
    {
      id: 55,
      categoryId: 51,
      name: 'Tarde de agua y pedales en familia: piscina pequeña y sala de ciclo',
      image: 'swimming',
      description: '',
      minUsers: 3,
      maxUsers: 12,
      deposit: 0,
      hours: 2,
      activities: [
        { id: 14, price: 0, priceMode: PriceMode.PER_USER },
        { id: 11, price: 0, priceMode: PriceMode.TOTAL },
      ],
      resources: [],
      items: [],
    },
    {
      id: 53,
      categoryId: 54,
      name: 'Mañana en equipo',
      image: 'dumbbell',
      description: '<p>Un circuito juntos y después, tenis.</p>',
      minUsers: 2,
      maxUsers: 6,
      deposit: 0,
      hours: 2,
      activities: [{ id: 13, price: 7, priceMode: PriceMode.PER_USER }],
      resources: [{ id: 43, price: 12, priceMode: PriceMode.TOTAL }],
      items: [],
    },
  ];
}

export function createPackBookings(): PackBooking[] {
  // Every booking owes 68: 8 snacks at 6 make 48, plus 20 for one court. The deposit of 17 is the
  // pack's 25 per cent of that. Fields in given are spread last, so they replace the defaults.
  const birthday = (id: number, memberId: number, day: number, owed: Debt, given: Partial<PackBooking> = {}): PackBooking => {
    const start = at(day, '17:00');
    // 510 identifies the court's booking, while the pack itself refers to the court as 42. The
    // start is the same Date object as the pack booking's, so changing it in place would move
    // both.
    const court = { id: 510, name: 'Pádel 2', start, end: at(day, '18:30'), users: 8, price: 20, priceMode: PriceMode.TOTAL };
    return {
      id,
      packId: 52,
      memberId,
      name: 'Cumpleaños con pádel',
      start,
      end: at(day, '20:00'),
      users: 8,
      debt: owed,
      activities: [],
      resources: [court],
      items: [{ id: 84, name: 'Merienda', price: 6, priceMode: PriceMode.PER_USER, quantity: 8 }],
      cancelledAt: null,
      ...given,
    };
  };
  // One booking for each state: deposit paid, deposit still owed, paid in full, collected by debit
  // without a deposit, and cancelled before its day came.
  return [
    birthday(500, 1201, 8, debt(68, { paid: 17, deposit: 17 })),
    birthday(540, NURIA, 10, debt(68, { deposit: 17 })),
    birthday(541, NURIA, 17, paidDebt(68, { deposit: 17 })),
    birthday(542, NURIA, 24, debt(68, { collection: 'debit' })),
    birthday(543, NURIA, 6, debt(68, { deposit: 17 }), { cancelledAt: at(-1, '10:00') }),
  ];
}
