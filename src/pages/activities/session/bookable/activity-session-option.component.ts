import { Component, DestroyRef, inject, input, linkedSignal, model, output } from '@angular/core';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { RoutingService } from '@app/core/navigation/routing.service';
import { countDownTo, momentIn } from '@app/core/time/count-down-to';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { SessionJoinError } from '@app/models/sessions/session-join-error';
import { ActivityWodComponent } from '@app/pages/workouts/activity-wod.component';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { ActivityLeaveCase, ActivityLeaveType } from '@app/use-cases/activities/activity-leave.case';
import type { LoadedSession } from '../loaded-session';
import type { SessionAction } from '../session-actions';
import { sessionSections } from '../session-sections';
import { SessionTrainingComponent } from '../session-training.component';
import { SessionUsersComponent } from '../session-users.component';
import { ActivitySessionOptionDetailsComponent } from './activity-session-option-details.component';

/** A session that the member has not booked, or waits for. */
@Component({
  selector: 'activity-session-option',
  imports: [ActivitySessionOptionDetailsComponent, ActivityWodComponent, SessionTrainingComponent, SessionUsersComponent],
  template: `
    @switch (section()) {
      @case (Action.GO_USERS) {
        <session-users [users]="session().attendingUsers" />
      }
      @case (Action.GO_WOD) {
        <activity-wod [wod]="loaded().wod!" />
      }
      @case (Action.GO_TRAINING) {
        <session-training [html]="session().trainingDescriptionHtml" />
      }
      @default {
        <activity-session-option-details
          [actions]="actions()"
          [(equipment)]="equipment"
          [secondsToOpening]="secondsToOpening()"
          [(session)]="session"
          (reloadSession)="reloadSession.emit()"
          (selectedAction)="selectedActionId.set($event)"
        />
      }
    }
  `,
})
export class ActivitySessionOptionComponent {
  private readonly activityLeaveCase = inject(ActivityLeaveCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly loaderService = inject(LoaderService);
  private readonly routingService = inject(RoutingService);

  readonly loaded = input.required<LoadedSession<ActivitySessionOption>>();
  readonly actions = input.required<readonly SessionAction[]>();
  readonly selectedActionId = model.required<ActivityBookingAction>();

  readonly reloadSession = output();

  protected readonly Action = ActivityBookingAction;
  /** With the guests and the discount that the member has added. They stay while another section is shown. */
  protected readonly session = linkedSignal(() => this.loaded().session);
  protected readonly equipment = linkedSignal(() => this.loaded().session.equipment[0] ?? null);

  /** The server's fresh seconds, however many. When they are over, the session can be booked. */
  protected readonly secondsToOpening = countDownTo(
    () => {
      const { secondsLimitToBook, userInfo } = this.loaded().session;
      return userInfo.error === SessionJoinError.UNABLE_TO_BOOK_BEFORE_DATETIME ? momentIn(secondsLimitToBook) : null;
    },
    () => this.reloadSession.emit(),
  );

  protected readonly section = sessionSections(this.selectedActionId, async (selected) => {
    if (selected === ActivityBookingAction.DELETE_BOOKING) await this.leaveWaitingList();
  });

  private readonly leaveWaitingList = action(async () => {
    const type = ActivityLeaveType.FROM_WAITING_LIST;
    if (!(await this.activityLeaveCase.confirmationDialog(type))) return;
    const request = () => this.activityLeaveCase.execute(this.session().idSession, type);
    const result = await whileLoading(this.loaderService, request);
    this.activityLeaveCase.responseHandler(result);
    if (this.destroyRef.destroyed) return;
    if (result.success === ResponseStatus.SUCCESS) void this.routingService.goToBackPage();
    else this.reloadSession.emit();
  });
}
