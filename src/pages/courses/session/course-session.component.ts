import { Component, computed, effect, inject, input, model } from '@angular/core';
import { action } from '@app/core/actions/action';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CourseSession } from '@app/models/courses/course-session';
import { depositOrFull } from '@app/models/payment/deposit';
import { type PaymentOption } from '@app/models/payment/payment-option';
import { AccessControlService } from '@app/services/access-control/access-control.service';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import type { LoadedSession, SessionLoad } from '../../activities/session/loaded-session';
import type { SessionAction } from '../../activities/session/session-actions';
import { SessionCancelledComponent } from '../../activities/session/session-cancelled.component';
import { SessionDetailsComponent } from '../../activities/session/session-details.component';
import { sessionSections } from '../../activities/session/session-sections';
import { SessionTrainingComponent } from '../../activities/session/session-training.component';
import { PaymentsSectionComponent } from '../../memberships/payments/payments-section.component';

/** One session of a course that the member is in. What is due is paid for the whole course. */
@Component({
  selector: 'course-session',
  imports: [
    PaymentsSectionComponent,
    SessionCancelledComponent,
    SessionDetailsComponent,
    SessionTrainingComponent,
    SharedComponentsModule,
  ],
  templateUrl: './course-session.component.html',
})
export class CourseSessionComponent {
  private readonly accessControlService = inject(AccessControlService);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly utilitiesService = inject(UtilitiesService);

  readonly loaded = input.required<LoadedSession<CourseSession>>();
  readonly page = input.required<SessionLoad>();
  readonly actions = input.required<readonly SessionAction[]>();
  readonly paymentMode = model.required<PaymentOption>();
  readonly selectedActionId = model.required<ActivityBookingAction>();

  protected readonly Action = ActivityBookingAction;

  protected readonly session = computed(() => this.loaded().session);
  protected readonly prices = computed(() => depositOrFull(this.session()));
  protected readonly canPayNow = computed(() => this.loaded().payable.includes(this.paymentMode()));
  protected readonly section = sessionSections(this.selectedActionId, async (selected) => {
    if (selected === ActivityBookingAction.PAY_BOOKING) await this.pay();
    if (selected === ActivityBookingAction.OPEN_DOOR) await this.openDoor();
  });

  protected readonly pay = action(async () => {
    const { idCourse, deposit, totalDueToPay } = this.session();
    const request = { id: idCourse, deposit, totalDueToPay, isCourse: true, mode: this.paymentMode() };
    const open = () => this.payUseCase.standardExecute(request);
    await this.paymentsService.payFor(this.page(), open, (now) => !(now && now.session instanceof CourseSession));
  }, this.page);

  private readonly openDoor = action(() => this.accessControlService.openOneOf(() => this.session().readers));

  constructor() {
    // Whoever returns to the page finds its general title.
    effect(() => {
      if (this.loaded()) this.utilitiesService.setBrowserTitle('course_session');
    });
  }

  protected openSepaInfo(): void {
    void this.modalService.openSepaInfoModal();
  }
}
