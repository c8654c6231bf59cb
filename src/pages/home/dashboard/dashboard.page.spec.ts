import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { openedNotification } from '@app/core/push/opened-notification';
import { ApplicationService } from '@app/core/session/application.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { ShopService } from '@app/services/shop/shop.service';
import { provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DashboardPage } from './dashboard.page';

function booking(name: string, more: Partial<FutureBooking> = {}): FutureBooking {
  return {
    id: 500,
    category: '',
    name,
    startTimestamp: '2099-01-01 10:00:00',
    endTimestamp: '2099-01-01 11:00:00',
    type: BookingType.ACTIVITY,
    totalDueToPay: 0,
    price: 5,
    timeToDead: 0,
    cancelled: false,
    isInWaitingList: false,
    ...more,
  };
}

describe('the dashboard', () => {
  /** Every request for the next bookings, to be answered when the test likes. */
  let requests: Subject<FutureBooking[] | null>[];
  let fixture: ComponentFixture<DashboardPage>;
  let page: DashboardPage;

  async function run(milliseconds = 0): Promise<void> {
    await vi.advanceTimersByTimeAsync(milliseconds);
    fixture.detectChanges();
  }

  async function reply(request: number, bookings: FutureBooking[] | null): Promise<void> {
    requests[request].next(bookings);
    requests[request].complete();
    await run();
  }

  const element = () => fixture.nativeElement as HTMLElement;
  const cards = () => [...element().querySelectorAll('info-card')];
  const titles = () => cards().map((card) => card.querySelector('.title')?.textContent);
  const badges = () => cards().map((card) => card.querySelector('.badge')?.textContent);

  beforeEach(async () => {
    vi.useFakeTimers();
    requests = [];
    const getMyUpcomingBookings = () => {
      requests.push(new Subject());
      return requests.at(-1)!;
    };
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: UnifyBookingsService, useValue: { getMyUpcomingBookings } },
        { provide: NotificationsService, useValue: { getNumberOfUnread: () => of(0) } },
        { provide: ShopService, useValue: { getPurchasableItems: () => of(null), showShopSection: () => false } },
      ),
    });
    signIn();
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi({ id_application: 7 }));
    fixture = TestBed.createComponent(DashboardPage);
    page = fixture.componentInstance;
    page.ionViewWillEnter();
    await run();
  });

  afterEach(() => {
    openedNotification.data = { idUser: null, idApplication: null, otherUserNotification: false };
    vi.useRealTimers();
  });

  it('shows each booking once, as the newest load tells it', async () => {
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await run();
    await reply(2, [booking('New')]);
    await reply(0, [booking('Old')]);
    await reply(1, [booking('Old')]);
    expect(titles()).toEqual(['New']);
  });

  it('counts each time to pay down, and asks anew when one is over', async () => {
    const pending = [
      booking('Soon', { timeToDead: 2 }),
      booking('Court', { type: BookingType.RESOURCE, timeToDead: 3700 }),
      booking('Paid', { id: 501 }),
    ];
    await reply(0, pending);
    await run(1000);
    expect(badges()).toEqual(['00:01', '01:01:39', undefined]);
    await run(1000);
    expect(requests).toHaveLength(2);
    expect(titles()).toHaveLength(3);
    await reply(1, [pending[1]]);
    expect(titles()).toEqual(['Court']);
  });

  it('speaks the new language without asking anew', async () => {
    await reply(0, [booking('Class', { isInWaitingList: true })]);
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('es', { 'mmobile.waitingActivitiesHeader': 'En lista de espera' });
    translateService.use('es');
    TestBed.inject(LanguageService).languageUpdatedSubject.next();
    await run();
    expect(badges()).toEqual(['En lista de espera']);
    expect(requests).toHaveLength(1);
  });

  it('rests while the member is elsewhere', async () => {
    await reply(0, [booking('Soon', { timeToDead: 2 })]);
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    page.ionViewWillLeave();
    await reply(1, [booking('Later', { timeToDead: 1 })]);
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await run(5000);
    expect(requests).toHaveLength(2);
    expect(titles()).toEqual(['Soon']);
  });

  it('opens the booking that was tapped, though a court and a class share their id', async () => {
    const goToSession = vi.spyOn(TestBed.inject(RoutingService), 'goToSession').mockReturnValue();
    const goToCourt = vi.spyOn(TestBed.inject(RoutingService), 'goToResourceBookingView').mockReturnValue();
    await reply(0, [booking('Class'), booking('Court', { type: BookingType.RESOURCE })]);
    cards()[1].querySelector('button')!.click();
    expect([goToSession.mock.calls, goToCourt.mock.calls]).toEqual([[], [[500]]]);
  });

  it('does not take a failure for an empty list, and keeps what it knew', async () => {
    const hasAddTile = () => element().querySelector('add-button .wide') !== null;
    await reply(0, null);
    expect(hasAddTile()).toBe(false);
    expect(element().querySelector('.failure')).not.toBeNull();
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await reply(1, [booking('Class')]);
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await reply(2, null);
    expect(titles()).toEqual(['Class']);
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await reply(3, []);
    expect(hasAddTile()).toBe(true);
  });

  it('asks nothing while a push opens another account, and then forgets the member before', async () => {
    await reply(0, [booking('Mine')]);
    openedNotification.data.idUser = 8;
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await run();
    expect(requests).toHaveLength(1);
    expect(titles()).toEqual(['Mine']);
    signIn({ idUser: 8 });
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await run();
    expect(titles()).toEqual([]);
  });
});
