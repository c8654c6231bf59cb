import { at } from '../dates.ts';

/** A fee or another amount that should have been paid by now. */
export interface PendingPayment {
  id: number;
  memberId: number;
  concept: string;
  amount: number;
  since: Date;
  paidAt: Date | null;
}

export function createPendingPayments(): PendingPayment[] {
  return [
    { id: 401, memberId: 1211, concept: 'Cuota completa del mes pasado', amount: 42, since: at(-31), paidAt: null },
    { id: 402, memberId: 1211, concept: 'Alquiler de taquilla', amount: 6.5, since: at(-12), paidAt: null },
  ];
}
