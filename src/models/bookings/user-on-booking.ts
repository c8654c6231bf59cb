import { sumOf } from '../payment/amount';
import type { PaidStatus } from '../payment/paid-status';

/** One player of a resource booking. */
export interface UserOnBooking {
  idUser: number;
  /** The player who brought this one as a guest. */
  hostedBy: number;
  fullName: string;
  avatar: string;
  totalDueToPay: number;
  price: number;
  totalPaid: number;
  paidStatus: PaidStatus;
  /** The member settles this row's debt. */
  willBePaid: boolean;
}

/** The member's own row, or that of a guest whom the member brought. */
export function belongsToMember(user: Pick<UserOnBooking, 'idUser' | 'hostedBy'>, idMember: number): boolean {
  return user.idUser === idMember || user.hostedBy === idMember;
}

/** What the member owes for the rows that they settle. */
export function totalToPay(users: readonly UserOnBooking[]): number {
  return sumOf(users, (user) => (user.willBePaid ? user.totalDueToPay : 0));
}
