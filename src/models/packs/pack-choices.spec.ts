import { describe, expect, it } from 'vitest';
import { timeAfter } from './clock-time';
import { PackPriceMode, type Pack, type PackAvailableBooking } from './pack';
import { choicesFor, isStillFree, type PackActivityItem, type PackResourceItem } from './pack-availability';
import { type PackBookingSelection, totalPriceOf } from './pack-booking-data';
import { PackBookingDataType } from './pack-booking-data-type';

const { ACTIVITY, RESOURCE } = PackBookingDataType;
const { PER_USER, TOTAL } = PackPriceMode;

const part = (type: PackBookingDataType, id: number, price = 0, priceMode = TOTAL) =>
  ({ type, id, price, priceMode }) as PackAvailableBooking;
const packOf = (...availableBookings: PackAvailableBooking[]) => ({ availableBookings }) as Pack;

describe('a day for a pack', () => {
  const yoga: PackActivityItem = {
    id: 7,
    name: 'Yoga',
    activityData: [{ id: 70, startTime: '10:00', endTime: '11:00', availableUsers: 4 }],
  };
  const courts = (...hours: string[]): PackResourceItem => ({
    idCategory: 1,
    categoryName: 'Padel',
    availableUsers: 4,
    bookingData: hours.map((hour) => ({ id: 5, name: 'Court 5', availableHours: [hour], duration: 60 })),
  });
  const both = packOf(part(ACTIVITY, 7), part(RESOURCE, 5));

  it.each([
    ['everything is free', both, [yoga], [courts('09:00')], ['Padel', 'Yoga']],
    ['an activity has no session', both, [], [courts('09:00')], null],
    ['one activity of two has no session', packOf(part(ACTIVITY, 7), part(ACTIVITY, 8)), [yoga], [], null],
    ['no resource comes', both, [yoga], [], null],
    ['a category has no free hour', both, [yoga], [courts('09:00'), courts()], null],
    ['the pack has only activities', packOf(part(ACTIVITY, 7)), [yoga], [], ['Yoga']],
    ['the pack has only resources', packOf(part(RESOURCE, 5)), [], [courts('09:00')], ['Padel']],
  ])('offers what can be chosen when %s', (_, pack, activities, resources, expected) => {
    const names = choicesFor(pack, activities, resources)?.map((item) => ('name' in item ? item.name : item.categoryName));
    expect(names ?? null).toEqual(expected);
  });

  it('still has a session only with room for all', () => {
    const chosen = (participants: number) => ({ type: ACTIVITY, id: 70, participants }) as PackBookingSelection;
    const isFree = [4, 5].map((count) => isStillFree(chosen(count), { activities: [yoga], resources: [] }));
    expect(isFree).toEqual([true, false]);
  });
});

describe('the price of a pack', () => {
  const select = (type: PackBookingDataType, id: number, idCategory: number, participants: number) =>
    ({ type, id, idCategory, participants }) as PackBookingSelection;

  it('adds up what is priced as a whole and for each person', () => {
    const pack = packOf(part(ACTIVITY, 7, 10, PER_USER), part(RESOURCE, 5, 20));
    const chosen = [select(ACTIVITY, 70, 7, 3), select(RESOURCE, 5, 1, 3)];
    expect(totalPriceOf(pack, chosen, [{ id: 9, participants: 2, price: 10 }])).toBe(60);
  });

  it('tells an activity from a resource with the same id', () => {
    const pack = packOf(part(ACTIVITY, 7, 10), part(RESOURCE, 7, 25));
    expect(totalPriceOf(pack, [select(RESOURCE, 7, 1, 2)], [])).toBe(25);
    expect(totalPriceOf(pack, [select(ACTIVITY, 70, 7, 2)], [])).toBe(10);
  });
});

it('ends after midnight at a time of the next day', () => {
  expect([timeAfter('17:30', 90), timeAfter('23:30', 60)]).toEqual(['19:00', '00:30']);
});
