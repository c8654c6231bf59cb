import { at } from '../dates.ts';

/** What a payment was for, as the app's records name it; the empty text is anything else. */
export type Operation = 'SALE' | 'REFUND' | 'MEMBERSHIP_FEE' | 'MEMBERSHIP_JOINING_FEE' | 'MEMBERSHIP_UNIQUE_PAYMENT' | '';

/** A fee or another amount that should have been paid by now. */
export interface PendingPayment {
  id: number;
  memberId: number;
  concept: string;
  operation: Operation;
  /** What is open of it. */
  amount: number;
  since: Date;
  paidAt: Date | null;
  /** The member's membership that it belongs to. */
  heldId: number | null;
}

/** Money that came in for anything but a booking: those keep their own payments. */
export interface Receipt {
  id: number;
  memberId: number;
  at: Date;
  amount: number;
  concept: string;
  operation: Operation;
  heldId: number | null;
}

/** So long after its day the centre asks for a payment before anything else. */
const DAYS_OF_GRACE = 7;
const DAYS_BETWEEN_FEES = 30;

/** The day of a membership's monthly fee, by months from the current one. */
export const feeDay = (month: number, time?: string): Date => at(month * DAYS_BETWEEN_FEES - 3, time);

export const isOpen = ({ paidAt }: PendingPayment): boolean => paidAt === null;

export const isOverdue = (pending: PendingPayment): boolean => isOpen(pending) && pending.since < at(-DAYS_OF_GRACE);

export function createPendingPayments(): PendingPayment[] {
  const pending = (id: number, memberId: number, concept: string, amount: number, given: Partial<PendingPayment>) => ({
    id,
    memberId,
    concept,
    operation: 'MEMBERSHIP_FEE' as const,
    amount,
    since: feeDay(0),
    paidAt: null,
    heldId: null,
    ...given,
  });
  return [
    pending(401, 1211, 'Cuota completa del mes pasado', 42, { since: feeDay(-1), heldId: 304 }),
    pending(402, 1211, 'Alquiler de taquilla', 6.5, { operation: '', since: at(-12) }),
    pending(403, 1211, 'Resto de la cuota de este mes', 21, { heldId: 304 }),
    pending(404, 1201, 'Cuota completa', 21, { heldId: 301 }),
    pending(405, 1230, 'Cuota completa', 42, { heldId: 305 }),
    pending(406, 1230, 'Alquiler de una taquilla grande en el vestuario de la planta baja', 6.5, {
      operation: '',
      since: at(-1),
    }),
  ];
}

export function createReceipts(): Receipt[] {
  const receipt = (id: number, memberId: number, date: Date, amount: number, concept: string, given: Partial<Receipt> = {}) => ({
    id,
    memberId,
    at: date,
    amount,
    concept,
    operation: 'SALE' as const,
    heldId: null,
    ...given,
  });
  const fee = (id: number, memberId: number, heldId: number, month: number, amount = 42): Receipt =>
    receipt(id, memberId, feeDay(month, '09:10'), amount, 'Cuota completa', { operation: 'MEMBERSHIP_FEE', heldId });
  return [
    receipt(6001, 1201, at(-1, '18:42'), 14.5, 'Camiseta Talvo'),
    fee(6002, 1201, 301, 0, 21),
    receipt(6003, 1201, at(-20, '20:41'), 55, 'Bono de 10 clases'),
    ...[-1, -2, -3, -4].map((month) => fee(6004 - month, 1201, 301, month)),
    receipt(6009, 1201, feeDay(-4, '09:05'), 15, 'Matrícula de la cuota completa', {
      operation: 'MEMBERSHIP_JOINING_FEE',
      heldId: 301,
    }),
    ...[-2, -3].map((month) => fee(6010 - month, 1211, 304, month)),
    ...[-1, -2].map((month) => fee(6020 - month, 1230, 305, month)),
  ];
}
