import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { FixedButtonComponent } from '@app/shared/components/buttons/fixed-button.component';
import { CustomHeaderComponent } from '@app/shared/components/headers/custom-header.component';
import { PayUpcomingBookingCase } from '@app/use-cases/pay-upcoming-booking.case';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { UnpaidOrUpcomingBookingsComponent } from '../upcoming/unpaid-or-upcoming-bookings.component';

/** The member's own bookings, and one payment for all that they owe. */
@Component({
  selector: 'app-user-bookings',
  imports: [CustomHeaderComponent, FixedButtonComponent, IonContent, TranslatePipe, UnpaidOrUpcomingBookingsComponent],
  template: `
    <custom-header [titleText]="'menuOptions.myBookings' | translate" />
    <ion-content>
      <unpaid-or-upcoming-bookings (unpaidUpcomingBookings)="unpaidUpcomingBookings.set($event)" />
      <div slot="fixed" class="floating-buttons">
        @if (hasPendingPayments()) {
          <fixed-button
            iconClass="fal fa-credit-card"
            classColor="error__background"
            [label]="'pay_now' | translate"
            (buttonClick)="pay()"
          />
        }
        <fixed-button
          iconClass="fal fa-plus"
          [label]="'mmobile.menuOptions.0.0' | translate"
          (buttonClick)="routingService.goToSelectActivityOrResourceCategorySchedule()"
        />
      </div>
    </ion-content>
  `,
  styles: `
    unpaid-or-upcoming-bookings {
      /* The last card can be pulled out from under the buttons. */
      padding: var(--space-2) var(--space-4) 8rem;
    }
  `,
})
export class UserBookingsPage {
  private readonly payUpcomingBookingCase = inject(PayUpcomingBookingCase);

  private readonly upcomingList = viewChild.required(UnpaidOrUpcomingBookingsComponent);
  private isFirstVisit = true;

  protected readonly routingService = inject(RoutingService);
  protected readonly unpaidUpcomingBookings = signal<UpcomingBooking[]>([]);
  protected readonly hasPendingPayments = computed(() =>
    this.unpaidUpcomingBookings().some((booking) => booking.canPayBooking()),
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('User bookings');
  }

  ionViewWillEnter(): void {
    if (!this.isFirstVisit) this.upcomingList().load();
    this.isFirstVisit = false;
  }

  protected async pay(): Promise<void> {
    if (await this.payUpcomingBookingCase.execute(this.unpaidUpcomingBookings())) this.upcomingList().load();
  }
}
