import { Component, DestroyRef, inject, input, linkedSignal, model, output } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { ApplicationService } from '@app/core/session/application.service';
import { countDownTo } from '@app/core/time/count-down-to';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { ActivitySessionOption, EquipmentOption } from '@app/models/sessions/activity-session-option';
import { SessionJoinError } from '@app/models/sessions/session-join-error';
import { type WaitingListEnrollmentType, WaitingListMode } from '@app/models/sessions/waiting-list';
import { ActivityWodComponent } from '@app/pages/workouts/activity-wod.component';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { SessionsService } from '@app/services/activities/sessions.service';
import { ActivityJoinCase, ActivityJoinType } from '@app/use-cases/activities/activity-join.case';
import { ActivityLeaveCase, ActivityLeaveType } from '@app/use-cases/activities/activity-leave.case';
import { firstValueFrom } from 'rxjs';
import type { LoadedSession, SessionLoad } from '../loaded-session';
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
          [canJoin]="page().isCurrent()"
          [(equipment)]="equipment"
          [secondsToOpening]="secondsToOpening()"
          [(session)]="session"
          (join)="join()"
          (selectedAction)="selectedActionId.set($event)"
        />
      }
    }
  `,
})
export class ActivitySessionOptionComponent {
  private readonly activityJoinCase = inject(ActivityJoinCase);
  private readonly activityLeaveCase = inject(ActivityLeaveCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly loaderService = inject(LoaderService);
  private readonly sessionsService = inject(SessionsService);

  readonly loaded = input.required<LoadedSession<ActivitySessionOption>>();
  readonly page = input.required<SessionLoad>();
  readonly actions = input.required<readonly SessionAction[]>();
  readonly selectedActionId = model.required<ActivityBookingAction>();

  /** The member waits no longer. */
  readonly left = output();

  protected readonly Action = ActivityBookingAction;
  /** With the guests and the discount that the member has added. They stay while another section is shown, and on a reload. */
  protected readonly session = linkedSignal<ActivitySessionOption, ActivitySessionOption>({
    source: () => this.loaded().session,
    computation: (loaded, previous) => {
      const session = loaded.copy();
      if (previous) session.repeatChoices(previous.value);
      return session;
    },
  });
  protected readonly equipment = linkedSignal<EquipmentOption[], EquipmentOption | null>({
    source: () => this.loaded().session.equipment,
    computation: (options, previous) =>
      options.find(({ booked, id }) => !booked && id === previous?.value?.id) ?? options[0] ?? null,
  });

  /** The server's fresh seconds, however many. When they are over, the session can be booked. */
  protected readonly secondsToOpening = countDownTo(
    () => {
      const { opensAt, userInfo } = this.loaded().session;
      return userInfo.error === SessionJoinError.UNABLE_TO_BOOK_BEFORE_DATETIME ? opensAt : null;
    },
    () => this.page().reload(),
  );

  protected readonly section = sessionSections(this.selectedActionId, async (selected) => {
    if (selected === ActivityBookingAction.DELETE_BOOKING) await this.leaveWaitingList();
  });

  protected readonly join = action(async () => {
    const [session, equipment] = [this.session(), this.equipment()];
    const type = session.canJoin() ? ActivityJoinType.JOIN_STANDARD : ActivityJoinType.JOIN_WAITING_LIST;
    const formValues = await this.activityJoinCase.getFormData(type, session, ApplicationService.center()!);
    if (!formValues) return;
    const enrollmentType = type === ActivityJoinType.JOIN_WAITING_LIST ? await this.askEnrollmentType() : null;
    if (enrollmentType === undefined) return;
    const request = () => this.activityJoinCase.execute(session, formValues, type, { equipment, enrollmentType });
    const result = await this.page().change(request, (now) => this.activityJoinCase.found(type, now && now.session));
    // Once its dialog is closed, nothing is in the way of the next tap.
    void this.activityJoinCase.handleResponse(result);
  }, this.page);

  private readonly leaveWaitingList = action(async () => {
    const type = ActivityLeaveType.FROM_WAITING_LIST;
    if (!(await this.activityLeaveCase.confirmationDialog(type))) return;
    const request = () => this.activityLeaveCase.execute(this.session().idSession, type);
    const result = await this.page().change(request, (now) => this.activityLeaveCase.found(type, now && now.session));
    this.activityLeaveCase.responseHandler(result);
    if (result.success === ResponseStatus.SUCCESS && !this.destroyRef.destroyed) this.left.emit();
  }, this.page);

  /**
   * How the member wants to get a place of an ordered list; null for a list that asks nobody. Undefined: the member has
   * turned back, or nobody knows what the list does. It may book and charge by itself.
   */
  private async askEnrollmentType(): Promise<WaitingListEnrollmentType | null | undefined> {
    if (this.featureFlagsService.getUndoneFeatureFlagsFromCache()?.includes(FeatureFlag.WAITING_LIST)) return null;
    const settings = await firstValueFrom(withLoader(this.loaderService, this.sessionsService.getWaitingListSettings()));
    if (!settings) return undefined;
    if (settings.mode === WaitingListMode.OPEN) return null;
    const dialog = () => import('./activity-enrollment-type.dialog').then((m) => m.ActivityEnrollmentTypeDialog);
    return this.dialogService.open<WaitingListEnrollmentType>(dialog, { data: settings.minutesToDecide });
  }
}
