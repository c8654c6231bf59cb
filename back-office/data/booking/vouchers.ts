import { at } from '../../dates.ts';
import { offer, type Purchasable, type Purchase } from '../shop.ts';
import { NURIA } from './people.ts';

const MARTA = 1201;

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

/** Vouchers that some members have and nobody can buy any longer. */
export const FORMER_VOUCHERS: readonly Purchasable[] = [
  offer(891, 'voucher', 'Bono de Navidad', 30, { worth: 5, validFor: '1M' }),
  offer(892, 'voucher', 'Bono de bienvenida', 0, { worth: 2 }),
];

const bought = (memberId: number, itemId: number, usesLeft: number, day: number, given: Partial<Purchase> = {}): Purchase => ({
  memberId,
  kind: 'voucher',
  itemId,
  quantity: 1,
  usesLeft,
  boughtAt: at(day, '12:05'),
  ...given,
});

export function createVouchers(): Purchase[] {
  return [
    bought(NURIA, 865, 6, -20),
    bought(NURIA, 866, 7, -20),
    bought(MARTA, 892, 2, 0, { startsAt: at(1) }),
    bought(MARTA, 866, 2, -235),
    bought(MARTA, 865, 0, -190),
    bought(MARTA, 891, 1, -370),
  ];
}

export function createVoucherUses(purchases: readonly Purchase[]): VoucherUse[] {
  const use = (memberId: number, offerId: number, bookingId: number, isReturned = false): VoucherUse => {
    const purchase = purchases.find((candidate) => candidate.memberId === memberId && candidate.itemId === offerId)!;
    return { purchase, bookingId, slots: 1, isReturned };
  };
  return [
    use(MARTA, 865, 494),
    use(MARTA, 865, 495),
    use(MARTA, 865, 496),
    use(MARTA, 865, 497),
    use(MARTA, 865, 493, true),
    use(NURIA, 865, 544),
    use(NURIA, 865, 547),
    use(NURIA, 865, 548),
    use(NURIA, 865, 564),
    use(NURIA, 865, 563, true),
    use(NURIA, 866, 550),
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
