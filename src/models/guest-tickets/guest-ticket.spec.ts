/*
 * Checks the sale period of a guest ticket at one fixed moment, with limits given as a day or as a
 * day and time.
 */
import { describe, expect, it } from 'vitest';
import { GuestTicketInfo } from './guest-ticket';

describe("a guest's ticket is on sale", () => {
  // Months count from 0, so this is 31 January 2027, 18:30 local time.
  const now = new Date(2027, 0, 31, 18, 30);
  it.each([
    ['always', null, null, true],
    ['until the last day is over', null, '2027-01-31', true],
    ['not a day longer', null, '2027-01-30', false],
    ['until its time', null, '2027-01-31 18:00:00', false],
    ['from its day on', '2027-01-31', null, true],
    ['not before', '2027-02-01', null, false],
  ])('%s', (_, availableSince, availableUntil, isAvailable) => {
    expect(GuestTicketInfo.of({ availableSince, availableUntil }).isAvailable(now)).toBe(isAvailable);
  });
});
