/*
 * Supplies one pack category and one booked pack, built anew on each call with dates counted from
 * the current day.
 */
import { at } from '../dates.ts';
import { TALVO } from './centers.ts';
import { debt, type Debt } from './debts.ts';

export interface PackCategory {
  id: number;
  centerId: number;
  name: string;
}

/**
 * The parts carry their own names and times beside the ids, so showing a booking needs no lookup
 * in other lists.
 */
export interface PackBooking {
  id: number;
  packId: number;
  memberId: number;
  name: string;
  start: Date;
  end: Date;
  users: number;
  /**
   * One debt for the whole booking, not one per user: the sample has 96 for 8 users, with 24 paid.
   */
  debt: Debt;
  activities: { sessionId: number; name: string; start: Date; end: Date }[];
  resources: { bookingId: number; name: string; start: Date; end: Date }[];
  items: { id: number; name: string; price: number; quantity: number }[];
  cancelledAt: Date | null;
}

export function createPackCategories(): PackCategory[] {
  return [{ id: 51, centerId: TALVO, name: 'Celebraciones' }];
}

export function createPackBookings(): PackBooking[] {
  return [
    {
      id: 500,
      packId: 52,
      memberId: 1201,
      name: 'Cumpleaños con pádel',
      start: at(8, '17:00'),
      end: at(8, '20:00'),
      users: 8,
      debt: debt(96, { paid: 24, deposit: 24 }),
      activities: [],
      resources: [{ bookingId: 510, name: 'Pádel 2', start: at(8, '17:00'), end: at(8, '18:30') }],
      items: [{ id: 84, name: 'Merienda', price: 6, quantity: 8 }],
      cancelledAt: null,
    },
  ];
}
