import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { escapeMarkup } from '@app/core/utilities/escape-markup';
import type { MyIds } from '@app/models/accounts/my-ids';
import { readCode, readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import type { CourseSession } from '@app/models/courses/course-session';
import type { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import type { DeletedUserActivitySession } from '@app/models/sessions/deleted-user-activity-session';
import type { SessionTicketQRsData } from '@app/models/sessions/session-ticket-qrs-data';
import { WaitingListMode, type WaitingListSettings } from '@app/models/sessions/waiting-list';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { SessionBuilder } from './session.builder';

/** To be booked, booked, or a day of a course. */
export type UserSession = ActivitySessionOption | ActivitySessionAttended | CourseSession;

export interface SessionTicketQRsResult {
  sessionTicketQRsData: SessionTicketQRsData | null;
  /** Why there are none. */
  errorText: string | null;
}

/** One session of the calendar. Null stands for no answer. */
@Service()
export class SessionsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly centerPlaces = inject(CenterPlaces);
  private readonly sessionBuilder = inject(SessionBuilder);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** As the member stands to it. False when there is no such session any more: the member has been told. */
  getUserSession(idActivityCalendar: number): Observable<UserSession | false | null> {
    const url = this.apiRoutes.getUserActivityCalendarUrl();
    return this.authService.callAsMember(url, { id_activity_calendar: idActivityCalendar }).pipe(
      // The reply has only the ids of its resources.
      tap({ subscribe: () => this.centerPlaces.preload() }),
      switchMap((reply) => {
        const session: Reply | undefined = replyData(reply)?.['activity_calendar'];
        return session ? this.buildSession(session) : of(reply && this.tellNoSession());
      }),
    );
  }

  /** A booking that was cancelled. False when there is none: the member has been told. */
  getDeletedSessionBooking(idActivityCalendar: number): Observable<DeletedUserActivitySession | false | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_activity_calendar: idActivityCalendar });
    return this.authService.callAsMember(this.apiRoutes.getUserDeletedActivityBookingUrl(), params).pipe(
      map((reply) => {
        const booking: Reply | undefined = replyData(reply)?.[0];
        return booking ? this.sessionBuilder.buildDeletedUserActivitySession(booking) : reply && this.tellNoSession();
      }),
    );
  }

  /** For whoever has the link: its signature stands in for a signed-in member. */
  getSessionTicketQRsData(
    idApplication: number,
    idUser: number,
    idActivityCalendar: number,
    signature: string,
  ): Observable<SessionTicketQRsResult | null> {
    const url = this.apiRoutes.getActivityQRsDataUrl(idActivityCalendar, idUser);
    const params = { signature, action_by: idUser, id_application: idApplication };
    return this.authService.callApi(url, ApiMethod.GET, params).pipe(
      map((reply) => {
        if (!reply) return null;
        const error = replyError(reply);
        if (error) return { sessionTicketQRsData: null, errorText: this.translateService.instant(`error.${error}`) };
        const info: Reply = reply['data']?.activity_calendar_qrs_info ?? {};
        const sessionTicketQRsData = {
          activityName: readText(info['activity_name']),
          userFullName: readText(info['user_full_name']),
          startTimestamp: readText(info['start_timestamp']),
          endTimestamp: readText(info['end_timestamp']),
          ticketQRs: readList<string>(info['qr_codes']),
          totalDueToPay: readNumber(reply['data']?.total_due_to_pay),
        };
        return { sessionTicketQRsData, errorText: null };
      }),
    );
  }

  getWaitingListSettings(): Observable<WaitingListSettings | null> {
    return this.authService.callAsMember(this.apiRoutes.getWaitingListSettingsUrl(), asAuthor, ApiMethod.GET).pipe(
      map((reply) => {
        const data = replyData(reply);
        return (
          data && {
            // Whoever takes a list for an open one books and pays a place without being asked.
            mode: readCode(WaitingListMode, data['waiting_list_mode'], WaitingListMode.ORDERED),
            minutesToDecide: readNumber(data['minutes_to_decide']),
          }
        );
      }),
    );
  }

  private buildSession(reply: Reply): Promise<UserSession> {
    const session = { ...reply, description: this.describe(reply) };
    const vouchers = readList(reply['worthwhile_vouchers']).map((voucher) => ({
      idVoucher: readNumber(voucher['voucher_id']),
      name: readText(voucher['voucher_name']),
      percentageSaved: readNumber(voucher['percentage_saved']),
    }));
    if (readFlag(reply['is_course'])) return this.sessionBuilder.buildCourseSessionFormApi(session);
    return readFlag(reply['user_info']?.user_attending)
      ? this.sessionBuilder.buildActivitySessionAttendedFromApi(session, vouchers)
      : this.sessionBuilder.buildActivitySessionOptionFromApi(session, vouchers);
  }

  /** The trainer's name is a text. So is many a description: below that name it keeps its line breaks as a paragraph. */
  private describe(reply: Reply): string {
    const trainer = readText(reply['trainer_name']);
    const line = trainer && `<p><strong>${this.translateService.instant('trainer')}: </strong>${escapeMarkup(trainer)}</p>`;
    const text = readText(reply['description']);
    return line + (text && !/<\w/.test(text) ? `<p>${text}</p>` : text);
  }

  private tellNoSession(): false {
    this.toasterService.showErrorMessage();
    return false;
  }
}
