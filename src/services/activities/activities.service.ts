import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import type { Language, LanguageId } from '@app/models/center/language';
import { readList } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import type { Sent } from '@app/models/common/use-case-result';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { isForAge } from '@app/models/sessions/calendar/age-limits';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import type { ActivityFilterInfo } from '@app/shared/popovers/activity-filter-info';
import { map, type Observable, switchMap } from 'rxjs';
import { BookingCategoriesService, onlyAvailableOnline } from '../bookings/booking-categories.service';
import { UpcomingBookingBuilder } from '../bookings/upcoming-booking.builder';
import { ActivityCalendarBuilder, type ActivitySessionRow } from './activity-calendar.builder';

export interface SessionsOfLanguage {
  languageId?: LanguageId | null;
  sessions: ActivitySessionDto[];
}

export interface RowsOfLanguage {
  textRowData: ActivitySessionRow[];
  /** The language's name; none when no language is chosen. */
  language?: string;
}

/** The centre's classes and the member's places in them. Lists are null without an answer. */
@Service()
export class ActivitiesService {
  private readonly activityCalendarBuilder = inject(ActivityCalendarBuilder);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly datesService = inject(DatesService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly upcomingBookingBuilder = inject(UpcomingBookingBuilder);

  /** Sessions of activities and of courses. */
  getMyActivityCourseBookings(): Observable<UpcomingBooking[] | null> {
    return this.loadBookings(this.apiRoutes.getMyActivitiesUrl(), false);
  }

  getMyWaitingListActivities(): Observable<UpcomingBooking[] | null> {
    return this.loadBookings(this.apiRoutes.getMyWaitingListActivitiesUrl(), true);
  }

  /** The sessions from one day to another, of one category or of all. */
  getActivitySessions(start: Date, idCategory: number | null, end = start): Observable<ActivitySessionDto[] | null> {
    const params = {
      start_timestamp: this.datesService.getDateMonthYearNumericFormat(start),
      end_timestamp: this.datesService.getDateMonthYearNumericFormat(end),
      ...(idCategory === null ? {} : { id_category_activity: idCategory }),
    };
    return this.authService.callAsMember(this.apiRoutes.getActivitiesCalendarUrl(), params).pipe(
      map((reply) => {
        const data = replyData(reply);
        return (
          data &&
          readList(data['activities_calendar']).map((entry) => this.activityCalendarBuilder.buildActivitySessionDto(entry))
        );
      }),
    );
  }

  /** Writes to everybody booked into a session. */
  sendMessage(idActivityCalendar: number, message: string): Promise<Sent> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_activity_calendar: idActivityCalendar, message });
    return this.authService.send(this.apiRoutes.activitiesSendMessageUrl(), params, { errors: '', hasOwnLoader: true });
  }

  async getActivityCategories(online = false): Promise<ActivityCategory[]> {
    const categories = await this.bookingCategoriesService.getActivityCategories();
    return online ? onlyAvailableOnline(categories) : categories;
  }

  activitySessionsFilter(session: ActivitySessionDto, filter: ActivityFilterInfo): boolean {
    const { selectedVenue, selectedCategory, selectedLanguages, showOnlyMyAge } = filter;
    return (
      (!selectedVenue || session.venues.some(({ id }) => id === selectedVenue.id)) &&
      (!selectedCategory || session.idCategory === selectedCategory.id) &&
      (!showOnlyMyAge || isForAge(this.sessionRecords.member()?.age ?? 0, session)) &&
      (!selectedLanguages.length || selectedLanguages.some(({ id }) => id === session.idLanguage))
    );
  }

  /** One group of all sessions, or one for each language when some are chosen. */
  sortAndGroupFilteredSessionsByLanguage(
    { selectedLanguages }: ActivityFilterInfo,
    sessions: ActivitySessionDto[],
  ): SessionsOfLanguage[] {
    if (!selectedLanguages.length) return sessions.length ? [{ sessions }] : [];
    const languages = new Set(sessions.map(({ idLanguage }) => idLanguage));
    return [...languages].map((languageId) => ({
      languageId,
      sessions: sessions.filter(({ idLanguage }) => idLanguage === languageId),
    }));
  }

  /** The same for rows, in the order in which the languages were chosen. */
  getSortedActivityRows(
    rows: ActivitySessionRow[],
    languages: readonly Language[],
    sessions: readonly ActivitySessionDto[],
  ): RowsOfLanguage[] {
    if (!languages.length) return rows.length ? [{ textRowData: rows }] : [];
    const languageOf = new Map(sessions.map(({ idActivityCalendar, idLanguage }) => [idActivityCalendar, idLanguage]));
    return languages
      .map(({ id, name }) => ({
        textRowData: rows.filter(({ idActivityCalendar }) => languageOf.get(idActivityCalendar) === id),
        language: name,
      }))
      .filter(({ textRowData }) => textRowData.length > 0);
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
