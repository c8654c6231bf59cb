/*
 * Pins down the payment rules of the booking records: what counts as pending, what can be paid
 * now, and which amount a payment would take. The tables build records from a few fields, leave
 * the others at their defaults, and compare the results of the rule methods. The last test covers
 * the choice of a voucher.
 */
import { describe, expect, it } from 'vitest';
import { PaidStatus } from '../payment/paid-status';
import type { PaymentOption } from '../payment/payment-option';
import { BookingType } from './booking-type';
import { PastBooking } from './past-booking';
import type { PaymentInfo } from './payment-info';
import { UpcomingBooking } from './upcoming-booking';
import { worthiestVoucher } from './worth-while-voucher';

const { ACTIVITY, COURSE, PACK } = BookingType;
const { PAID, PARTIALLY_PAID, PENDING, SCHEDULED_PAYMENT } = PaidStatus;

/** 20 are due, and the member pays `now` of them. */
function owing(now: number): PaymentInfo {
  // The index serves as the option's id, so 0, 5 and 20 get the ids 0, 1 and 2. `now` must be one
  // of these amounts, or `find` yields undefined behind the `!`.
  const choices = [0, 5, 20].map((value, id: PaymentOption) => ({ id, value }));
  return {
    selectedPaymentOptions: choices.find(({ value }) => value === now)!,
    paymentOptions: choices,
    usersOnBooking: [],
    timeToDead: 0,
    payBy: null,
    maxTimeToDead: 0,
    totalDueToPay: 20,
  };
}

describe('an upcoming booking', () => {
  // The three results can differ. A single course session is pending with 20 but not payable,
  // because a course is paid as a whole. A course on instalments still names 20 although nothing
  // is pending. The first row has a price of 12 yet an amount of 0, as it has no `paymentInfo`.
  // Packs carry none either, so an unpaid one takes its full price of 50.
  it.each`
    what                             | fields                                                                                           | pending  | payable  | amount
    ${'nothing due'}                 | ${{ type: ACTIVITY, price: 12, status: PAID }}                                                   | ${false} | ${false} | ${0}
    ${'all of it'}                   | ${{ type: ACTIVITY, price: 20, status: PENDING, paymentInfo: owing(20) }}                        | ${true}  | ${true}  | ${20}
    ${'only the deposit'}            | ${{ type: ACTIVITY, price: 20, status: PENDING, paymentInfo: owing(5) }}                         | ${true}  | ${true}  | ${5}
    ${'"pay later" chosen'}          | ${{ type: ACTIVITY, price: 20, status: PENDING, paymentInfo: owing(0) }}                         | ${true}  | ${false} | ${0}
    ${'one session of a course'}     | ${{ type: COURSE, price: 20, status: PENDING, isSession: true, paymentInfo: owing(20) }}         | ${true}  | ${false} | ${20}
    ${'a course on instalments'}     | ${{ type: COURSE, price: 20, status: SCHEDULED_PAYMENT, paymentInfo: owing(20) }}                | ${false} | ${false} | ${20}
    ${'a place on the waiting list'} | ${{ type: ACTIVITY, price: null, status: PENDING, isWaitingList: true, paymentInfo: owing(20) }} | ${false} | ${false} | ${0}
    ${'an unpaid pack'}              | ${{ type: PACK, price: 50, status: PENDING }}                                                    | ${true}  | ${true}  | ${50}
    ${'a partly paid pack'}          | ${{ type: PACK, price: 50, status: PARTIALLY_PAID }}                                             | ${false} | ${false} | ${0}
  `('$what: pending $pending, payable now $payable', ({ fields, pending, payable, amount }) => {
    const booking = UpcomingBooking.of(fields);
    // Compared as one array, so a failure shows all three answers of the row together.
    expect([booking.hasPendingPayment(), booking.canPayBooking(), booking.getBookingPrice()]).toEqual([pending, payable, amount]);
  });

  it('hands on a fresh record with its rules when the member chooses the deposit', () => {
    const booking = UpcomingBooking.of({ type: ACTIVITY, price: 20, status: PENDING, paymentInfo: owing(20) });
    // With 20 chosen of a price of 20 it is no deposit; with 5 it is. Calling `isDeposit()` on the
    // copy also proves that `copy` returns a record with its methods, not a bare object, and the
    // old record must keep its answer.
    const changed = booking.copy({ paymentInfo: owing(5) });
    expect(changed).not.toBe(booking);
    expect([booking.isDeposit(), changed.isDeposit()]).toEqual([false, true]);
  });
});

describe('a past booking with 30 due', () => {
  // The rows get the same 30 due, so a false can come only from the type, the status or
  // `isSession`. Being partly paid settles a pack but not a session.
  it.each`
    what                         | fields                                         | pending
    ${'a session'}               | ${{ type: ACTIVITY, status: PENDING }}         | ${true}
    ${'a course'}                | ${{ type: COURSE, status: PENDING }}           | ${true}
    ${'a course on instalments'} | ${{ type: COURSE, status: SCHEDULED_PAYMENT }} | ${false}
    ${'one session of a course'} | ${{ type: COURSE, isSession: true }}           | ${false}
    ${'a partly paid pack'}      | ${{ type: PACK, status: PARTIALLY_PAID }}      | ${false}
    ${'a partly paid session'}   | ${{ type: ACTIVITY, status: PARTIALLY_PAID }}  | ${true}
  `('$what is offered for payment: $pending', ({ fields, pending }) => {
    expect(PastBooking.of({ ...fields, totalDueToPay: 30 }).hasPendingPayments()).toBe(pending);
  });
});

it('the worthiest voucher saves most; of equal ones it is the first', () => {
  // The ids are the indexes: 10 has id 0 and the two 25s have 1 and 2. Id 1 must win, since a
  // later voucher replaces the best one only if it saves more. An empty list gives null.
  const vouchers = [10, 25, 25].map((percentageSaved, idVoucher) => ({ idVoucher, name: '', percentageSaved }));
  expect([worthiestVoucher(vouchers)?.idVoucher, worthiestVoucher([])]).toEqual([1, null]);
});
