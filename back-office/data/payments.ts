import { at } from '../dates.ts';

/** A fee or another amount that should have been paid by now. */
export interface PendingPayment {
  id: number;
  memberId: number;
  concept: string;
  amount: number;
  since: Date;
  paidAt: Date | null;
  /** The membership fee that it belongs to, counted in months from the current one; null for anything else. */
  feeMonth: number | null;
}

export function createPendingPayments(): PendingPayment[] {
  const pending = (id: number, concept: string, amount: number, day: number, feeMonth: number | null = null): PendingPayment => ({
    id,
    memberId: 1211,
    concept,
    amount,
    since: at(day),
    paidAt: null,
    feeMonth,
  });
  return [
    pending(401, 'Cuota completa del mes pasado', 42, -33, -1),
    pending(402, 'Alquiler de taquilla', 6.5, -12),
    pending(403, 'Resto de la cuota de este mes', 21, -3, 0),
  ];
}
