import { stamp } from '../../dates.ts';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const MINUTES_TO_PAY = 20;

/** Money that came in, or went back when it is below zero. */
export interface Payment {
  id: number;
  at: number;
  amount: number;
  /** Whoever paid for somebody else; null when the one who owed it did. */
  paidBy: number | null;
}

export interface DebtTerms {
  deposit: number;
  bookedAt: number;
  /** The place is lost when it isn't paid by then; null when it may be paid at the centre. */
  payBy: number | null;
  /** The name of the voucher that paid. */
  voucher: string | null;
  /** The centre collects the money itself: a bank debit under way, or instalments. */
  collection: 'debit' | 'instalments' | null;
  /** Booked anew a minute after its time ran out, so that the demo always has a time to pay that runs down. */
  renews: boolean;
}

let lastPayment = 4000;

export const cents = (amount: number): number => Math.round(amount * 100) / 100;

/** What one member has to pay for one booking. Its moments are milliseconds of the real clock. */
export class Debt implements DebtTerms {
  price: number;
  deposit = 0;
  bookedAt = Date.now();
  payBy: number | null = null;
  voucher: string | null = null;
  collection: DebtTerms['collection'] = null;
  renews = false;
  readonly payments: Payment[] = [];

  constructor(price: number, terms: Partial<DebtTerms> = {}) {
    this.price = price;
    Object.assign(this, terms);
  }

  get paid(): number {
    return cents(this.payments.reduce((sum, { amount }) => sum + amount, 0));
  }

  pay(amount: number, paidBy: number | null = null): void {
    this.payments.push({ id: ++lastPayment, at: Date.now(), amount: cents(amount), paidBy });
  }

  /** Sends back what was paid. Gives each amount with whom it belongs to. */
  refund(): Payment[] {
    if (this.paid === 0) return [];
    const received = [...this.payments];
    for (const { amount, paidBy } of received) this.pay(-amount, paidBy);
    return received;
  }
}

export function debt(price: number, { paid = 0, ...terms }: Partial<DebtTerms & { paid: number }> = {}): Debt {
  const owed = new Debt(price, terms);
  if (paid) owed.pay(paid);
  return owed;
}

export const paidDebt = (price: number, terms: Partial<DebtTerms> = {}): Debt => debt(price, { ...terms, paid: price });

export function debtToPaySoon(price: number, terms: Partial<DebtTerms> = {}): Debt {
  return debt(price, { ...terms, payBy: Date.now() + MINUTES_TO_PAY * MINUTE });
}

/** For the demo's past: what was over by now was booked the day before, and paid then. */
export function backdate(debts: readonly Debt[], start: Date): void {
  if (start.getTime() > Date.now()) return;
  for (const owed of debts) {
    owed.bookedAt = start.getTime() - DAY;
    for (const payment of owed.payments) payment.at = owed.bookedAt;
  }
}

export const rest = ({ price, paid, voucher }: Debt): number => (voucher === null ? Math.max(0, cents(price - paid)) : 0);

/** What the member can pay now. Money that the centre collects itself must not be paid twice. */
export const due = (owed: Debt): number => (owed.collection === null ? rest(owed) : 0);

/** Only as long as nothing is paid can the time run out. */
const runsOut = (owed: Debt): boolean => owed.payBy !== null && owed.paid === 0 && due(owed) > 0;

/** Whether the place is still the member's. */
export function isHeld(owed: Debt): boolean {
  if (!runsOut(owed) || owed.payBy! > Date.now()) return true;
  if (!owed.renews || owed.payBy! + MINUTE > Date.now()) return false;
  owed.bookedAt = Date.now();
  owed.payBy = Date.now() + MINUTES_TO_PAY * MINUTE;
  return true;
}

/** The payment state as the app's records number it. */
export function paidStatus(owed: Debt): number {
  if (owed.price === 0) return 0;
  if (rest(owed) === 0) return 1;
  if (owed.collection !== null) return owed.collection === 'debit' ? 6 : 7;
  if (owed.paid > 0) return owed.paid === owed.deposit ? 4 : 5;
  return owed.payBy === null ? 2 : 3;
}

/** The members of a reply that tell how a booking is paid. */
export function debtReply(owed: Debt) {
  const isRunning = runsOut(owed);
  return {
    price: owed.price,
    total_due_to_pay: owed.collection === 'instalments' ? rest(owed) : due(owed),
    total_paid: owed.paid,
    deposit: owed.deposit || null,
    paid: paidStatus(owed),
    voucher_name: owed.voucher,
    time_to_dead: isRunning ? Math.max(0, Math.ceil((owed.payBy! - Date.now()) / 1000)) : 0,
    dead_timestamp: isRunning ? stamp(owed.payBy!) : null,
    booked_at_timestamp: stamp(owed.bookedAt),
  };
}
