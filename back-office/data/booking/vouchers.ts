import { at } from '../../dates.ts';
import type { Purchase } from '../shop.ts';
import { NURIA } from './people.ts';

/** What vouchers pay, as the app's records name it. */
export type VoucherKind = 'ACTIVITY' | 'BOOKING';

/** The vouchers for courts; all others pay classes. */
const COURT_VOUCHERS = [866];

export const kindOfVoucher = (offerId: number): VoucherKind => (COURT_VOUCHERS.includes(offerId) ? 'BOOKING' : 'ACTIVITY');

export interface VoucherUse {
  purchase: Purchase;
  /** The session or the resource booking that it paid. */
  bookingId: number;
  slots: number;
  at: Date;
  /** The booking was cancelled in time and the use came back. */
  isReturned: boolean;
}

export interface DiscountCode {
  id: number;
  code: string;
  percentage: number;
  until: Date | null;
  usesLeft: number;
  /** Everybody may use it once. */
  usedBy: number[];
}

export function createVouchers(): Purchase[] {
  return [
    { memberId: NURIA, kind: 'voucher', itemId: 865, quantity: 1, usesLeft: 6 },
    { memberId: NURIA, kind: 'voucher', itemId: 866, quantity: 1, usesLeft: 7 },
  ];
}

export function createVoucherUses(purchases: readonly Purchase[]): VoucherUse[] {
  const use = (offerId: number, bookingId: number, day: number, isReturned = false): VoucherUse => {
    const purchase = purchases.find(({ memberId, itemId }) => memberId === NURIA && itemId === offerId)!;
    return { purchase, bookingId, slots: 1, at: at(day, '10:00'), isReturned };
  };
  return [
    use(865, 544, -1),
    use(865, 547, -1),
    use(865, 548, -2),
    use(865, 564, -12),
    use(865, 563, -9, true),
    use(866, 550, -6),
  ];
}

export function createDiscountCodes(): DiscountCode[] {
  const code = (id: number, text: string, percentage: number, given: Partial<DiscountCode> = {}): DiscountCode => ({
    id,
    code: text,
    percentage,
    until: null,
    usesLeft: 1000,
    usedBy: [],
    ...given,
  });
  return [
    code(1, 'HOLA10', 10),
    code(2, 'MITAD', 50),
    code(3, 'VERANO', 20, { until: at(-20, '23:59') }),
    code(4, 'PRIMEROS', 30, { usesLeft: 0 }),
    code(5, 'UNAVEZ', 15, { usedBy: [1201, NURIA] }),
  ];
}
