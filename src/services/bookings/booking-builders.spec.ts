import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { steadyNow } from '@app/core/time/steady-now';
import { UserDetails } from '@app/models/accounts/user-details';
import { BookingType } from '@app/models/bookings/booking-type';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentItemType, paymentRequestKeys } from '@app/models/payment/payment-item-type';
import { PaymentOption } from '@app/models/payment/payment-option';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { defer, of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BookingBuilder } from './booking.builder';
import { FutureBookingBuilder } from './future-booking.builder';
import { PastBookingBuilder } from './past-booking.builder';
import { UpcomingBookingBuilder } from './upcoming-booking.builder';

const ME = 3;
const centerOneHourBehind = new AppDataBuilder().buildFromApi(
  { currency: { format: 'QS', symbol: '€' }, time: { current_timeStamp: '2027-03-10 17:00:00' } },
  new Date(2027, 2, 10, 18),
);

/** The centre's resources, and how often they were asked for. */
const asked = vi.fn();
const getResources = () => defer(() => (asked(), of([{ id: 4, name: 'Sala 4' }])));

beforeEach(() => {
  asked.mockClear();
  ApplicationService.setAppData(centerOneHourBehind);
  vi.useFakeTimers({ now: new Date(2027, 2, 10, 18, 0), toFake: ['Date'] });
  TestBed.configureTestingModule({
    providers: [
      { provide: ApplicationService, useValue: { getApplicationData: () => of(centerOneHourBehind) } },
      { provide: CenterPlaces, useValue: { getResources } },
      {
        provide: LoggedSessionService,
        useValue: { getMyIds: () => ({ idUser: ME }), getMyDetails: () => UserDetails.of({ idUser: ME }) },
      },
      { provide: TranslateService, useValue: { instant: (key: string) => key } },
    ],
  });
});

afterEach(() => void vi.useRealTimers());

describe('who pays for a resource booking', () => {
  const rows = [
    { id_user: '5', hosted_by: '5', total_due_to_pay: '7', price: '7' },
    { id_user: '8', hosted_by: '3', total_due_to_pay: '10', price: '10' },
    { id_user: '3', hosted_by: null, total_due_to_pay: '0.00', price: '10' },
  ];

  it('lists the member, then their guests, then the others, and sends only the debts that are theirs', () => {
    const users = TestBed.inject(BookingBuilder).buildUsersOnBooking(rows);
    expect(users.map(({ idUser, willBePaid }) => [idUser, willBePaid])).toEqual([
      [3, false],
      [8, true],
      [5, false],
    ]);
    expect(paymentRequestKeys([{ id: 12, price: 0, type: PaymentItemType.RESOURCE, users }])).toEqual({ 'bookings[12][8]': 10 });
  });

  it('shows the due part of the member and their guests, and takes no deposit from a shared booking', () => {
    const [booking] = TestBed.inject(UpcomingBookingBuilder).buildUpcomingResourceBookingFromApi([
      { id_booking: 12, users_on_booking: rows, deposit: 5, paid: PaidStatus.PENDING },
    ]);
    expect(booking.price).toBe(10);
    expect(booking.paymentInfo?.paymentOptions.map(({ id }) => id)).toEqual([PaymentOption.NOTHING, PaymentOption.FULL]);
  });
});

describe('a court', () => {
  const lists = async (row: object) => {
    const [upcoming] = TestBed.inject(UpcomingBookingBuilder).buildUpcomingResourceBookingFromApi([row]);
    const [past] = await TestBed.inject(PastBookingBuilder).buildPastBookingsFromApi([{ ...row, type: 'resource' }]);
    const next = TestBed.inject(FutureBookingBuilder).buildFutureBookingFromApi({ ...row, users_in_booking: 3 });
    return [upcoming.getBookingPrice(), past.totalDueToPay, next.totalDueToPay];
  };

  it('of the member and two guests at 3.70 costs 11.10 to the cent', async () => {
    const players = [ME, 8, 9].map((id) => ({ id_user: id, hosted_by: ME, price: '3.70', total_due_to_pay: '3.70' }));
    expect(await lists({ users_on_booking: players })).toEqual([11.1, 11.1, 11.1]);
  });

  it('owes all of the member’s part, though their guest has paid too much', async () => {
    const players = [ME, 8].map((id) => ({ id_user: id, hosted_by: ME, total_due_to_pay: id === ME ? '5' : '-2' }));
    expect(await lists({ users_on_booking: players })).toEqual([5, 5, 5]);
  });

  it('without player rows owes its own amount, which the member pays', async () => {
    const row = { id_booking: 12, price: '15.50', total_due_to_pay: '15.50' };
    expect(await lists(row)).toEqual([15.5, 15.5, 15.5]);
    const [{ paymentInfo }] = TestBed.inject(UpcomingBookingBuilder).buildUpcomingResourceBookingFromApi([row]);
    const item = { id: 12, price: 0, type: PaymentItemType.RESOURCE, users: paymentInfo?.usersOnBooking };
    expect(paymentRequestKeys([item])).toEqual({ 'bookings[12][3]': 15.5 });
  });
});

describe('payment choices with 20 due', () => {
  it.each`
    deposit   | paid                         | choices
    ${5}      | ${PaidStatus.PENDING}        | ${{ NOTHING: 0, DEPOSIT: 5, FULL: 20 }}
    ${'5.00'} | ${PaidStatus.PENDING}        | ${{ NOTHING: 0, DEPOSIT: 5, FULL: 20 }}
    ${20}     | ${PaidStatus.PENDING}        | ${{ NOTHING: 0, FULL: 20 }}
    ${null}   | ${PaidStatus.PENDING}        | ${{ NOTHING: 0, FULL: 20 }}
    ${5}      | ${PaidStatus.DEPOSIT}        | ${{ NOTHING: 0, FULL: 20 }}
    ${5}      | ${PaidStatus.PARTIALLY_PAID} | ${{ NOTHING: 0, FULL: 20 }}
  `('deposit $deposit, state $paid: $choices', ({ deposit, paid, choices }) => {
    const info = TestBed.inject(UpcomingBookingBuilder).buildPaymentInfo({ deposit, paid }, 20);
    expect(info?.paymentOptions.map(({ id, value }) => [PaymentOption[id], value])).toEqual(Object.entries(choices));
    expect(info?.selectedPaymentOptions).toEqual({ id: PaymentOption.FULL, value: 20 });
  });
});

describe('upcoming activities and courses', () => {
  const build = (rows: unknown, type = BookingType.ACTIVITY, isWaitingList = false) =>
    TestBed.inject(UpcomingBookingBuilder).buildActivityAndCourseBookings(rows, type, isWaitingList);

  it('keeps the kind of each row of a mixed list', async () => {
    const rows = [{ id_activity_calendar: 1 }, { id_activity_calendar: 2, is_course: true }, { id_activity_calendar: '3' }];
    expect((await build(rows)).map(({ id, type }) => [id, type])).toEqual([
      [1, BookingType.ACTIVITY],
      [2, BookingType.COURSE],
      [3, BookingType.ACTIVITY],
    ]);
  });

  it('shows the price of a paid session, with nothing to pay', async () => {
    const [booking] = await build([{ total_due_to_pay: '0.00', price: '12', paid: PaidStatus.PAID, blocked_resources: [4] }]);
    expect(booking).toMatchObject({ price: 12, paymentInfo: null, blockedResources: ['Sala 4'] });
  });

  it('asks nobody to pay for what the centre has cancelled', async () => {
    const row = { type: BookingType.ACTIVITY, total_due_to_pay: '6.50', time_to_dead: 900, cancelled: 1 };
    const [upcoming] = await build([row]);
    const [past] = await TestBed.inject(PastBookingBuilder).buildPastBookingsFromApi([row]);
    const next = TestBed.inject(FutureBookingBuilder).buildFutureBookingFromApi(row);
    expect([upcoming.paymentInfo, past.totalDueToPay, next.totalDueToPay, next.payBy]).toEqual([null, 0, 0, null]);
  });

  it('gives a course on the waiting list its end date, its draw and no price', async () => {
    const row = { start_timestamp: '2027-04-01 10:00:00', end_timestamp: '2027-06-30 11:00:00', price: 90, is_draw_type: 1 };
    const [course] = await build([row], BookingType.COURSE, true);
    expect(course).toMatchObject({ timeOrEndDate: '2027-06-30 11:00:00', price: null, isWaitingList: true });
    expect(course.isDrawPending()).toBe(true);
  });

  it('asks once for the centre’s resources, also when none come', async () => {
    const rows = [1, 2, 3].map((id) => ({ id_activity_calendar: id, blocked_resources: ['9'] }));
    expect((await build(rows)).map(({ blockedResources }) => blockedResources)).toEqual([[], [], []]);
    expect(asked).toHaveBeenCalledOnce();
  });

  it('counts the time to pay from the answer, however late the rooms come', async () => {
    const clock = vi.spyOn(performance, 'now').mockReturnValue(1000);
    const answeredAt = steadyNow();
    asked.mockImplementationOnce(() => clock.mockReturnValue(6000));
    const row = { blocked_resources: [4], total_due_to_pay: 5, time_to_dead: 60 };
    expect((await build([row, row])).map(({ paymentInfo }) => paymentInfo?.payBy)).toEqual([
      answeredAt + 60_000,
      answeredAt + 60_000,
    ]);
  });

  it.each([null, undefined, '', {}])('reads %s as no bookings', async (list) => {
    expect(await build(list)).toEqual([]);
  });
});

describe('whole courses at 17:00 on 10 March in the centre', () => {
  it.each`
    lastDate                 | list
    ${'2027-03-09'}          | ${'past'}
    ${'2027-03-10 16:59:00'} | ${'past'}
    ${'2027-03-10'}          | ${'upcoming'}
    ${'2027-03-10 17:30:00'} | ${'upcoming'}
  `('a course until $lastDate is $list, with the rest of its price due', async ({ lastDate, list }) => {
    const courses = [{ id_activity: 7, last_date: lastDate, price: '90', amount_paid: '30', paid: PaidStatus.PENDING }];
    const upcoming = await TestBed.inject(UpcomingBookingBuilder).buildFutureCourses(courses);
    const past = await TestBed.inject(PastBookingBuilder).buildPastCourses(courses);
    expect([upcoming.length, past.length]).toEqual(list === 'past' ? [0, 1] : [1, 0]);
    expect(upcoming[0]?.getBookingPrice() ?? past[0].totalDueToPay).toBe(60);
  });
});

it.each`
  what                     | price   | paid    | status
  ${'the bank collects'}   | ${'90'} | ${'30'} | ${PaidStatus.PROCESSING_SEPA}
  ${'is paid by discount'} | ${'90'} | ${'30'} | ${PaidStatus.PAID}
  ${'is free of charge'}   | ${'90'} | ${'0'}  | ${PaidStatus.NOT_APPLICABLE}
  ${'has cost less since'} | ${'90'} | ${'95'} | ${PaidStatus.PENDING}
`('a course that $what owes nothing', async ({ price, paid, status }) => {
  const course = { price, amount_paid: paid, paid: String(status) };
  const [upcoming] = await TestBed.inject(UpcomingBookingBuilder).buildFutureCourses([{ ...course, last_date: '2027-03-11' }]);
  const [past] = await TestBed.inject(PastBookingBuilder).buildPastCourses([{ ...course, last_date: '2027-03-09' }]);
  expect([upcoming.price, upcoming.canPayBooking(), past.totalDueToPay]).toEqual([90, false, 0]);
});

describe('past bookings', () => {
  it('reads every row of a cancelled list, packs among them', async () => {
    const bookings = await TestBed.inject(PastBookingBuilder).buildPastBookingsFromApi(
      [
        { type: 'activity', id: 1, activity_name: 'Yoga', equipment: { name: 'Bici', equipment_booked_by_user: 4 } },
        { type: 'pack', pack_booking_id: 2, pack_name: 'Cumpleaños' },
        { type: 'pack', pack_booking_id: 3, pack_name: 'Empresa' },
        {
          type: 'facility',
          id: 4,
          facility_name: 'Pista 1',
          equipment: { equipment_booked_by_user: '0' },
          users_on_booking: [{ id_user: ME, total_due_to_pay: 9 }],
        },
      ],
      true,
    );
    expect(bookings.map(({ id, name, type }) => [id, name, type])).toEqual([
      [1, 'Yoga', BookingType.ACTIVITY],
      [2, 'Cumpleaños', BookingType.PACK],
      [3, 'Empresa', BookingType.PACK],
      [4, 'Pista 1', BookingType.RESOURCE],
    ]);
    expect(bookings.map(({ equipment }) => equipment)).toEqual(['Bici 4', null, null, null]);
    expect(bookings.every(({ isCancelled }) => isCancelled)).toBe(true);
  });

  it('counts of a shared booking only what the member still owes', async () => {
    const players = [
      { id_user: ME, total_due_to_pay: 6, paid: PaidStatus.PENDING },
      { id_user: 8, hosted_by: ME, total_due_to_pay: 4, paid: PaidStatus.PAID },
      { id_user: 5, hosted_by: 5, total_due_to_pay: 7, paid: PaidStatus.PENDING },
    ];
    const [booking] = await TestBed.inject(PastBookingBuilder).buildPastBookingsFromApi([
      { type: 'resource', id: 1, total_due_to_pay: 17, users_on_booking: players },
    ]);
    expect(booking.totalDueToPay).toBe(6);
  });
});

describe('the next bookings of the dashboard', () => {
  const build = (row: object) => TestBed.inject(FutureBookingBuilder).buildFutureBookingFromApi(row);

  it('adds up the member and their guests when several play', () => {
    const users = [
      { id_user: 5, hosted_by: 5, price: 10, total_due_to_pay: 10 },
      { id_user: 8, hosted_by: ME, price: 12, total_due_to_pay: 10 },
      { id_user: ME, hosted_by: ME, price: 11, total_due_to_pay: 10 },
    ];
    const booking = build({ type: 'facility', price: 33, total_due_to_pay: 30, users_in_booking: 3, users_on_booking: users });
    expect(booking).toMatchObject({ type: BookingType.RESOURCE, price: 23, totalDueToPay: 20 });
  });

  it.each`
    what                         | row                                                                | badge      | box
    ${'started in centre time'}  | ${{ start_timestamp: '2027-03-10 17:00:00', total_due_to_pay: 5 }} | ${'now'}   | ${'assertive__background'}
    ${'starts in centre time'}   | ${{ start_timestamp: '2027-03-10 17:30:00', time_to_dead: 125 }}   | ${'02:05'} | ${'green__background'}
    ${'without a payment limit'} | ${{ start_timestamp: '2027-03-10 20:00:00' }}                      | ${''}      | ${'green__background'}
  `('$what: badge "$badge"', async ({ row, badge, box }) => {
    const card = await TestBed.inject(FutureBookingBuilder).buildCardItem(build({ type: 'activity', price: '12.5', ...row }));
    expect(card).toMatchObject({ badgeText: badge, boxColor: box, endText: '12.5€' });
  });

  it('marks a place on the waiting list, whatever its start', async () => {
    const builder = TestBed.inject(FutureBookingBuilder);
    const booking = builder.buildFutureWaitingListBookingFromApi({
      name_activity: 'Yoga',
      start_timestamp: '2027-03-10 10:00:00',
    });
    const card = await builder.buildCardItem({ ...booking, cancelled: true });
    expect(card).toMatchObject({
      title: 'cancelled - Yoga',
      badgeText: 'mmobile.waitingActivitiesHeader',
      endText: '',
      boxColor: '',
    });
  });
});
