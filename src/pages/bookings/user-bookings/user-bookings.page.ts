import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { action } from '@app/core/actions/action';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PayUpcomingBookingCase } from '@app/use-cases/pay-upcoming-booking.case';
import { UnpaidOrUpcomingBookingsComponent } from '../upcoming/unpaid-or-upcoming-bookings.component';

/** The member's own bookings, and one payment for all that they owe. */
@Component({
  selector: 'app-user-bookings',
  imports: [SharedComponentsModule, UnpaidOrUpcomingBookingsComponent],
  template: `
    <custom-header [titleText]="'menuOptions.myBookings' | translate" />
    <ion-content>
      <unpaid-or-upcoming-bookings (unpaidUpcomingBookings)="unpaidUpcomingBookings.set($event)" />
      <div slot="fixed" class="floating-buttons">
        @if (amount()) {
          <fixed-button
            classColor="error__background"
            iconClass="fal fa-credit-card"
            [text]="('pay' | translate) + ' ' + (amount() | priceWithCurrency | async)"
            (buttonClick)="pay()"
          />
        }
        <fixed-button
          iconClass="fal fa-plus"
          [classColor]="amount() ? 'dark-blue__background' : 'secondary-custom-color__background'"
          [label]="'mmobile.menuOptions.0.0' | translate"
          [text]="upcomingList().isEmpty() ? ('mmobile.menuOptions.0.0' | translate) : ''"
          (buttonClick)="routingService.goToSelectActivityOrResourceCategorySchedule()"
        />
      </div>
    </ion-content>
  `,
  styles: `
    unpaid-or-upcoming-bookings {
      padding-inline: var(--space-4);
    }

    @media (min-width: 1024px) {
      :host {
        --column-width: 60rem;
      }
    }
  `,
})
export class UserBookingsPage {
  private readonly payUpcomingBookingCase = inject(PayUpcomingBookingCase);

  protected readonly routingService = inject(RoutingService);
  protected readonly upcomingList = viewChild.required(UnpaidOrUpcomingBookingsComponent);
  protected readonly unpaidUpcomingBookings = signal<UpcomingBooking[]>([]);
  protected readonly amount = computed(() =>
    this.unpaidUpcomingBookings().reduce((sum, booking) => sum + booking.getBookingPrice(), 0),
  );

  /** A payment that was left may have been made all the same: the server knows. */
  protected readonly pay = action(async () => {
    const bookings = this.unpaidUpcomingBookings();
    if (await this.payUpcomingBookingCase.execute(bookings)) this.upcomingList().showPaid(bookings);
    else this.upcomingList().reload();
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('User bookings');
  }
}
