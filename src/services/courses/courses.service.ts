import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ApplicationService } from '@app/core/session/application.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { PastBooking } from '@app/models/bookings/past-booking';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { readFlag } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import type { CourseListItem } from '@app/models/courses/course-list-item';
import type { CourseOption } from '@app/models/courses/course-option';
import type { CourseUserAttended } from '@app/models/courses/course-user-attended';
import type { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import { map, type Observable, switchMap } from 'rxjs';
import { BookingCategoriesService, onlyAvailableOnline } from '../bookings/booking-categories.service';
import { PastBookingBuilder } from '../bookings/past-booking.builder';
import { UpcomingBookingBuilder } from '../bookings/upcoming-booking.builder';
import { CourseBuilder } from './course.builder';
import { UserCourseBuilder } from './user-course.builder';

/** A course as it stands for the member. */
export type UserCourse = CourseOption | CourseUserAttended | CourseUserOnWaitingList;

/** Series of sessions that a member joins as a whole. Lists are null without an answer. */
@Service()
export class CoursesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly courseBuilder = inject(CourseBuilder);
  private readonly pastBookingBuilder = inject(PastBookingBuilder);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly toasterService = inject(ToasterService);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);
  private readonly userCourseBuilder = inject(UserCourseBuilder);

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
    return this.getCourses((courses) => this.upcomingBookingBuilder.buildFutureCourses(courses));
  }

  getPastCourses(): Observable<PastBooking[] | null> {
    return this.getCourses((courses) => this.pastBookingBuilder.buildPastCourses(courses));
  }

  /** The courses of a category, by name. */
  getCoursesAvailable(idCategory: number): Observable<CourseListItem[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getCoursesAvailableUrl(), { id_course_category: idCategory })
      .pipe(map(withData((data) => this.courseBuilder.buildCourses(data['courses']))));
  }

  /** False when there is no such course any more: the member has been told. */
  getUserCourse(idCourse: number): Observable<UserCourse | false | null> {
    return this.authService.callAsMember(this.apiRoutes.getUserCourseUrl(), { id_course: idCourse }).pipe(
      map((reply) => {
        const course: Reply | undefined = replyData(reply)?.['course'];
        if (!course) return reply && this.tellNoCourse();
        if (readFlag(course['is_user_attending'])) return this.userCourseBuilder.buildCourseUserAttendedFromAPI(course);
        return readFlag(course['is_user_waiting']) || readFlag(course['is_user_in_draw'])
          ? this.userCourseBuilder.buildCourseUserOnWaitingListFromApi(course)
          : this.userCourseBuilder.buildCourseOptionFromAPI(course);
      }),
    );
  }

  async getCourseCategories(onlyOnline = false): Promise<CourseCategory[] | null> {
    const courses = (await this.bookingCategoriesService.getAll())?.courses ?? null;
    return courses && onlyOnline ? onlyAvailableOnline(courses) : courses;
  }

  /** Whether the member can pay it now, with credit or online. In a template it follows both. */
  canPayCourse(course: CourseUserAttended): boolean {
    const center = ApplicationService.center();
    if (!center || course.isScheduledPayment() || !course.canPay || course.dueToPay <= 0) return false;
    const hasCredit = center.hasCreditEnabled && (this.sessionRecords.member()?.credit ?? 0) >= course.dueToPay;
    return hasCredit || center.hasOnlinePaymentsEnabled();
  }

  private tellNoCourse(): false {
    this.toasterService.showErrorMessage();
    return false;
  }

  private getCourses<Booking>(build: (courses: unknown) => Promise<Booking[]>): Observable<Booking[] | null> {
    return this.authService.callAsMember(this.apiRoutes.getCourses(), asAuthor).pipe(
      switchMap(async (reply) => {
        const data = replyData(reply);
        return data && build(data['courses']);
      }),
    );
  }
}
