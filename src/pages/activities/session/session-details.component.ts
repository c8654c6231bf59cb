import { Component, computed, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { DatesService } from '@app/core/time/dates.service';
import { ApplicationService } from '@app/core/session/application.service';
import { instanceOrNull } from '@app/models/common/instance-or-null';
import { CourseSession } from '@app/models/courses/course-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import type { UserSession } from '@app/services/activities/sessions.service';
import { VenuesService } from '@app/services/venues/venues.service';
import type { OccupancyData } from '@app/shared/pipes/bookings/occupancy-data';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { from } from 'rxjs';
import type { SessionAction } from './session-actions';

/** What, when, where and with whom, with a menu of all that can be done. Stands first in the `.details` of a session. */
@Component({
  selector: 'session-details',
  imports: [SharedComponentsModule],
  templateUrl: './session-details.component.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SessionDetailsComponent {
  private readonly datesService = inject(DatesService);

  readonly session = input.required<UserSession>();
  readonly actions = input.required<readonly SessionAction[]>();

  readonly selectedAction = output<ActivityBookingAction>();

  protected readonly menu = computed(() => this.actions().filter(({ id }) => id !== ActivityBookingAction.GO_HOME));
  protected readonly day = computed(() => this.datesService.getShortDateWithWeekday(this.session().startTimestamp));
  protected readonly hasMultipleVenues = toSignal(from(inject(VenuesService).centerHasMultipleVenues()));
  /** What only a booking has. */
  protected readonly booking = computed(() => instanceOrNull(this.session(), ActivitySessionAttended));

  protected readonly occupancyData = computed((): OccupancyData => {
    const { userInfo, nInscribed, nCapacity, nWaitingList, nCapacityWaitingList } = this.session();
    return {
      attending: userInfo.attending,
      onWaitingList: userInfo.waiting,
      allowShowAttendance: ApplicationService.center()?.allowShowAttendance ?? false,
      nInscribed,
      nCapacity,
      nInscribedWaitingList: nWaitingList,
      nCapacityWaitingList,
      error: userInfo.error,
    };
  });
  /** Too few people yet for the session to take place. */
  protected readonly isInDoubt = computed(() => {
    const session = this.session();
    return !(session instanceof CourseSession) && !session.inscribedUsersAreEnoughForConfirmation();
  });
  protected readonly occupancyColor = computed(() => {
    const session = this.session();
    if (session instanceof CourseSession) return '';
    const canWait = session instanceof ActivitySessionOption && session.canJoinToWaitingList();
    if (session.userInfo.waiting || canWait) return 'yellow__color';
    return !this.isInDoubt() && (session.userInfo.attending || session.canJoin()) ? 'green__color' : 'error__color';
  });
}
