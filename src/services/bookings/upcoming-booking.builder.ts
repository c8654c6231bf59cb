import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { momentIn } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import { steadyNow } from '@app/core/time/steady-now';
import { bookedEquipment } from '@app/models/bookings/booked-equipment';
import { BookingType } from '@app/models/bookings/booking-type';
import { CourseDrawStatus } from '@app/models/bookings/course-draw-status';
import type { PaymentChoice, PaymentInfo } from '@app/models/bookings/payment-info';
import { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { belongsToMember, totalToPay, type UserOnBooking } from '@app/models/bookings/user-on-booking';
import { dueOf, hasEnded } from '@app/models/bookings/whole-course';
import { isPresent, readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { readDue, sumOf } from '@app/models/payment/amount';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { shareReplay } from 'rxjs';
import { SessionBuilder } from '../activities/session.builder';
import { BookingBuilder } from './booking.builder';

@Service()
export class UpcomingBookingBuilder {
  private readonly bookingBuilder = inject(BookingBuilder);
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly datesService = inject(DatesService);
  private readonly sessionBuilder = inject(SessionBuilder);
  private readonly sessionService = inject(LoggedSessionService);

  async buildActivityAndCourseBookings(list: unknown, type: BookingType, isWaitingList = false): Promise<UpcomingBooking[]> {
    // The names of the rooms may come late.
    const answeredAt = steadyNow();
    const bookings: UpcomingBooking[] = [];
    const resources = this.centerPlaces.getResources().pipe(shareReplay(1));
    for (const row of readList(list)) {
      const rowType = readFlag(row['is_course']) ? BookingType.COURSE : type;
      const due = readDue(row);
      const isCourseToWaitFor = isWaitingList && rowType === BookingType.COURSE;
      bookings.push(
        UpcomingBooking.of({
          id: readNumber(row['id_activity_calendar']),
          name: readText(row['name_activity']),
          startDate: readText(row['start_timestamp']),
          timeOrEndDate: isCourseToWaitFor ? readText(row['end_timestamp']) : this.bookingBuilder.getBookingTime(row),
          type: rowType,
          price: isWaitingList ? null : due || readNumber(row['price']),
          status: readNumber(row['paid']),
          isWaitingList,
          voucherName: readText(row['voucher_name']) || null,
          isCancelledSession: readFlag(row['cancelled']),
          courseDrawStatus: rowType === BookingType.COURSE ? drawStatus(row) : null,
          paymentInfo: this.buildPaymentInfo(row, due, [], answeredAt),
          idActivity: readNumber(row['id_activity']) || null,
          isSession: readFlag(row['is_session']),
          blockedResources: await this.sessionBuilder.buildBlockedResourcesNames(row['blocked_resources'], resources),
          equipment: bookedEquipment(row),
        }),
      );
    }
    return bookings;
  }

  /** The whole courses of the member that still run. */
  async buildFutureCourses(list: unknown): Promise<UpcomingBooking[]> {
    const now = await this.datesService.getCenterCurrentDateTime();
    return readList(list)
      .filter((course) => !hasEnded(course, now))
      .map((course) => {
        const price = readNumber(course['price']);
        const due = dueOf(course);
        return UpcomingBooking.of({
          id: readNumber(course['id_activity']),
          name: readText(course['name']),
          startDate: readText(course['first_date']),
          timeOrEndDate: readText(course['last_date']),
          type: BookingType.COURSE,
          price: due > 0 ? due : price,
          status: readNumber(course['paid']),
          paymentInfo: this.buildPaymentInfo(course, due),
        });
      });
  }

  buildUpcomingResourceBookingFromApi(list: unknown): UpcomingBooking[] {
    const idMember = this.sessionService.getMyIds().idUser;
    return readList(list).map((booking) => {
      const players = this.bookingBuilder.buildPlayers(booking, idMember);
      const own = players.filter((player) => belongsToMember(player, idMember));
      const due = totalToPay(players.filter(({ paidStatus }) => paidStatus !== PaidStatus.PAID));
      return UpcomingBooking.of({
        id: readNumber(booking['id_booking']),
        name: readText(booking['category_name']),
        startDate: readText(booking['start_timestamp']),
        timeOrEndDate: this.bookingBuilder.getBookingTime(booking),
        type: BookingType.RESOURCE,
        price: due || sumOf(own, ({ price }) => price),
        status: readNumber(booking['paid']),
        voucherName: readText(booking['voucher_name']) || null,
        paymentInfo: this.buildPaymentInfo(booking, due, players),
        resource: readText(booking['facility_name']),
      });
    });
  }

  /** Null when nothing is due. With players, only those whom the member pays for count. */
  buildPaymentInfo(row: Reply, due: number | null, players: UserOnBooking[] = [], answeredAt = steadyNow()): PaymentInfo | null {
    const total = players.length > 0 ? totalToPay(players) : (due ?? 0);
    if (total <= 0) return null;
    const timeToDead = readNumber(row['time_to_dead']);
    return {
      selectedPaymentOptions: { id: PaymentOption.FULL, value: due ?? 0 },
      usersOnBooking: players,
      paymentOptions: paymentChoices(total, readNumber(row['deposit']), readNumber(row['paid']), players.length > 1),
      timeToDead,
      payBy: momentIn(timeToDead, answeredAt),
      maxTimeToDead: this.bookingBuilder.buildMaxBookingTimeToDie(row),
      totalDueToPay: total,
    };
  }
}

function drawStatus(row: Reply): CourseDrawStatus | null {
  if (!readFlag(row['is_draw_type'])) return null;
  return readFlag(row['draw_has_been_made']) ? CourseDrawStatus.FINISHED : CourseDrawStatus.PENDING;
}

/** A deposit must leave something to pay later, and a booking shared by players takes none. */
function paymentChoices(total: number, deposit: number, status: PaidStatus, isShared: boolean): PaymentChoice[] {
  const isDepositPaid = status === PaidStatus.DEPOSIT || status === PaidStatus.PARTIALLY_PAID;
  const choices = [
    { id: PaymentOption.NOTHING, value: 0 },
    { id: PaymentOption.FULL, value: total },
  ];
  if (isPresent(deposit) && !isDepositPaid && !isShared && total > deposit) {
    choices.push({ id: PaymentOption.DEPOSIT, value: deposit });
  }
  return choices.sort((first, second) => first.value - second.value);
}
