import { PaidStatus } from './paid-status';
import { PaymentOption } from './payment-option';

/** A deposit can be paid while nothing has been paid yet and it doesn't exceed what is due. */
export function canPayDeposit(booking: { paidStatus: PaidStatus; deposit: number; totalDueToPay: number }): boolean {
  const { paidStatus, deposit, totalDueToPay } = booking;
  return ![PaidStatus.PARTIALLY_PAID, PaidStatus.DEPOSIT].includes(paidStatus) && deposit !== 0 && totalDueToPay >= deposit;
}

/** What can be paid now: the deposit first where it can be, then all that is due. */
export function depositOrFull(booking: { deposit: number; totalDueToPay: number; canPayDeposit(): boolean }) {
  const full = { mode: PaymentOption.FULL, price: booking.totalDueToPay };
  return booking.canPayDeposit() ? [{ mode: PaymentOption.DEPOSIT, price: booking.deposit }, full] : [full];
}
