import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { isSentQuietly } from '@app/core/loading/changes';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import type { PastBooking } from '@app/models/bookings/past-booking';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { AppModule } from '@app/models/center/app-data';
import { parseDate } from '@app/models/common/parse-date';
import { readList } from '@app/models/common/read';
import { replyData, withData } from '@app/models/common/reply-data';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { defer, from, map, type Observable, switchMap } from 'rxjs';
import { ActivitiesService } from '../activities/activities.service';
import { CoursesService } from '../courses/courses.service';
import { PacksService } from '../packs/packs.service';
import { type BookingCategories, BookingCategoriesService, onlyAvailableOnline } from './booking-categories.service';
import { FutureBookingBuilder } from './future-booking.builder';
import { NextBookingsRequest } from './next-bookings-request';
import { PastBookingBuilder } from './past-booking.builder';
import { UpcomingBookingBuilder } from './upcoming-booking.builder';

/** The number of categories or courses from which a list offers a search. */
export const MIN_ITEMS_FOR_SEARCH = 10;

export interface PastBookingsMonth {
  monthYear: string;
  bookings: PastBooking[];
}

const PAYMENT_ITEM_TYPES: Readonly<Record<BookingType, { full: PaymentItemType; deposit: PaymentItemType }>> = {
  [BookingType.RESOURCE]: { full: PaymentItemType.RESOURCE, deposit: PaymentItemType.RESOURCE_DEPOSIT },
  [BookingType.ACTIVITY]: { full: PaymentItemType.ACTIVITY_FULL, deposit: PaymentItemType.ACTIVITY_DEPOSIT },
  [BookingType.COURSE]: { full: PaymentItemType.COURSE, deposit: PaymentItemType.COURSE_DEPOSIT },
  [BookingType.PACK]: { full: PaymentItemType.PACK_DEPOSIT, deposit: PaymentItemType.PACK_DEPOSIT },
};

/**
 * What spans all kinds of bookings. A list is null without an answer, so that a page never tells a member that they have
 * no bookings when nobody knows.
 */
@Service()
export class UnifyBookingsService {
  private readonly activitiesService = inject(ActivitiesService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly applicationService = inject(ApplicationService);
  private readonly authService = inject(AuthService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly futureBookingBuilder = inject(FutureBookingBuilder);
  private readonly nextBookingsRequest = inject(NextBookingsRequest);
  private readonly packsService = inject(PacksService);
  private readonly pastBookingBuilder = inject(PastBookingBuilder);
  private readonly toasterService = inject(ToasterService);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);

  static filterCategoriesToGetOnlyThoseAvailableOnline = onlyAvailableOnline;

  static getBookingTypeForPreparePayments(type: BookingType, isDeposit = false): PaymentItemType | null {
    return PAYMENT_ITEM_TYPES[type]?.[isDeposit ? 'deposit' : 'full'] ?? null;
  }

  loadAllCategories(): Observable<BookingCategories | null> {
    return defer(() => from(this.bookingCategoriesService.loadAll()));
  }

  /** The next bookings and places on waiting lists, by their start. */
  getMyUpcomingBookings(): Observable<FutureBooking[] | null> {
    return this.nextBookingsRequest.send().pipe(
      map(({ result, answeredAt }) => {
        const data = replyData(result);
        if (!data) return null;
        // A course as a whole; its sessions come as activities.
        const bookings = readList(data['bookings']).filter(({ type }) => type !== BookingType.COURSE);
        return [
          ...bookings.map((row) => this.futureBookingBuilder.buildFutureBookingFromApi(row, answeredAt)),
          ...readList(data['in_waiting_list']).map((row) =>
            this.futureBookingBuilder.buildFutureWaitingListBookingFromApi(row, answeredAt),
          ),
        ].sort((one, other) => startOf(one) - startOf(other));
      }),
    );
  }

  /** One list for each kind of booking. What the centre doesn't have is not asked for. */
  getMyUnpaidAndUpcomingBookings(): Observable<UpcomingBooking[] | null>[] {
    const { ACTIVITIES, COURSES, RESOURCE_BOOKINGS } = AppModule;
    const { activitiesService, applicationService, coursesService } = this;
    return [
      applicationService.askWithModule([RESOURCE_BOOKINGS], () => this.getMyBookings()),
      applicationService.askWithModule([ACTIVITIES, COURSES], () => activitiesService.getMyActivityCourseBookings()),
      applicationService.askWithModule([ACTIVITIES], () => activitiesService.getMyWaitingListActivities()),
      applicationService.askWithModule([COURSES], () => coursesService.getMyWaitingListCourses()),
      applicationService.askWithModule([COURSES], () => coursesService.getFutureCourses()),
      this.packsService.getUserUpcomingPackBookings(),
    ];
  }

  /** The member's upcoming resource bookings. */
  getMyBookings(): Observable<UpcomingBooking[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getMyBookingsUrl())
      .pipe(map(withData((data) => this.upcomingBookingBuilder.buildUpcomingResourceBookingFromApi(data['bookings']))));
  }

  /** The bookings before that time, a page of them. */
  getMyPastBookings(timestamp: string): Observable<PastBooking[] | null> {
    return defer(() => {
      const isQuiet = isSentQuietly();
      return this.authService.callAsMember(this.apiRoutes.getAllTypePastBookingsUrl(), { timestamp }).pipe(
        switchMap(async (reply) => {
          const bookings = replyData(reply)?.['bookings'];
          if (bookings) return this.pastBookingBuilder.buildPastBookingsFromApi(bookings);
          if (reply && !isQuiet) this.toasterService.showErrorMessage();
          return null;
        }),
      );
    });
  }

  getMyCancelledBookings(timestamp?: string): Observable<PastBookingsMonth[] | null> {
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, timestamp });
    return this.authService.callAsMember(this.apiRoutes.getCancelledBookingsUrl(), params).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        if (!data) return null;
        const rows = ['activity_bookings', 'facility_bookings', 'pack_bookings'].flatMap((name) => readList(data[name]));
        return this.orderPastBookings(await this.pastBookingBuilder.buildPastBookingsFromApi(rows, true));
      }),
    );
  }

  /** By month, the newest first. */
  orderPastBookings(bookings: readonly PastBooking[]): PastBookingsMonth[] {
    const months = new Map<string, PastBooking[]>();
    const dated = bookings.map((booking) => ({ booking, start: parseDate(booking.startDate) }));
    for (const { booking, start } of dated.sort((one, other) => other.start.getTime() - one.start.getTime())) {
      const monthYear = this.datesService.getShortMonthAndYear(start, true);
      const ofMonth = months.get(monthYear);
      if (ofMonth) ofMonth.push(booking);
      else months.set(monthYear, [booking]);
    }
    return [...months].map(([monthYear, ofMonth]) => ({ monthYear, bookings: ofMonth }));
  }
}

function startOf({ startTimestamp }: FutureBooking): number {
  return parseDate(startTimestamp).getTime();
}
