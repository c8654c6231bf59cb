import { TestBed } from '@angular/core/testing';
import { BookingType } from '@app/models/bookings/booking-type';
import { readList, readRecord } from '@app/models/common/read';
import { PaidStatus } from '@app/models/payment/paid-status';
import { paymentRequestKeys, type PreparePaymentItem } from '@app/models/payment/payment-item-type';
import { type BuiltReply, expectSoundRecords, signInAtStandIn, startStandIn } from '@app/testing/stand-in';
import { PayUpcomingBookingCase } from '@app/use-cases/bookings/pay-upcoming-booking.case';
import { expect, it } from 'vitest';
import { UserCourseBuilder } from '../courses/user-course.builder';
import { PackBuilder } from '../packs/pack.builder';
import { PaymentsService } from '../payments/payments.service';
import { ResourceBookingBuilder } from '../resources/resource-booking.builder';
import { PastBookingBuilder } from './past-booking.builder';
import { UpcomingBookingBuilder } from './upcoming-booking.builder';

startStandIn();

it.each(['marta', 'nuria'])('when %s pays a booking in each way that it offers', async (username) => {
  const { ask, idUser, pageFor, total } = await signInAtStandIn(username);
  const payments = {
    prepareBookingOnlinePayments: (items: readonly PreparePaymentItem[]) => pageFor(paymentRequestKeys(items)),
    pay: async (page: string) => {
      paid.push(await total(page));
      return true;
    },
  };
  const paid: number[] = [];
  TestBed.overrideProvider(PaymentsService, { useValue: payments });
  const builder = TestBed.inject(UpcomingBookingBuilder);
  const packBuilder = TestBed.inject(PackBuilder);
  const bookings = [
    ...(await builder.buildActivityAndCourseBookings(
      (await ask('users/getActivities.php'))['data'].activities,
      BookingType.ACTIVITY,
    )),
    ...(await builder.buildFutureCourses((await ask('users/getCourses.php'))['data'].courses)),
    ...builder.buildUpcomingResourceBookingFromApi((await ask('users/getBookings.php'))['data'].bookings),
    ...(await packBuilder.buildUpcomingPackBookings(
      packBuilder.buildPackBookings((await ask(`packs/user/${idUser}/bookings`, {}, 'GET'))['data']),
    )),
  ];
  const asked: number[] = [];
  for (const booking of bookings) {
    for (const choice of booking.paymentInfo?.paymentOptions ?? [null]) {
      const chosen = choice
        ? booking.copy({ paymentInfo: { ...booking.paymentInfo!, selectedPaymentOptions: choice } })
        : booking;
      if (await TestBed.inject(PayUpcomingBookingCase).execute([chosen])) asked.push(chosen.getBookingPrice());
    }
  }
  expect(paid.length).toBeGreaterThan(2);
  expect(paid).toEqual(asked);
  expect(bookings.filter(({ status }) => status === PaidStatus.PROCESSING_SEPA).some((one) => one.canPayBooking())).toBe(false);
});

const upcoming = () => TestBed.inject(UpcomingBookingBuilder);
const past = () => TestBed.inject(PastBookingBuilder);

it.each<BuiltReply>([
  [
    'activities/getUserCourse.php',
    { id_course: 82 },
    'course',
    (value) => {
      const course = readRecord(value);
      return course && TestBed.inject(UserCourseBuilder).buildCourseUserAttendedFromAPI(course);
    },
  ],
  [
    'bookings/getBooking.php',
    { id_booking: 542 },
    'booking',
    (list) =>
      readList(list).map((booking) => TestBed.inject(ResourceBookingBuilder).buildResourceBookingAttendedFromApi(booking)),
  ],
  ['users/getActivities.php', {}, 'activities', (list) => upcoming().buildActivityAndCourseBookings(list, BookingType.ACTIVITY)],
  ['users/getBookings.php', {}, 'bookings', (list) => upcoming().buildUpcomingResourceBookingFromApi(list)],
  [
    'users/getCourses.php',
    {},
    'courses',
    (list) => Promise.all([upcoming().buildFutureCourses(list), past().buildPastCourses(list)]),
  ],
  ['bookings/getAllTypePastBookings.php', {}, 'bookings', (list) => past().buildPastBookingsFromApi(list)],
  ['packs/packs', {}, 'packs', (list) => TestBed.inject(PackBuilder).buildPacks(list)],
])('%s %j gives a sound record with any one member missing or odd', expectSoundRecords);
