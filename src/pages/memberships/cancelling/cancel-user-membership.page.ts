import { Component, computed, DestroyRef, effect, inject, linkedSignal, untracked } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { centerNow } from '@app/core/time/center-now';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { MembershipService } from '@app/services/memberships/membership.service';
import { controlState } from '@app/shared/forms/control-state';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CancelMembershipCase } from '@app/use-cases/memberships/cancel-membership.case';
import { TranslateService } from '@ngx-translate/core';
import { isSameDay, max, startOfDay } from 'date-fns';

const { NOT_ENOUGH_USE, MOVE_TO_OTHER_SITE, OTHER_REASON, MEMBERSHIP_TOO_EXPENSIVE, USER_INJURY } = CancelMembershipReason;
const REASONS = [NOT_ENOUGH_USE, MOVE_TO_OTHER_SITE, OTHER_REASON, MEMBERSHIP_TOO_EXPENSIVE, USER_INJURY];

/** Ends a membership: its last day, the reason, and the way back. */
@Component({
  selector: 'app-cancel-user-membership',
  imports: [SharedComponentsModule],
  templateUrl: './cancel-user-membership.page.html',
  styleUrl: './cancel-user-membership.page.css',
})
export class CancelUserMembershipPage {
  private readonly cancelMembershipCase = inject(CancelMembershipCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly membershipService = inject(MembershipService);
  private readonly changeService = inject(ChangeService);
  private readonly translateService = inject(TranslateService);
  protected readonly routingService = inject(RoutingService);

  private readonly state = pageState('idUserMembership');
  private readonly id = computed(() => this.state()?.idUserMembership);
  protected readonly userMembership = load({
    params: this.id,
    ask: (id) => this.membershipService.getMyMembership(id),
  });
  private readonly commitmentDate = computed(() => this.userMembership.value()?.commitmentDate ?? '');

  protected readonly minCancellationDate = computed(
    () => {
      const today = startOfDay(centerNow());
      return this.commitmentDate() ? max([parseDate(this.commitmentDate()), today]) : today;
    },
    { equal: isSameDay },
  );
  /** Begun anew for another membership only: a reload and a new day keep what was typed. */
  protected readonly form = computed(() => {
    this.id();
    return new FormGroup({
      commitmentDate: new FormControl(this.commitmentDate() ? parseDate(this.commitmentDate()) : null),
      cancellationDate: new FormControl(untracked(this.minCancellationDate)),
      reason: new FormControl<CancelMembershipReason | null>(null),
      otherReason: new FormControl(''),
    });
  });
  protected readonly reasons = computed(() =>
    REASONS.map((id) => ({ id, text: this.translateService.instant(`user_cancel_membership_reason.${id}`) })),
  );
  private readonly reason = controlState(computed(() => this.form().controls.reason));
  private readonly otherReason = controlState(computed(() => this.form().controls.otherReason));
  protected readonly isOtherReason = computed(() => this.reason().value === OTHER_REASON);
  protected readonly canCancel = computed(
    () => this.reason().value !== null && (!this.isOtherReason() || String(this.otherReason().value ?? '').trim() !== ''),
  );
  /** Why the centre refused; the next answer takes its place. */
  protected readonly error = linkedSignal({ source: this.form, computation: () => '' });
  private readonly goBack = goBackIfShown();

  constructor() {
    GoogleAnalyticsService.trackRoute('Cancel memberships');
    effect(() => {
      const [earliest, day] = [this.minCancellationDate(), this.form().controls.cancellationDate];
      if (day.value && day.value < earliest) day.setValue(earliest);
    });
  }

  protected readonly cancelMembership = action(
    async () => {
      const [id, { cancellationDate, otherReason, reason }] = [this.id(), this.form().value];
      if (!id || !cancellationDate || !reason || !this.canCancel() || this.form().invalid) return;
      this.error.set('');
      const cancel = () => this.cancelMembershipCase.execute(id, cancellationDate, reason, otherReason ?? '');
      const result = await this.userMembership.change(cancel, (now, before) =>
        this.cancelMembershipCase.found(now, before, cancellationDate),
      );
      const isDone = result.success === ResponseStatus.SUCCESS;
      this.error.set(result.message ?? '');
      if (isDone || this.destroyRef.destroyed) this.changeService.tell(result, 'action_performed_successfully');
      if (isDone) await this.goBack();
    },
    () => this.userMembership,
  );
}
