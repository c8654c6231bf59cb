import { stamp } from '../dates.ts';

const MINUTES_TO_PAY = 20;
const MINUTE = 60_000;

/** What one member has to pay for one booking. Moments are milliseconds of the real clock. */
export interface Debt {
  price: number;
  paid: number;
  deposit: number;
  bookedAt: number;
  /** The place is lost when it isn't paid by then; null when it may be paid at the centre. */
  payBy: number | null;
  voucher: string | null;
}

export function debt(price: number, given: Partial<Debt> = {}): Debt {
  return { price, paid: 0, deposit: 0, bookedAt: Date.now(), payBy: null, voucher: null, ...given };
}

export const paidDebt = (price: number): Debt => debt(price, { paid: price });

export function debtToPaySoon(price: number, given: Partial<Debt> = {}): Debt {
  return debt(price, { ...given, payBy: Date.now() + MINUTES_TO_PAY * MINUTE });
}

export function due({ price, paid }: Debt): number {
  return Math.max(0, Math.round((price - paid) * 100) / 100);
}

/**
 * Whether the place is still the member's. One that ran out unpaid is booked anew a minute later, so that the demo
 * always has a time to pay that runs down.
 */
export function isHeld(debt: Debt): boolean {
  if (debt.payBy === null || due(debt) === 0 || debt.payBy > Date.now()) return true;
  if (debt.payBy + MINUTE > Date.now()) return false;
  debt.bookedAt = Date.now();
  debt.payBy = Date.now() + MINUTES_TO_PAY * MINUTE;
  return true;
}

/** The payment state as the app's records number it. */
export function paidStatus(debt: Debt): number {
  if (debt.price === 0) return 0;
  if (due(debt) === 0) return 1;
  if (debt.paid > 0) return debt.paid === debt.deposit ? 4 : 5;
  return debt.payBy === null ? 2 : 3;
}

/** The members of a reply that tell how a booking is paid. */
export function debtReply(debt: Debt) {
  const open = due(debt) > 0 && debt.payBy !== null;
  return {
    price: debt.price,
    total_due_to_pay: due(debt),
    total_paid: debt.paid,
    deposit: debt.deposit || null,
    paid: paidStatus(debt),
    voucher_name: debt.voucher,
    time_to_dead: open ? Math.max(0, Math.ceil((debt.payBy! - Date.now()) / 1000)) : 0,
    dead_timestamp: open ? stamp(debt.payBy!) : null,
    booked_at_timestamp: stamp(debt.bookedAt),
  };
}
