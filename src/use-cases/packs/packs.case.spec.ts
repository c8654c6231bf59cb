import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, NOT_DONE } from '@app/models/common/use-case-result';
import { PackBooking } from '@app/models/packs/pack-booking';
import type { PackBookingData } from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { answer, answerLooks, provideCore, signIn, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { BookPackUseCase } from './book-pack.case';
import { UpdatePackAttendanceUseCase } from './update-pack-attendance.case';
import { PackBookingItemKind, UpdatePackItemsUseCase } from './update-pack-items.case';

const { API_ERROR, SUCCESS } = ResponseStatus;
const MINE = 'packs/user/3/bookings';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  TestBed.inject(TranslateService).setTranslation('en', { 'error.6': 'Full', 'error.8': 'General error' });
  TestBed.inject(TranslateService).use('en');
  signIn();
});

describe('booking a pack', () => {
  const times = { startTime: '17:00', endTime: '18:00', participants: 4 };
  const data: PackBookingData = {
    attendants: 4,
    date: new Date(2027, 0, 9),
    startTime: '17:00',
    endTime: '18:00',
    totalPrice: 19.995,
    selectedBookingData: [
      { ...times, type: PackBookingDataType.RESOURCE, id: 5, idCategory: 1, name: 'Court 5' },
      { ...times, type: PackBookingDataType.ACTIVITY, id: 70, idCategory: 7, name: 'Yoga' },
    ],
    posItems: [{ id: 9, participants: 2, price: 10 }],
  };
  const booked = (id: number, given = {}) => ({
    id,
    id_pack: 52,
    date: '2027-01-09',
    num_users: 4,
    items: {
      activities: [{ id_activity_calendar: 70, start_time: '17:00' }],
      bookings: [{ id: 900, facility_name: 'Court 5', start_time: '17:00' }],
    },
    ...given,
  });
  const useCase = () => TestBed.inject(BookPackUseCase);

  /** `came`: what the member has booked by then, when the server says nothing more. */
  const book = async (reply: object | null, status = 200, came: object[] | null = []) => {
    const result = useCase().execute(52, data);
    await until(() => answer(MINE, { status: 200, data: [booked(1)] }));
    const params = await until(() => answer('packs/booking', reply, status));
    if (status !== 200) await answerLooks(result, MINE, { status: 200, data: [booked(1), ...came!] });
    return { params, result: await result };
  };

  it('sends each choice under its kind, and opens what the server booked', async () => {
    const { params, result } = await book({ status: 200, data: { id_booking: 540 } });
    expect(params).toMatchObject({
      id_pack: '52',
      date: '2027-01-09',
      start_time: '17:00',
      num_users: '4',
      price: '19.995',
      facilities: '[{"id_facility":5,"num_users":4,"start_time":"17:00"}]',
      activities: '[{"id_activity_calendar":70,"num_users":4,"start_time":"17:00"}]',
      pos_items: '[{"id_pos_item":9,"quantity":2}]',
    });
    expect(result).toEqual({ success: SUCCESS, idPackBooking: 540 });
  });

  it.each([
    ['refused', { status: 400, success: false, data: { error: 6 } }, 200, [], { success: API_ERROR, message: 'Full' }],
    ['booked, the answer lost', null, 500, [booked(540)], { success: SUCCESS, idPackBooking: 540 }],
    ['not booked, but another day is', null, 500, [booked(540, { date: '2027-01-10' })], NOT_DONE],
  ])('says how it ended: %s', async (_, reply, status, came, expected) => {
    expect((await book(reply, status, came)).result).toMatchObject(expected);
  });
});

describe('changing a booked pack', () => {
  it.each([
    [PackBookingItemKind.RESOURCE, { facility: '{"id_booking":5,"num_assistants":3}' }],
    [PackBookingItemKind.ACTIVITY, { activity: '{"id_activity_calendar":5,"num_assistants":3}' }],
    [PackBookingItemKind.POS_ITEM, { pos_item: '{"id_item":5,"num_items":3}' }],
  ])('names the item of kind %s in its own field', async (kind, expected) => {
    const change = TestBed.inject(UpdatePackItemsUseCase).execute(5, 3, kind, 540);
    expect(answer('packs/booking/540/related', { status: 200, success: true })).toMatchObject(expected);
    expect(await change).toEqual({ success: SUCCESS });
  });

  it.each([
    ['a refusal', { status: 400, error: 6 }, 200, { success: API_ERROR, message: 'Full' }],
    ['no answer', null, 500, NO_ANSWER],
  ])('tells %s', async (_, reply, status, expected) => {
    const change = TestBed.inject(UpdatePackAttendanceUseCase).execute(540, 6);
    expect(answer('packs/booking/540', reply, status)).toMatchObject({ num_users: '6' });
    expect(await change).toMatchObject(expected);
  });

  it('knows from the booking loaded again whether it was changed', () => {
    const [attendance, items] = [TestBed.inject(UpdatePackAttendanceUseCase), TestBed.inject(UpdatePackItemsUseCase)];
    const part = { id: 5, name: '', startTime: '', endTime: '', priceMode: 0 };
    const booking = PackBooking.of({
      users: 6,
      bookingInfo: [
        { ...part, users: 2, type: PackBookingDataType.RESOURCE },
        { ...part, users: 3, type: PackBookingDataType.ACTIVITY },
      ],
      posItems: [{ id: 5, name: '', price: 1, priceMode: 0, quantity: 4, image: '' }],
    });
    const { ACTIVITY, POS_ITEM, RESOURCE } = PackBookingItemKind;
    const done = { success: SUCCESS };
    expect([6, 5].map((count) => attendance.found(booking, count))).toEqual([done, null]);
    const counts = [RESOURCE, ACTIVITY, POS_ITEM].map((kind) =>
      [2, 3, 4].filter((count) => items.found(booking, 5, count, kind)),
    );
    expect(counts).toEqual([[2], [3], [4]]);
  });
});
