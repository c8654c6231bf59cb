import { inject, Service } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { bookedEquipment } from '@app/models/bookings/booked-equipment';
import { BookingType } from '@app/models/bookings/booking-type';
import { PastBooking } from '@app/models/bookings/past-booking';
import { totalToPay, type UserOnBooking } from '@app/models/bookings/user-on-booking';
import { dueOf, hasEnded } from '@app/models/bookings/whole-course';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { readDue } from '@app/models/payment/amount';
import { PaidStatus } from '@app/models/payment/paid-status';
import type { Resource } from '@app/models/resources/resource';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { type Observable, shareReplay } from 'rxjs';
import { SessionBuilder } from '../activities/session.builder';
import { BookingBuilder } from './booking.builder';

@Service()
export class PastBookingBuilder {
  private readonly bookingBuilder = inject(BookingBuilder);
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly datesService = inject(DatesService);
  private readonly sessionBuilder = inject(SessionBuilder);

  async buildPastBookingsFromApi(list: unknown, cancelled = false): Promise<PastBooking[]> {
    const bookings: PastBooking[] = [];
    const resources = this.centerPlaces.getResources().pipe(shareReplay(1));
    for (const row of readList(list)) {
      const isPack = cancelled && row['type'] === BookingType.PACK;
      bookings.push(isPack ? this.buildPackFromApi(row, true) : await this.buildBooking(row, cancelled, resources));
    }
    return bookings;
  }

  buildPackFromApi(row: Reply, cancelled: boolean): PastBooking {
    return PastBooking.of({
      id: readNumber(row['pack_booking_id']),
      name: readText(row['pack_name']),
      startDate: readText(row['start_timestamp']),
      timeOrEndDate: this.bookingBuilder.getBookingTime(row),
      type: BookingType.PACK,
      isCancelled: cancelled,
      totalDueToPay: readNumber(row['price']),
      status: readNumber(row['paid']),
    });
  }

  totalPriceToPay(players: readonly UserOnBooking[]): number {
    return totalToPay(players.filter(({ paidStatus }) => paidStatus !== PaidStatus.PAID));
  }

  /** The whole courses of the member that are over. */
  async buildPastCourses(list: unknown): Promise<PastBooking[]> {
    const now = await this.datesService.getCenterCurrentDateTime();
    return readList(list)
      .filter((course) => hasEnded(course, now))
      .map((course) =>
        PastBooking.of({
          id: readNumber(course['id_activity']),
          name: readText(course['name']),
          startDate: readText(course['first_date']),
          timeOrEndDate: readText(course['last_date']),
          type: BookingType.COURSE,
          totalDueToPay: dueOf(course),
          status: readNumber(course['paid']),
        }),
      );
  }

  private async buildBooking(row: Reply, cancelled: boolean, resources: Observable<Resource[] | null>): Promise<PastBooking> {
    const type: string = row['type'];
    const isSession = type === BookingType.COURSE;
    const isActivity = type === BookingType.ACTIVITY;
    const players = type === BookingType.RESOURCE && !cancelled ? this.bookingBuilder.buildPlayers(row) : null;
    return PastBooking.of({
      id: readNumber(row['id']),
      idWod: readNumber(row['id_wod']) || null,
      name: readText(row['name'] || row['activity_name'] || row['facility_name']),
      startDate: readText(row['start_timestamp']),
      timeOrEndDate: this.bookingBuilder.getBookingTime(row),
      type: type === 'facility' ? BookingType.RESOURCE : (type as BookingType),
      isCancelled: cancelled,
      isSessionCancelled: readFlag(row['cancelled']),
      assisted: readFlag(row['attendance']),
      totalDueToPay: players ? this.totalPriceToPay(players) : readDue(row),
      status: readNumber(row['status']),
      voucherName: readText(row['voucher_name']) || null,
      isResultAdded: isActivity && readFlag(row['user_has_wod_result_for_activity']),
      usersOnBooking: players,
      isSession,
      blockedResources:
        isSession || isActivity
          ? await this.sessionBuilder.buildBlockedResourcesNames(row['blocked_resources'], resources)
          : null,
      equipment: bookedEquipment(row),
      isLateCancelled: readFlag(row['is_late_cancelled_counting_slot']),
    });
  }
}
