import { TestBed } from '@angular/core/testing';
import { DatesService } from '@app/core/time/dates.service';
import { PACK_DEFAULT_IMAGE, PackPriceMode } from '@app/models/packs/pack';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PaidStatus } from '@app/models/payment/paid-status';
import { beforeEach, describe, expect, it } from 'vitest';
import { PackBuilder } from './pack.builder';

const { PER_USER, TOTAL } = PackPriceMode;
let builder: PackBuilder;

beforeEach(() => {
  const datesService = { getCenterCurrentDateTime: async () => new Date(2027, 2, 10, 18, 0) };
  TestBed.configureTestingModule({ providers: [{ provide: DatesService, useValue: datesService }] });
  builder = TestBed.inject(PackBuilder);
});

describe('the catalogue of packs', () => {
  const pack = {
    id: 1,
    min_users: '2',
    max_users: '4',
    facilities_categories: [
      { id_facility: 5, price: '20', price_per_user_or_total_price: TOTAL },
      { id_facility: 6, price: '10', price_per_user_or_total_price: PER_USER },
    ],
    activities: [{ id_activity: 7, price: '5', price_per_user_or_total_price: PER_USER }],
    pos_items: [],
  };

  it('adds up the cheapest and the dearest item of each group', () => {
    expect(builder.buildPack(pack)).toMatchObject({ minPrice: 30, maxPrice: 60 });
  });

  it('tells activities from resources', () => {
    expect(builder.buildPack(pack)?.availableBookings.map(({ id, type }) => [id, PackBookingDataType[type]])).toEqual([
      [7, 'ACTIVITY'],
      [5, 'RESOURCE'],
      [6, 'RESOURCE'],
    ]);
  });

  it('leaves out what is no whole pack', () => {
    expect(builder.buildPacks([null, { ...pack, pos_items: undefined }, pack]).map(({ id }) => id)).toEqual([1]);
    expect(builder.buildPacks(null)).toEqual([]);
  });
});

describe('what a pack for five can take on a day', () => {
  it('offers only sessions with free places, each for at most five', () => {
    const session = (id: number, available: unknown) => ({ id_activity_calendar: id, available_users: available });
    const activities = [
      { id_activity: 1, activities_calendar: [session(10, 3), session(11, '8'), session(12, 0), session(13, null)] },
      { id_activity: 2, activities_calendar: [session(20, 0)] },
    ];
    const items = builder.buildActivityItem(activities, 5);
    expect(items.map(({ id, activityData }) => [id, activityData.map((slot) => [slot.id, slot.availableUsers])])).toEqual([
      [
        1,
        [
          [10, 3],
          [11, 5],
        ],
      ],
    ]);
  });

  it('keeps a category without free hours, so that the day shows as full', () => {
    const categories = [
      {
        id_category_facility: 1,
        facilities: [
          { id_facility: 5, available_hours: [] },
          { id_facility: 6, available_hours: ['10:00'] },
        ],
      },
      { id_category_facility: 2, facilities: [{ id_facility: 7, available_hours: [] }] },
    ];
    const items = builder.buildResourceItem(categories, 5);
    expect(items.map(({ idCategory, bookingData }) => [idCategory, bookingData.map(({ id }) => id)])).toEqual([
      [1, [6]],
      [2, []],
    ]);
  });
});

describe('the packs that a member booked', () => {
  it.each`
    status                       | deleted  | pay      | edit
    ${PaidStatus.PENDING}        | ${false} | ${true}  | ${true}
    ${PaidStatus.PENDING}        | ${true}  | ${true}  | ${true}
    ${PaidStatus.NOT_APPLICABLE} | ${false} | ${false} | ${true}
    ${PaidStatus.NOT_APPLICABLE} | ${true}  | ${false} | ${false}
    ${PaidStatus.PAID}           | ${false} | ${false} | ${false}
  `('state $status, cancelled $deleted: pay $pay, edit $edit', ({ status, deleted, pay, edit }) => {
    const booking = builder.buildPackBooking({ paid_status: status, deleted });
    expect([booking.canPayBooking(), booking.canEditBooking()]).toEqual([pay, edit]);
  });

  it('lists those still to come at 18:00 in the centre, with what is left to pay or the price of a paid one', async () => {
    const entry = { date: '2027-03-10', end_time: '21:00', amount: '50' };
    const bookings = builder.buildPackBookings([
      { ...entry, id: 1, start_time: '19:00', amount_paid: '50', items: { pos_items: [{ id_item: 1 }] } },
      { ...entry, id: 2, start_time: '19:00', amount_paid: '20' },
      { ...entry, id: 3, start_time: '18:00', amount_paid: '20' },
    ]);
    expect(bookings[0].posItems[0].image).toBe(PACK_DEFAULT_IMAGE);
    const upcoming = await builder.buildUpcomingPackBookings(bookings);
    expect(upcoming.map(({ id, price, timeOrEndDate }) => [id, price, timeOrEndDate])).toEqual([
      [1, 50, '19:00 - 21:00'],
      [2, 30, '19:00 - 21:00'],
    ]);
  });
});
