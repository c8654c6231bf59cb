/*
 * Checks what a booked session lets the member do: cancel it early or late, open doors, pay a
 * deposit, and learn whether enough people have booked. The sessions are built with `of` from the
 * few fields that a rule needs. Time is handed in as a fixed date, so the results don't depend on
 * when the tests run.
 */
import { describe, expect, it } from 'vitest';
import { PaidStatus } from '../payment/paid-status';
import { NO_STANDING } from './activity-session';
import { ActivitySessionAttended } from './activity-session-attended';
import type { DoorReader } from './door-reader';
import { LateCancellationType } from './late-cancellation-type';

const { PAYMENT, SLOT, PAYMENT_OR_SLOT } = LateCancellationType;

describe('cancelling a booked session', () => {
  // A standard cancellation wins over any late terms, as the first and last rows show. Late, 8 of
  // 10 taken means a free place, so the 2 who wait cost the member nothing; at 10 of 10 with 2
  // waiting the type decides. Free of payment is not free of charge in voucher uses: SLOT and
  // PAYMENT_OR_SLOT count as free here, and the latter also as a choice.
  it.each([
    // standard, late, type, taken of 10, waiting, slot on an empty list -> free of payment, must pay, pay or slot
    [true, false, PAYMENT, 10, 2, false, true, false, false],
    [false, false, PAYMENT, 8, 0, false, false, false, false],
    [false, true, PAYMENT, 8, 2, false, true, false, false],
    [false, true, PAYMENT, 10, 0, false, true, false, false],
    [false, true, PAYMENT, 10, 2, false, false, true, false],
    [false, true, SLOT, 8, 0, true, true, false, false],
    [false, true, PAYMENT_OR_SLOT, 10, 2, false, true, false, true],
    [true, true, PAYMENT, 10, 2, false, true, false, false],
  ])('standard %s, late %s, type %i, %i taken, %i waiting, slot option %s: free %s, pays %s, either %s', (...row) => {
    // The order of names must follow the columns of the table, which also fill the title.
    const [canCancelStandard, canCancel, type, nInscribed, nWaitingList, slotOption, free, pays, either] = row;
    const session = ActivitySessionAttended.of({
      canCancelStandard,
      nInscribed,
      nCapacity: 10,
      nWaitingList,
      lateCancellation: { canCancel, type, price: 3, allowCancellationUsingSlotOnEmptyWaitingList: slotOption },
    });
    expect([
      session.canCancelWithoutLateCancellationPayment(),
      session.canCancelWithLateCancellationPayment(),
      session.canCancelWithLateCancellationPaymentOrSlot(),
    ]).toEqual([free, pays, either]);
  });
});

// A pending payment doesn't keep the doors shut, but a pending online payment does.
it.each`
  what                      | attending | paidStatus                   | doors | opens
  ${'booked'}               | ${true}   | ${PaidStatus.PENDING}        | ${1}  | ${true}
  ${'not booked'}           | ${false}  | ${PaidStatus.NOT_APPLICABLE} | ${1}  | ${false}
  ${'to be paid online'}    | ${true}   | ${PaidStatus.ONLINE_PENDING} | ${1}  | ${false}
  ${'booked without doors'} | ${true}   | ${PaidStatus.PAID}           | ${0}  | ${false}
`('a session that is $what opens doors: $opens', ({ attending, paidStatus, doors, opens }) => {
  const readers = Array.from({ length: doors }, () => ({}) as DoorReader);
  const session = ActivitySessionAttended.of({ userInfo: { ...NO_STANDING, attending }, paidStatus, readers });
  expect(session.canIUseReaders()).toBe(opens);
});

// The two answers are independent: an unconfirmed session is still told about when its 4 people
// are reached, and a confirmed one isn't, even with 3.
it.each`
  state    | minUsers | booked | shown    | enough
  ${false} | ${4}     | ${3}   | ${true}  | ${false}
  ${false} | ${4}     | ${4}   | ${true}  | ${true}
  ${true}  | ${4}     | ${3}   | ${false} | ${false}
`('$booked of $minUsers needed, confirmed $state: told $shown', ({ state, minUsers, booked, shown, enough }) => {
  // The entries are all alike and blank, so their number is what makes the difference.
  const attendingUsers = Array.from({ length: booked }, () => ({ fullName: '', username: '', avatar: '' }));
  const session = ActivitySessionAttended.of({ confirmation: { state, minUsers, hoursBeforeCancel: 2 }, attendingUsers });
  expect([session.showConfirmation(), session.inscribedUsersAreEnoughForConfirmation()]).toEqual([shown, enough]);
});

describe('paying the deposit', () => {
  // A deposit equal to the amount due is still accepted, while 21 of 20 is not. With a deposit of
  // 0 there is nothing to offer, and after a deposit or part payment it isn't offered again.
  it.each([
    [PaidStatus.PENDING, 5, 20, true],
    [PaidStatus.PENDING, 20, 20, true],
    [PaidStatus.PENDING, 21, 20, false],
    [PaidStatus.PENDING, 0, 20, false],
    [PaidStatus.DEPOSIT, 5, 20, false],
    [PaidStatus.PARTIALLY_PAID, 5, 20, false],
  ])('status %i, deposit %i, due %i: %s', (paidStatus, deposit, totalDueToPay, canPay) => {
    expect(ActivitySessionAttended.of({ paidStatus, deposit, totalDueToPay }).canPayDeposit()).toBe(canPay);
  });
});

it('tells time by the wall clock of the session', () => {
  const session = ActivitySessionAttended.of({
    startTimestamp: '2027-03-10 18:00:00',
    endTimestamp: '2027-03-10 19:00:00',
    cancelLimitTimestamp: '2027-03-10 12:00:00',
  });
  // Half past the hour puts each pair of hours on both sides of a limit: 11:30 is before the 12:00
  // limit and 12:30 after it.
  const at = (hours: number) => new Date(2027, 2, 10, hours, 30);
  expect([11, 12].map((hours) => session.hasCancelSessionLimitPassed(at(hours)))).toEqual([false, true]);
  expect([17, 18].map((hours) => session.hasSessionStarted(at(hours)))).toEqual([false, true]);
  expect([18, 19].map((hours) => session.hasSessionEnded(at(hours)))).toEqual([false, true]);
  // An empty timestamp means no limit, so not even 23:30 is too late.
  expect(session.copy({ cancelLimitTimestamp: '' }).hasCancelSessionLimitPassed(at(23))).toBe(false);
});
