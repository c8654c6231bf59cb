import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { action } from '@app/core/actions/action';
import { load } from '@app/core/loading/load';
import { countDownTo } from '@app/core/time/count-down-to';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { SessionsService } from '@app/services/activities/sessions.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ActivityLeaveCase, ActivityLeaveType } from '@app/use-cases/activities/activity-leave.case';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { hasNoPlace } from './has-no-place';
import { HeldTimeComponent } from './held-time.component';

/** The member has just got a place and pays it in time, or leaves it. Closes by itself when nothing is due any more. */
@Component({
  selector: 'activity-session-payment-modal',
  imports: [HeldTimeComponent, SharedComponentsModule],
  template: `
    <modal-header background="blue" />
    <ion-content>
      <load-state failure="load_failed.session" [of]="session">
        <custom-spinner skeleton />
        @if (booking()) {
          <div class="lead">
            @if (secondsLeft(); as seconds) {
              <held-time [label]="'pay_before' | translate" [maxSeconds]="maxSeconds()" [secondsLeft]="seconds" />
            }
            <h1>{{ 'you_enrolled_pay' | translate }}</h1>
          </div>
        }
      </load-state>
    </ion-content>
    @if (booking(); as booking) {
      <ion-footer class="ion-no-border">
        <custom-color-button
          background="secondary_custom_color"
          iconClass="fal fa-credit-card"
          width="full"
          [disabled]="!pay.isReady()"
          [text]="('pay' | translate).toUpperCase() + ' ' + (booking.totalDueToPay | price)"
          (buttonClick)="pay()"
        />
        <custom-color-button
          background="transparent"
          width="full"
          [disabled]="!leaveActivity.isReady()"
          [text]="'leaveActivity' | translate"
          (buttonClick)="leaveActivity()"
        />
      </ion-footer>
    }
  `,
  styleUrl: './offer.css',
  host: { class: 'offer__modal' },
})
export class ActivitySessionPaymentModal {
  private readonly activityLeaveCase = inject(ActivityLeaveCase);
  private readonly modalElement = inject(IonModalToken);
  private readonly paymentsService = inject(PaymentsService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly sessionsService = inject(SessionsService);

  readonly idActivityCalendar = input(0);

  protected readonly session = load({
    params: () => this.idActivityCalendar(),
    ask: (id) => this.sessionsService.getUserSession(id),
    once: true,
  });
  private readonly ofSession = () => this.session;
  protected readonly booking = computed(() => {
    const session = this.session.value();
    return session instanceof ActivitySessionAttended && session.canPay() ? session : null;
  });
  protected readonly secondsLeft = countDownTo(() => this.booking()?.payBy ?? null);
  protected readonly maxSeconds = computed(() => {
    const { bookedAtTimestamp, deadTimestamp } = this.booking()!;
    return (parseDate(deadTimestamp).getTime() - parseDate(bookedAtTimestamp).getTime()) / 1000;
  });

  constructor() {
    effect(() => {
      if (this.session.value() !== undefined && !this.booking()) untracked(() => void this.modalElement.dismiss());
    });
    // While a payment runs, its result decides.
    effect(() => {
      if (this.secondsLeft() === 0 && this.booking() && this.pay.isReady()) {
        untracked(() => void this.paymentsService.isLost(this.session, hasNoPlace));
      }
    });
  }

  protected readonly pay = action(async () => {
    const { idSession, totalDueToPay, bookedAtTimestamp, deadTimestamp } = this.booking()!;
    const request = { id: idSession, deposit: 0, totalDueToPay, isCourse: false, mode: PaymentOption.FULL };
    const secondsToDead = this.secondsLeft();
    const times = { bookedTimestamp: parseDate(bookedAtTimestamp), deadTimestamp: parseDate(deadTimestamp) };
    const open = () =>
      secondsToDead
        ? this.payUseCase.executeWithCountdown({ ...request, ...times, secondsToDead })
        : this.payUseCase.standardExecute(request);
    const { success } = await this.paymentsService.payFor(this.session, open, hasNoPlace);
    if (success === ResponseStatus.SUCCESS) await this.modalElement.dismiss();
  }, this.ofSession);

  protected readonly leaveActivity = action(async () => {
    const type = ActivityLeaveType.STANDARD;
    if (!(await this.activityLeaveCase.confirmationDialog(type))) return;
    const leave = () => this.activityLeaveCase.execute(this.idActivityCalendar(), type);
    const result = await this.session.change(leave, (now) => this.activityLeaveCase.found(type, now));
    this.activityLeaveCase.responseHandler(result);
    if (result.success === ResponseStatus.SUCCESS) await this.modalElement.dismiss();
  }, this.ofSession);
}
