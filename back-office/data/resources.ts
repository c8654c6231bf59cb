/*
 * Supplies the courts and lanes that can be booked, their categories and the bookings made of
 * them. A booking leads to its resource, and the resource to its category, where the limits on the
 * number of users stand. Money hangs on each player rather than on the booking. Dates count from
 * the current day at each call.
 */
import { at } from '../dates.ts';
import { TALVO } from './centers.ts';
import { debt, paidDebt, type Debt } from './debts.ts';

export interface ResourceCategory {
  id: number;
  centerId: number;
  name: string;
  image: string;
  notes: string;
  minUsers: number;
  maxUsers: number;
}

export interface Resource {
  id: number;
  categoryId: number;
  venueId: number;
  name: string;
  image: string;
  /**
   * Set for each resource, not for its category: Calle 3 is in the list although it can't be
   * booked online.
   */
  bookableOnline: boolean;
}

/**
 * Being brought along doesn't move the debt: in booking 500 member 1202 is hosted by 1201, yet
 * each has a debt of 5 of their own.
 */
export interface Player {
  memberId: number;
  /** The member who brought this one along, or the player's own id. */
  hostedBy: number;
  debt: Debt;
}

export interface ResourceBooking {
  id: number;
  resourceId: number;
  start: Date;
  end: Date;
  players: Player[];
  /**
   * A cancelled booking stays in the list with this set, as 497 does, so code that looks for taken
   * times has to check it.
   */
  cancelledAt: Date | null;
}

export function createResourceCategories(): ResourceCategory[] {
  return [
    {
      id: 31,
      centerId: TALVO,
      name: 'Pádel',
      image: 'padel',
      notes: 'Trae tu pala o alquílala en recepción.',
      minUsers: 2,
      maxUsers: 4,
    },
    { id: 32, centerId: TALVO, name: 'Tenis', image: 'tennis', notes: '', minUsers: 1, maxUsers: 4 },
    {
      id: 33,
      centerId: TALVO,
      name: 'Calles de piscina',
      image: 'swimming',
      notes: 'El gorro es obligatorio.',
      minUsers: 1,
      maxUsers: 2,
    },
  ];
}

export function createResources(): Resource[] {
  return [
    { id: 41, categoryId: 31, venueId: 1, name: 'Pádel 1', image: 'padel', bookableOnline: true },
    { id: 42, categoryId: 31, venueId: 1, name: 'Pádel 2', image: 'padel', bookableOnline: true },
    { id: 43, categoryId: 32, venueId: 2, name: 'Tenis de tierra', image: 'tennis', bookableOnline: true },
    { id: 44, categoryId: 33, venueId: 1, name: 'Calle 3', image: 'swimming', bookableOnline: false },
  ];
}

/** Kinds of booking number themselves apart: there is a session 500 too. */
export function createResourceBookings(): ResourceBooking[] {
  const player = (memberId: number, hostedBy: number, owed: Debt): Player => ({ memberId, hostedBy, debt: owed });
  return [
    {
      id: 500,
      resourceId: 41,
      start: at(1, '20:00'),
      end: at(1, '21:30'),
      players: [player(1201, 1201, debt(5)), player(1202, 1201, debt(5)), player(1203, 1203, paidDebt(5))],
      cancelledAt: null,
    },
    {
      id: 498,
      resourceId: 43,
      start: at(-12, '11:00'),
      end: at(-12, '12:00'),
      players: [player(1201, 1201, paidDebt(8))],
      cancelledAt: null,
    },
    {
      id: 497,
      resourceId: 42,
      start: at(-20, '20:00'),
      end: at(-20, '21:30'),
      players: [player(1201, 1201, debt(0))],
      cancelledAt: at(-22, '09:00'),
    },
  ];
}
