import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { UpcomingBookingBuilder } from '@app/models/bookings/upcoming-booking.builder';
import { replyData } from '@app/models/common/reply-data';
import { type Observable, switchMap } from 'rxjs';

/** Series of sessions that a member joins as a whole. Lists are null without an answer. */
@Service()
export class CoursesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);

  getMyWaitingListCourses(): Observable<UpcomingBooking[] | null> {
    return this.authService.callAsMember(this.apiRoutes.getMyWaitingListCoursesUrl()).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        return data && this.upcomingBookingBuilder.buildActivityAndCourseBookings(data['courses'], BookingType.COURSE, true);
      }),
    );
  }

  /** The member's courses that have not ended. */
  getFutureCourses(): Observable<UpcomingBooking[] | null> {
    return this.authService.callAsMember(this.apiRoutes.getCourses(), asAuthor).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        return data && this.upcomingBookingBuilder.buildFutureCourses(data['courses']);
      }),
    );
  }
}
