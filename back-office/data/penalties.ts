/*
 * Holds the kinds of penalty, the penalties of members and the two questions asked of them:
 * whether one is running now and what is still owed. The answers are independent, so an ended
 * penalty can still have money open, as number 65 does with its 5.
 */
import { at } from '../dates.ts';
import { TALVO } from './centers.ts';
import { cents } from './booking/debts.ts';

/** What a centre penalises. */
export interface PenaltyKind {
  id: number;
  centerId: number;
  name: string;
}

/** A penalty of one member. */
export interface Penalty {
  id: number;
  memberId: number;
  kindId: number;
  start: Date;
  /** Null when the centre ends it itself. */
  end: Date | null;
  accessRestricted: boolean;
  bookingRestricted: boolean;
  /** Only as long as the penalty lasts. */
  bookingRestrictedMeanwhile: boolean;
  deletesBookings: boolean;
  fee: number;
  paid: number;
}

/**
 * Number 63 has a fee of 30 with 10 paid, which leaves 20.
 */
export const dueOf = ({ fee, paid }: Penalty): number => cents(fee - paid);

/**
 * Both ends count, and without an end only the start decides. Number 63, begun 17 days ago with a
 * null end, is active; number 66, which starts in 3 days, is not yet.
 */
export function isActive({ start, end }: Penalty): boolean {
  const now = new Date();
  return start <= now && (!end || end >= now);
}

export function createPenaltyKinds(): PenaltyKind[] {
  return [
    { id: 1, centerId: TALVO, name: 'Tres clases sin avisar' },
    { id: 2, centerId: TALVO, name: 'Material sin recoger' },
    { id: 3, centerId: TALVO, name: 'Entrar con la tarjeta de otra persona o prestar la propia' },
  ];
}

export function createPenalties(): Penalty[] {
  // The end day is set to 23:59, so a penalty that ends on day 0, like number 64, still runs
  // today.
  const penalty = (id: number, memberId: number, kindId: number, start: number, end: number | null, given: Partial<Penalty>) => ({
    id,
    memberId,
    kindId,
    start: at(start),
    end: end === null ? null : at(end, '23:59'),
    accessRestricted: false,
    bookingRestricted: false,
    bookingRestrictedMeanwhile: false,
    deletesBookings: false,
    fee: 0,
    paid: 0,
    ...given,
  });
  return [
    penalty(61, 1210, 1, -2, 5, { bookingRestricted: true }),
    penalty(62, 1230, 1, -4, 5, { bookingRestricted: true, deletesBookings: true, fee: 12.4 }),
    penalty(63, 1230, 3, -17, null, { accessRestricted: true, bookingRestrictedMeanwhile: true, fee: 30, paid: 10 }),
    penalty(64, 1230, 2, -9, 0, { accessRestricted: true, fee: 5, paid: 5 }),
    penalty(65, 1230, 2, -60, -50, { fee: 5 }),
    penalty(66, 1230, 1, 3, 10, { bookingRestricted: true }),
  ];
}
