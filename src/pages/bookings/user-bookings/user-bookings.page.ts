import { afterNextRender, Component, computed, inject, Injector, signal, viewChild } from '@angular/core';
import { action } from '@app/core/actions/action';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { PastBooking } from '@app/models/bookings/past-booking';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { sumOf } from '@app/models/payment/amount';
import { FIRST_HEADER_BUTTON_ID } from '@app/shared/components/headers/header-button';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PayPastBookingCase } from '@app/use-cases/bookings/pay-past-booking.case';
import { PayUpcomingBookingCase } from '@app/use-cases/bookings/pay-upcoming-booking.case';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { PastOrCancelledBookingsType } from '../past/past-or-cancelled-bookings-type';
import { PastOrCancelledBookingsComponent } from '../past/past-or-cancelled-bookings.component';
import { UnpaidOrUpcomingBookingsComponent } from '../upcoming/unpaid-or-upcoming-bookings.component';
import { SyncCalendarsService } from './sync-calendars.service';

enum UserBookingsTab {
  UPCOMING = 0,
  CANCELLED = 1,
  PAST = 2,
}

enum CalendarSyncAction {
  SYNC_GOOGLE_CALENDAR = 0,
  SYNC_APPLE_CALENDAR = 1,
}

/** The member's own bookings: what comes, what was and what was cancelled, and one payment for all that they owe. */
@Component({
  selector: 'app-user-bookings',
  imports: [PastOrCancelledBookingsComponent, SharedComponentsModule, UnpaidOrUpcomingBookingsComponent],
  templateUrl: './user-bookings.page.html',
  styleUrl: './user-bookings.page.css',
})
export class UserBookingsPage {
  private readonly injector = inject(Injector);
  private readonly payPastBookingCase = inject(PayPastBookingCase);
  private readonly payUpcomingBookingCase = inject(PayUpcomingBookingCase);
  private readonly popoverService = inject(PopoverService);
  private readonly syncCalendarsService = inject(SyncCalendarsService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  protected readonly routingService = inject(RoutingService);

  private readonly content = viewChild.required(IonContent);
  protected readonly upcomingList = viewChild(UnpaidOrUpcomingBookingsComponent);
  private readonly pastList = viewChild<PastOrCancelledBookingsComponent>('past');

  protected readonly selectedTab = signal(UserBookingsTab.UPCOMING);
  /** A list loads on the first visit of its tab. */
  protected readonly openTabs = signal<ReadonlySet<UserBookingsTab>>(new Set([UserBookingsTab.UPCOMING]));
  /** The lists share one scroll area, and each has its own place in it. */
  private readonly places = new Map<UserBookingsTab, number>();
  protected readonly tabs = computed(() =>
    [
      { id: UserBookingsTab.UPCOMING, key: 'upcomingBookings' },
      { id: UserBookingsTab.PAST, key: 'pastBookings' },
      { id: UserBookingsTab.CANCELLED, key: 'cancelled_plural_fem' },
    ].map(({ id, key }) => ({ id, text: this.translateService.translate(key)() })),
  );
  protected readonly headerButtons = computed(() => [
    {
      id: FIRST_HEADER_BUTTON_ID,
      iconClass: 'fas fa-ellipsis-v',
      showButton: true,
      label: this.translateService.translate('choose_option')(),
    },
  ]);

  protected readonly unpaidUpcomingBookings = signal<UpcomingBooking[]>([]);
  protected readonly unpaidPastBookings = signal<PastBooking[]>([]);
  protected readonly amount = computed(() => {
    switch (this.selectedTab()) {
      case UserBookingsTab.UPCOMING:
        return sumOf(this.unpaidUpcomingBookings(), (booking) => booking.getBookingPrice());
      case UserBookingsTab.PAST:
        return sumOf(this.unpaidPastBookings(), ({ totalDueToPay }) => totalDueToPay);
      case UserBookingsTab.CANCELLED:
        return 0;
    }
  });

  protected readonly pay = action(async () => {
    if (this.selectedTab() === UserBookingsTab.PAST) {
      await this.pastList()?.followPayment(this.payPastBookingCase.execute(this.unpaidPastBookings()));
    } else {
      const bookings = this.unpaidUpcomingBookings();
      await this.upcomingList()?.followPayment(this.payUpcomingBookingCase.execute(bookings), bookings);
    }
  });

  protected readonly Tab = UserBookingsTab;
  protected readonly Type = PastOrCancelledBookingsType;

  constructor() {
    GoogleAnalyticsService.trackRoute('User bookings');
  }

  /** What is out of sight when the member comes back loads again on the next visit of its tab. */
  ionViewDidLeave(): void {
    this.openTabs.set(new Set([this.selectedTab()]));
  }

  protected async selectTab(tab: UserBookingsTab): Promise<void> {
    const area = await this.content().getScrollElement();
    this.places.set(this.selectedTab(), area.scrollTop);
    this.selectedTab.set(tab);
    this.openTabs.update((open) => new Set([...open, tab]));
    afterNextRender({ write: () => (area.scrollTop = this.places.get(tab) ?? 0) }, { injector: this.injector });
  }

  protected async chooseCalendar(event: Event): Promise<void> {
    const choices = [
      { type: CalendarSyncAction.SYNC_GOOGLE_CALENDAR, key: 'syncGoogleCalendar' },
      ...(this.utilitiesService.isIosPlatform()
        ? [{ type: CalendarSyncAction.SYNC_APPLE_CALENDAR, key: 'syncAppleCalendar' }]
        : []),
    ].map(({ type, key }) => ({ type, iconClass: 'fal fa-calendar-alt', text: this.translateService.instant(key) }));
    const popover = await this.popoverService.createStandardActionList(choices, event);
    await popover.present();
    const { data } = await popover.onDidDismiss<CalendarSyncAction>();
    if (data === CalendarSyncAction.SYNC_GOOGLE_CALENDAR) await this.syncCalendarsService.syncWithGoogleCalendar();
    if (data === CalendarSyncAction.SYNC_APPLE_CALENDAR) this.syncCalendarsService.syncWithAppleCalendar();
  }
}
