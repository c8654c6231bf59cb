import { PaidStatus } from './paid-status';

/** A deposit can be paid while nothing has been paid yet and it doesn't exceed what is due. */
export function canPayDeposit(booking: { paidStatus: PaidStatus; deposit: number; totalDueToPay: number }): boolean {
  const { paidStatus, deposit, totalDueToPay } = booking;
  return ![PaidStatus.PARTIALLY_PAID, PaidStatus.DEPOSIT].includes(paidStatus) && deposit !== 0 && totalDueToPay >= deposit;
}
