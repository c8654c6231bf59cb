import { inject, Service } from '@angular/core';
import { LanguageService } from '@app/core/language/language.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { readAge } from '@app/models/sessions/calendar/age-limits';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { ActivityAlertIconPipe } from '@app/shared/pipes/bookings/activity-alert-icon.pipe';
import { ActivityBadgeColorPipe } from '@app/shared/pipes/bookings/activity-badge-color.pipe';
import { ActivityOccupancyTextPipe } from '@app/shared/pipes/bookings/activity-occupancy-text.pipe';
import { ActivityStateTextPipe } from '@app/shared/pipes/bookings/activity-state-text.pipe';
import { BuildActivityIconItemsPipe } from '@app/shared/pipes/bookings/build-activity-icon-items.pipe';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

export interface ActivitySessionRow {
  idActivityCalendar: number;
  idActivity: number;
  textRowData: TextRowDto;
}

/** Turns the sessions of the calendar into records, and those into the rows of their lists. */
@Service()
export class ActivityCalendarBuilder {
  private readonly activityAlertIconPipe = inject(ActivityAlertIconPipe);
  private readonly activityBadgeColorPipe = inject(ActivityBadgeColorPipe);
  private readonly applicationService = inject(ApplicationService);
  private readonly buildActivityIconItems = inject(BuildActivityIconItemsPipe);
  private readonly datesService = inject(DatesService);
  private readonly languageService = inject(LanguageService);
  private readonly occupancyTextPipe = inject(ActivityOccupancyTextPipe);
  private readonly stateTextPipe = inject(ActivityStateTextPipe);
  private readonly translateService = inject(TranslateService);

  buildActivitySessionDto(entry: Reply): ActivitySessionDto {
    const info = entry['user_info'];
    return ActivitySessionDto.of({
      idActivityCalendar: readNumber(entry['id_activity_calendar']),
      idActivity: readNumber(entry['id_activity']),
      idCategory: readNumber(entry['id_category_activity']),
      cancelled: readFlag(entry['cancelled']),
      nameActivity: readText(entry['name_activity']),
      startTimestamp: readText(entry['start_timestamp']),
      endTimestamp: readText(entry['end_timestamp']),
      nInscribed: readNumber(entry['n_inscribed']),
      nCapacity: readNumber(entry['n_capacity']),
      nInscribedOnWaitingList: readNumber(entry['n_waiting_list']),
      nCapacityWaitingList: readNumber(entry['n_capacity_waiting_list']),
      coachName: readText(entry['trainer_name']),
      image: readText(entry['image']),
      userInfo: {
        canJoin: readFlag(info?.can_join),
        attending: readFlag(info?.user_attending),
        waiting: readFlag(info?.user_waiting),
        error: readNumber(info?.errors),
      },
      idLanguage: readNumber(entry['id_language']) || null,
      venues: readList(entry['blocked_venues']).map((venue) => ({
        id: readNumber(venue['id_venue']),
        name: readText(venue['name_venue']),
      })),
      minAge: readAge(entry['min_age']),
      maxAge: readAge(entry['max_age']),
    });
  }

  /** A month may hold a thousand sessions: centre and languages are read once, and a row is built when it is first shown. */
  async buildTextRowDTOs(sessions: readonly ActivitySessionDto[], now = new Date()): Promise<ActivitySessionRow[]> {
    if (!sessions.length) return [];
    const [appData, languages] = await Promise.all([
      firstValueFrom(this.applicationService.getApplicationData()),
      firstValueFrom(this.languageService.getLanguages()),
    ]);
    const languageNames = new Map(languages.map(({ id, name }) => [id, this.translateService.instant(name) as string]));
    const build = (session: ActivitySessionDto): TextRowDto => ({
      ...this.buildRow(session, appData?.allowShowAttendance ?? false, parseDate(session.endTimestamp) <= now),
      languageName: (session.idLanguage && languageNames.get(session.idLanguage)) || '',
    });
    return sessions.map((session) => {
      let row: TextRowDto | undefined;
      return {
        idActivityCalendar: session.idActivityCalendar,
        idActivity: session.idActivity,
        get textRowData() {
          return (row ??= build(session));
        },
      };
    });
  }

  private buildRow(session: ActivitySessionDto, allowShowAttendance: boolean, isOver: boolean): TextRowDto {
    const { cancelled } = session;
    const stateText = this.stateTextPipe.transform(session, allowShowAttendance);
    return {
      startTexts: [session.startTimestamp, session.endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time)),
      title: session.nameActivity,
      colorTextColor: this.buildActivityIconItems.getOccupancyColor(session),
      colorTextForm: this.buildActivityIconItems.getOccupancyForm(session),
      colorText: cancelled ? '' : this.occupancyTextPipe.getText(session, allowShowAttendance),
      circleIcon: session.isUserInscribedOrOnWaitingList() ? 'fas fa-check' : '',
      circleIconBackground: this.activityBadgeColorPipe.transform(session),
      badgeText: cancelled ? this.translateService.instant('cancelled') : '',
      badgeColor: cancelled ? 'error__background' : '',
      endIcon: cancelled ? '' : 'fal fa-users',
      littleIcon: this.activityAlertIconPipe.transform(session),
      showArrow: true,
      isDisabled: isOver,
      hiddenText: isOver ? this.translateService.instant('session_over') : stateText,
    };
  }
}
