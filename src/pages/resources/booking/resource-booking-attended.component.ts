import { Component, computed, inject, input, model, output } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { PaymentsSectionComponent } from '@app/pages/memberships/payments/payments-section.component';
import { WorthWhileVouchersComponent } from '@app/pages/shop/wallet/worth-while-vouchers.component';
import { ModalService } from '@app/shared/modals/modal.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import type { ResourceAction } from './resource-actions';
import { ResourceBookingDetailsComponent } from './resource-booking-details.component';
import { ResourceUsersToPayComponent } from './resource-users-to-pay.component';
import type { BookedResource } from './shown-booking';

const NOTHING_TO_PAY = [PaidStatus.PAID, PaidStatus.NOT_APPLICABLE, PaidStatus.PROCESSING_SEPA];
/** The centre's own words tell why it has cancelled. */
const OWN_REASON = 4;

/** A booking that stands or was cancelled: what is to pay, for whom and until when, and how long it can be cancelled. */
@Component({
  selector: 'resource-booking-attended',
  imports: [
    PaymentsSectionComponent,
    ResourceBookingDetailsComponent,
    ResourceUsersToPayComponent,
    SharedComponentsModule,
    WorthWhileVouchersComponent,
  ],
  templateUrl: './resource-booking-attended.component.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ResourceBookingAttendedComponent {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);
  private readonly idMember = inject(LoggedSessionService).getMyIds().idUser;
  protected readonly modalService = inject(ModalService);

  /** A fresh record goes out when the member chooses for whom they pay. */
  readonly shown = model.required<BookedResource>();
  readonly paymentMode = model.required<PaymentOption>();
  readonly actions = input.required<ResourceAction[]>();
  readonly secondsLeft = input.required<number | null>();
  /** The amounts are those of now. */
  readonly canPay = input.required<boolean>();

  readonly selectedAction = output<ResourceBookingAction>();

  protected readonly booking = computed(() => this.shown().booking);
  protected readonly prices = computed(() => {
    const { deposit, myTotalDueToPay } = this.booking();
    const full = { mode: PaymentOption.FULL, price: myTotalDueToPay };
    return this.booking().canPayDeposit() ? [full, { mode: PaymentOption.DEPOSIT, price: deposit }] : [full];
  });
  protected readonly canPayNow = computed(() => this.actions().some(({ id }) => id === ResourceBookingAction.PAY_BOOKING));
  protected readonly isOwner = computed(() => this.booking().ownerIdUser === this.idMember);
  protected readonly showsUsersToPay = computed(() => {
    const { totalDueToPay, userInfo, usersOnBooking } = this.booking();
    return usersOnBooking.length > 1 && totalDueToPay > 0 && (this.isOwner() || !NOTHING_TO_PAY.includes(userInfo.paid));
  });
  protected readonly cancellationText = computed(() => {
    const { now } = this.shown();
    const booking = this.booking();
    if (!this.isOwner() || booking.hasBookingStarted(now) || booking.isPaymentOnlinePending()) return '';
    return this.translateService.instant(cancellationKey(booking, now), {
      day: this.datesService.getShortDateWithWeekday(booking.canBeDeletedUntil).toLowerCase(),
      time: this.datesService.getTimeInHoursMinutes(booking.canBeDeletedUntil),
    });
  });
  protected readonly hasReason = computed(() => {
    const { cancelledReason, cancelledReasonCode } = this.booking();
    return cancelledReasonCode !== OWN_REASON || cancelledReason !== '';
  });

  protected readonly OWN_REASON = OWN_REASON;
  protected readonly PAY = ResourceBookingAction.PAY_BOOKING;

  protected changeBooking(booking: ResourceBookingAttended): void {
    this.shown.update((shown) => ({ ...shown, booking }));
  }
}

function cancellationKey(booking: ResourceBookingAttended, now: Date): string {
  if (booking.canBeDeletedUntil && booking.canBeDeleted) return 'cancelBookingUntil';
  return booking.hasDeleteBookingLimitPassed(now) ? 'cancelBookingUntilPast' : 'canNotDeleteBooking';
}
