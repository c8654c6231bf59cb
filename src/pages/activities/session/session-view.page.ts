import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { load } from '@app/core/loading/load';
import { hasCome } from '@app/core/loading/missing-code';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { CourseSession } from '@app/models/courses/course-session';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { AccessControlService } from '@app/services/access-control/access-control.service';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { SessionsService, type UserSession } from '@app/services/activities/sessions.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { WodsService } from '@app/services/wods/wods.service';
import type { HeaderIconButton } from '@app/shared/components/headers/header-icon-button';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, switchMap } from 'rxjs';
import { CourseSessionComponent } from '../../courses/session/course-session.component';
import { ActivitySessionOptionComponent } from './bookable/activity-session-option.component';
import { ActivitySessionAttendedComponent } from './booked/activity-session-attended.component';
import type { LoadedSession } from './loaded-session';
import { isSection, type SessionAction, sessionActions } from './session-actions';

/** One session, in the view that fits the member's standing on it: to be booked, booked, or a day of a course. */
@Component({
  selector: 'app-session-view',
  imports: [ActivitySessionAttendedComponent, ActivitySessionOptionComponent, CourseSessionComponent, SharedComponentsModule],
  templateUrl: './session-view.page.html',
  styles: `
    .cancelled {
      --picture-filter: grayscale(1);
    }

    /* Nobody knows yet what it shows. */
    .awaited {
      --picture-filter: opacity(0);
    }
  `,
})
export class SessionViewPage {
  private readonly accessControlService = inject(AccessControlService);
  private readonly applicationService = inject(ApplicationService);
  private readonly datesService = inject(DatesService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionsService = inject(SessionsService);
  private readonly translateService = inject(TranslateService);
  private readonly wodsService = inject(WodsService);

  private readonly state = pageState('idSession');

  /** False: there is no such session any more. */
  protected readonly loaded = load({
    params: () => this.state()?.idSession,
    ask: (idSession) =>
      this.sessionsService.getUserSession(idSession).pipe(switchMap(async (session) => session && this.complete(session))),
  });
  protected readonly current = computed(() => this.loaded.value() || undefined);

  /** What the member has begun in a view goes on while the session is loaded again. */
  protected readonly option = computed(() => ofKind(this.current(), ActivitySessionOption));
  protected readonly attended = computed(() => ofKind(this.current(), ActivitySessionAttended));
  protected readonly ofCourse = computed(() => ofKind(this.current(), CourseSession));

  /** Stays while the session is loaded again. */
  protected readonly picture = linkedSignal<LoadedSession | undefined, string>({
    source: this.current,
    computation: (loaded, previous) => loaded?.session.featuredImg ?? previous?.value ?? '',
  });
  protected readonly isCancelled = computed(() => {
    const session = this.current()?.session;
    return session instanceof CourseSession ? session.cancelled : (session?.isCancelled ?? false);
  });

  protected readonly paymentMode = linkedSignal({ source: this.current, computation: () => PaymentOption.FULL });
  protected readonly actions = computed(() => {
    const loaded = this.current();
    return loaded ? sessionActions(loaded, this.paymentMode()) : [];
  });
  /** A section stays open while the session is loaded again. */
  protected readonly selectedActionId = linkedSignal<SessionAction[], ActivityBookingAction>({
    source: this.actions,
    computation: (actions, previous) =>
      actions.find(({ id }) => isSection(id) && id === previous?.value)?.id ?? ActivityBookingAction.GO_HOME,
  });
  protected readonly iconButtons = computed((): HeaderIconButton[] => {
    const isUnpaid = this.current()?.session.paidStatus === PaidStatus.ONLINE_PENDING;
    return this.actions()
      .filter(({ id }) => id !== ActivityBookingAction.GO_TICKETS || !isUnpaid)
      .map(({ id, iconClass, label }) => ({ id, class: iconClass, label: this.translateService.instant(label) }));
  });

  private readonly isShown = pageIsShown();

  constructor() {
    effect(() => {
      if (this.loaded.value() === false) untracked(() => void this.routingService.goToBackPage());
    });
    // However often the session is loaded, its page is seen once.
    const title = linkedSignal<LoadedSession | undefined, string>({
      source: this.current,
      computation: (loaded, previous) => (loaded ? describePage(loaded.session) : (previous?.value ?? '')),
    });
    effect(() => {
      if (title()) GoogleAnalyticsService.trackRoute(title());
    });
  }

  protected async onTimeOver(): Promise<void> {
    if (!this.isShown()) return;
    const isGone = (now: LoadedSession | false) => !(now && now.session instanceof ActivitySessionAttended);
    if (await this.paymentsService.isLost(this.loaded, isGone)) this.goBack();
  }

  /** A page below another one must not close that one. */
  protected goBack(): void {
    if (this.isShown()) void this.routingService.goToBackPage();
  }

  private async complete(session: UserSession): Promise<LoadedSession | null> {
    const hasView = hasCome(loadView(session));
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!center) return null;
    const idWod = session instanceof CourseSession ? null : session.idWod;
    const [now, payable, opensDoors, wod, whiteboard] = await Promise.all([
      this.datesService.getCenterCurrentDateTime(),
      this.findPayable(session),
      session.canIUseReaders() && this.accessControlService.canIUseReaders(session.readers),
      idWod === null ? null : firstValueFrom(this.wodsService.getWod(idWod)),
      idWod === null ? null : firstValueFrom(this.wodsService.getWodDetails(idWod)),
    ]);
    if (!(await hasView)) return null;
    return { session, now, payable, opensDoors, wod, whiteboard };
  }

  private async findPayable(session: UserSession): Promise<PaymentOption[]> {
    if (session instanceof ActivitySessionOption || (session instanceof CourseSession && session.isScheduledPayment())) return [];
    const options = [PaymentOption.FULL, PaymentOption.DEPOSIT];
    const answers = await Promise.all(options.map((option) => this.paymentsService.canPayBooking(session, option)));
    return options.filter((_, index) => answers[index]);
  }
}

/** The code of the session's `@defer` blocks. It comes with the session, since a failed block is never tried again. */
function loadView(session: UserSession): Promise<unknown> {
  if (session instanceof CourseSession) return import('../../courses/session/course-session.component');
  if (session instanceof ActivitySessionAttended) return import('./booked/activity-session-attended.component');
  return import('./bookable/activity-session-option.component');
}

function describePage(session: UserSession): string {
  return `${session instanceof CourseSession ? 'Course' : 'Activity'} session - ${session.name}`;
}

function ofKind<Kind extends UserSession>(loaded: LoadedSession | undefined, kind: new () => Kind): LoadedSession<Kind> | null {
  return loaded?.session instanceof kind ? (loaded as LoadedSession<Kind>) : null;
}
