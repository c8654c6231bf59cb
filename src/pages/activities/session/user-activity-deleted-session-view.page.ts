import { Component, computed, effect, inject, untracked } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { PaymentsSectionComponent } from '@app/pages/memberships/payments/payments-section.component';
import { SessionsService } from '@app/services/activities/sessions.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

/** The centre wrote the reason itself. */
const OWN_REASON = 4;

/** A booking that was cancelled: what it was, what was paid, and why it is gone. */
@Component({
  selector: 'app-user-activity-deleted-session-view',
  imports: [PaymentsSectionComponent, SharedComponentsModule],
  template: `
    <ion-content>
      <img-header-buttons [iconButtons]="[home()]" [selectedButton]="home()" />
      <load-state failure="load_failed.booking" shape="text" [of]="booking">
        @if (booking.value(); as session) {
          <div class="details">
            <div class="details__title">
              <h1>{{ session.name }}</h1>
            </div>
            <div class="facts flow">
              <icon-item class="when" icon="fal fa-calendar-alt" itemColor="blue" [text]="day()" />
              <icon-item
                class="when"
                icon="fal fa-clock"
                itemColor="blue"
                [text]="session.startTimestamp | startAndEndTimestamp: session.endTimestamp"
              />
              @if (session.totalPaid) {
                <icon-item icon="fal fa-credit-card" itemColor="dark" [text]="session.totalPaid | price" />
              }
            </div>
            @if (session.transactions.length) {
              <payments-section
                headerBackgroundColor="transparent"
                [hideStickyPosition]="true"
                [paymentsAndText]="{ text: 'receipts' | translate, payments: session.transactions }"
              />
            }
            <info-notice [text]="'booking_cancelled' | translate" />
            @if (reason()) {
              <h2>{{ 'reason' | translate }}</h2>
              <p>{{ reason() }}</p>
            }
          </div>
        }
      </load-state>
    </ion-content>
  `,
})
export class UserActivityDeletedSessionViewPage {
  private readonly datesService = inject(DatesService);
  private readonly sessionsService = inject(SessionsService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('idSession');

  /** False: there is no such booking. */
  protected readonly booking = load({
    params: () => this.state()?.idSession,
    ask: (idSession) => this.sessionsService.getDeletedSessionBooking(idSession),
  });

  protected readonly home = computed(() => ({
    id: 0,
    class: 'fal fa-home-lg-alt',
    label: this.translateService.instant('session_buttons.class') as string,
  }));
  protected readonly day = computed(() =>
    this.datesService.getShortDateWithWeekday((this.booking.value() || undefined)?.startTimestamp ?? ''),
  );
  protected readonly reason = computed((): string => {
    const session = this.booking.value();
    if (!session) return '';
    return session.cancelledReasonCode === OWN_REASON
      ? session.cancelledReasonText
      : this.translateService.instant(`activity_session_cancelled_reason.${session.cancelledReasonCode}`);
  });

  constructor() {
    const routingService = inject(RoutingService);
    effect(() => {
      if (this.booking.value() === false) untracked(() => void routingService.goToBackPage());
    });
    const name = computed(() => (this.booking.value() || undefined)?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Deleted activity session - ${name()}`);
    });
  }
}
