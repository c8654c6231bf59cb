import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { UpcomingBookingBuilder } from '@app/models/bookings/upcoming-booking.builder';
import { replyData } from '@app/models/common/reply-data';
import { type Observable, switchMap } from 'rxjs';

/** The centre's classes and the member's places in them. Lists are null without an answer. */
@Service()
export class ActivitiesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);

  /** Sessions of activities and of courses. */
  getMyActivityCourseBookings(): Observable<UpcomingBooking[] | null> {
    return this.loadBookings(this.apiRoutes.getMyActivitiesUrl(), false);
  }

  getMyWaitingListActivities(): Observable<UpcomingBooking[] | null> {
    return this.loadBookings(this.apiRoutes.getMyWaitingListActivitiesUrl(), true);
  }

  private loadBookings(url: string, isWaitingList: boolean): Observable<UpcomingBooking[] | null> {
    return this.authService.callAsMember(url).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        return (
          data &&
          this.upcomingBookingBuilder.buildActivityAndCourseBookings(data['activities'], BookingType.ACTIVITY, isWaitingList)
        );
      }),
    );
  }
}
