import { describe, expect, it } from 'vitest';
import { ActivitySessionOption } from './activity-session-option';
import { NO_STANDING } from './activity-session';
import { SessionJoinError } from './session-join-error';

const { UNABLE_TO_BOOK_BEFORE_DATETIME: TOO_EARLY, ORDERED_WAITING_LIST_SPOT_BOOKED_FOR_OTHER_USER: SPOT_OFFERED } =
  SessionJoinError;

function session(fields: Partial<ActivitySessionOption> = {}, standing: Partial<ActivitySessionOption['userInfo']> = {}) {
  return ActivitySessionOption.of({
    nCapacity: 10,
    nInscribed: 5,
    nCapacityWaitingList: 3,
    maxGuests: 4,
    userInfo: { ...NO_STANDING, canJoin: true, ...standing },
    ...fields,
  });
}

describe('joining a session', () => {
  it.each([
    // places, taken, waiting-list places, waiting, standing, cancelled -> join, join the waiting list
    [10, 9, 3, 0, {}, false, true, false],
    [10, 10, 3, 2, {}, false, false, true],
    [10, 10, 3, 3, {}, false, false, false],
    [10, 10, 3, 2, { waiting: true }, false, false, false],
    [10, 10, 3, 2, { canJoin: false }, false, false, false],
    [10, 9, 3, 2, { canJoin: false, error: SPOT_OFFERED }, false, false, true],
    [10, 9, 3, 0, { attending: true }, false, false, false],
    [10, 9, 3, 0, {}, true, false, false],
    [10, 10, 3, 0, {}, true, false, false],
  ])('%i places, %i taken, %i to wait, %i waiting, %j, cancelled %s: join %s, wait %s', (...row) => {
    const [nCapacity, nInscribed, nCapacityWaitingList, nWaitingList, standing, isCancelled, joins, waits] = row;
    const option = session({ nCapacity, nInscribed, nCapacityWaitingList, nWaitingList, isCancelled }, standing);
    expect([option.canJoin(), option.canJoinToWaitingList()]).toEqual([joins, waits]);
  });

  it.each([
    // seconds until booking opens, seconds that the countdown shows -> told when it opens
    [3600, null, true],
    [3600, 0, false],
    [3600, 301, false],
    [3600, 300, true],
    [0, null, false],
  ])('too early by %i s, countdown at %s: %s', (secondsLimitToBook, secondsLeft, isTold) => {
    expect(session({ secondsLimitToBook }, { error: TOO_EARLY }).hasUnableToBookBeforeDatetimeError(secondsLeft)).toBe(isTold);
  });
});

describe('guests', () => {
  it('come with the next price each and go with the last one', () => {
    const option = session({ price: 10, priceBefDis: 10, guestPrices: [5, 8] });
    option.addGuest();
    expect(option.copy().price).toBe(15);
    option.addGuest();
    expect([option.price, option.priceBefDis, option.nGuests]).toEqual([23, 23, 2]);
    option.removeGuest();
    expect([option.price, option.priceBefDis, option.nGuests]).toEqual([15, 15, 1]);
  });

  it.each([
    // taken of 10, most guests -> guests that fit
    [5, 4, 4],
    [7, 4, 2],
    [9, 4, 0],
    [5, 0, 0],
  ])('%i of 10 places taken, at most %i guests: %i fit', (nInscribed, maxGuests, fitting) => {
    const option = session({ nInscribed, maxGuests, guestPrices: [1, 1, 1, 1] });
    expect(option.canGuestsBeAddedToTheSession()).toBe(fitting > 0);
    for (let tap = 0; tap < 6; tap++) option.addGuest();
    expect([option.nGuests, option.price]).toEqual([fitting, fitting]);
    for (let tap = 0; tap < 6; tap++) option.removeGuest();
    expect([option.nGuests, option.price]).toEqual([0, 0]);
  });

  it('leave a free booking free', () => {
    const option = session({ guestPrices: [0.1, 0.2] });
    option.addGuest();
    option.addGuest();
    option.removeGuest();
    option.removeGuest();
    expect(option.price).toBe(0);
  });
});

describe('a discount', () => {
  it('lowers only the member’s own part', () => {
    const option = session({ price: 30, priceBefDis: 30, nGuests: 1, guestPrices: [10] });
    option.applyDiscount({ id: 4, percentageDiscount: 50 });
    expect(option.price).toBe(20);
    expect(option.canInsertDiscount(true)).toBe(false);
    option.removeGuest();
    expect(option.price).toBe(10);
    option.removeDiscount();
    expect([option.price, option.discount, option.canInsertDiscount(true)]).toEqual([20, null, true]);
  });

  it('keeps a guest who came after it when it goes', () => {
    const option = session({ price: 20, priceBefDis: 20, guestPrices: [5] });
    option.applyDiscount({ id: 4, percentageDiscount: 10 });
    option.addGuest();
    expect(option.price).toBe(23);
    option.removeDiscount();
    expect(option.price).toBe(25);
  });

  it('is repeated on a fresh answer, with the guests that still fit', () => {
    const price = { price: 20, priceBefDis: 20, maxGuests: 3, guestPrices: [5, 5, 5] };
    const [chosen, fresh] = [session(price), session({ ...price, nInscribed: 7 })];
    for (let guest = 0; guest < 3; guest++) chosen.addGuest();
    chosen.applyDiscount({ id: 4, percentageDiscount: 10 });
    fresh.repeatChoices(chosen);
    expect([fresh.nGuests, fresh.price, fresh.priceBefDis]).toEqual([2, 28, 30]);
  });

  it.each([
    ['the centre has none', {}, false],
    ['the booking is free', { priceBefDis: 0 }, true],
    ['only the guest costs something', { nGuests: 1, guestPrices: [10] }, true],
    ['a voucher pays', { autoPayWithVoucher: true }, true],
    ['the session is full', { nInscribed: 10 }, true],
  ])('is not asked for when %s', (_, fields, allowed) => {
    expect(session({ price: 10, priceBefDis: 10, ...fields }).canInsertDiscount(allowed)).toBe(false);
  });
});

it('a copy is a fresh record with its operations and the changes', () => {
  const option = session();
  const copy = option.copy({ isCancelled: true });
  expect(copy).not.toBe(option);
  expect([option.canJoin(), copy.canJoin()]).toEqual([true, false]);
});
