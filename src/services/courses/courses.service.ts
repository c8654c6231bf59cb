import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { UpcomingBookingBuilder } from '@app/models/bookings/upcoming-booking.builder';
import { replyData } from '@app/models/common/reply-data';
import { defer, map, type Observable, switchMap } from 'rxjs';

/** Series of sessions that a member joins as a whole. Lists are null without an answer. */
@Service()
export class CoursesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);

  getMyWaitingListCourses(): Observable<UpcomingBooking[] | null> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, id_user: idUser };
      return this.authService.callApiTokenized(this.apiRoutes.getMyWaitingListCoursesUrl(), ApiMethod.POST, params);
    }).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        return data && this.upcomingBookingBuilder.buildActivityAndCourseBookings(data['courses'], BookingType.COURSE, true);
      }),
    );
  }

  /** The member's courses that have not ended. */
  getFutureCourses(): Observable<UpcomingBooking[] | null> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, id_user: idUser, action_by: idUser };
      return this.authService.callApiTokenized(this.apiRoutes.getCourses(), ApiMethod.POST, params);
    }).pipe(
      map((reply) => {
        const data = replyData(reply);
        return data && this.upcomingBookingBuilder.buildFutureCourses(data['courses']);
      }),
    );
  }
}
