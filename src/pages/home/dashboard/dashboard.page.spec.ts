import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { openedNotification } from '@app/core/push/opened-notification';
import { ApplicationService } from '@app/core/session/application.service';
import { momentIn } from '@app/core/time/count-down-to';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { AppModule } from '@app/models/center/app-data';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { PostsService } from '@app/services/posts/posts.service';
import { RecordsService } from '@app/services/records/records.service';
import { ShopService } from '@app/services/shop/shop.service';
import { provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DashboardPage } from './dashboard.page';

/**
 * Makes an activity with no deadline; `more` is spread last, so it wins over the defaults. Two
 * bookings share the id 500 unless a test says otherwise, which is how the clash of ids gets
 * covered.
 */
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
    payBy: null,
    cancelled: false,
    isInWaitingList: false,
    ...more,
  };
}

describe('the dashboard', () => {
  /** Every request for the next bookings, to be answered when the test likes. */
  let requests: Subject<FutureBooking[] | null>[];
  let fixture: ComponentFixture<DashboardPage>;

  // Needed even with 0 milliseconds: the cards are built in promises, which must settle before
  // `detectChanges` can draw them.
  async function run(milliseconds = 0): Promise<void> {
    await vi.advanceTimersByTimeAsync(milliseconds);
    fixture.detectChanges();
  }

  // Emits once and completes, as an HTTP call does. Replies may be given in any order, also to a
  // request that a newer one has replaced.
  async function reply(request: number, bookings: FutureBooking[] | null): Promise<void> {
    requests[request].next(bookings);
    requests[request].complete();
    await run();
  }

  // Goes through the subject the page subscribes to in its constructor, so that the subscription
  // is tested too.
  async function reload(): Promise<void> {
    TestBed.inject(RoutingService).reloadDashboardDataSubject.next();
    await run();
  }

  const element = () => fixture.nativeElement as HTMLElement;
  const cards = () => [...element().querySelectorAll('info-card')];
  const titles = () => cards().map((card) => card.querySelector('.title')?.textContent);
  // Gives undefined for a card that has no badge element, so the positions still match those of
  // `titles`.
  const badges = () => cards().map((card) => card.querySelector('.badge')?.textContent?.trim());

  beforeEach(async () => {
    // Comes before the page is created, so that its countdowns run on the fake clock.
    vi.useFakeTimers();
    requests = [];
    // A new `Subject` for each call lets every load be answered apart from the others.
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
    // Member and centre are set before the page exists, because its loads depend on both.
    signIn();
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi({ id_application: 7 }));
    fixture = TestBed.createComponent(DashboardPage);
    await run();
  });

  afterEach(() => {
    // This object belongs to a module and not to `TestBed`, so a changed `idUser` would leak into
    // the next test.
    openedNotification.data = { idUser: null, idApplication: null, otherUserNotification: false };
    vi.useRealTimers();
  });

  it('shows each booking once, as the newest load tells it', async () => {
    await reload();
    await reload();
    // The newest request is answered first and the two older ones after it, so a late reply would
    // show up as 'Old'.
    await reply(2, [booking('New')]);
    await reply(0, [booking('Old')]);
    await reply(1, [booking('Old')]);
    expect(titles()).toEqual(['New']);
  });

  it('counts each time to pay down, and asks anew when one is over', async () => {
    // 'Soon' and 'Court' share the id 500 and differ in type, so the list also covers cards that
    // cannot be told apart by id alone.
    const pending = [
      booking('Soon', { payBy: momentIn(2) }),
      booking('Court', { type: BookingType.RESOURCE, payBy: momentIn(3700) }),
      booking('Paid', { id: 501 }),
    ];
    await reply(0, pending);
    await run(1000);
    // After one second 3700 has become 3699: one hour, one minute and 39 seconds. 'Paid' has no
    // deadline and so no badge.
    expect(badges()).toEqual(['00:01', '01:01:39', undefined]);
    await run(1000);
    // The next second brings 'Soon' to zero, which sends request 1. All three cards stay until it
    // is answered.
    expect(requests).toHaveLength(2);
    expect(titles()).toHaveLength(3);
    await reply(1, [pending[1]]);
    expect(titles()).toEqual(['Court']);
  });

  it('writes its cards anew in another language', async () => {
    await reply(0, [booking('Class', { isInWaitingList: true })]);
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('es', { 'mmobile.waitingActivitiesHeader': 'En lista de espera' });
    translateService.use('es');
    await run();
    // Request 1 comes from the change of language itself, as nothing here calls `reload`.
    await reply(1, [booking('Class', { isInWaitingList: true })]);
    expect(badges()).toEqual(['En lista de espera']);
  });

  it('opens the booking that was tapped, though a court and a class share their id', async () => {
    const goToSession = vi.spyOn(TestBed.inject(RoutingService), 'goToSession').mockReturnValue();
    const goToCourt = vi.spyOn(TestBed.inject(RoutingService), 'goToResourceBookingView').mockReturnValue();
    await reply(0, [booking('Class'), booking('Court', { type: BookingType.RESOURCE })]);
    cards()[1].querySelector('button')!.click();
    // Compares both call lists at once: no session was opened, and one court was, with the id 500.
    expect([goToSession.mock.calls, goToCourt.mock.calls]).toEqual([[], [[500]]]);
  });

  it('does not take a failure for an empty list, and keeps what it knew', async () => {
    // The wide tile tells the member there are no bookings, so it may appear for `[]` but not for
    // null.
    const hasAddTile = () => element().querySelector('add-button .wide') !== null;
    await reply(0, null);
    expect(hasAddTile()).toBe(false);
    expect(element().querySelectorAll('.failure')).toHaveLength(1);
    await reload();
    await reply(1, [booking('Class')]);
    await reload();
    await reply(2, null);
    // The failed third load leaves the cards of the second in place.
    expect(titles()).toEqual(['Class']);
    await reload();
    await reply(3, []);
    expect(hasAddTile()).toBe(true);
  });

  it("brings the news and results as soon as the centre's record tells of them", async () => {
    const asked = [
      vi.spyOn(TestBed.inject(PostsService), 'getRecentPosts').mockReturnValue(of([])),
      vi.spyOn(TestBed.inject(RecordsService), 'getAllExerciseResults').mockReturnValue(of([])),
    ];
    // The centre has no modules yet, so even a reload must not ask for posts or results.
    await reload();
    expect(asked.map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
    const modules = [AppModule.NEWS, AppModule.WODS].map((id) => ({ id_module: id, name_module: '' }));
    // No reload follows: the new record alone changes what is offered, and each service is asked
    // once.
    ApplicationService.setAppData(new AppDataBuilder().buildFromApi({ id_application: 7, modules }));
    await run();
    expect(asked.map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  });

  it('asks nothing while a push opens another account, and then forgets the member before', async () => {
    await reply(0, [booking('Mine')]);
    // Account 8 is not the signed-in member, so the reload sends no request and the old cards
    // stay.
    openedNotification.data.idUser = 8;
    await reload();
    expect(requests).toHaveLength(1);
    expect(titles()).toEqual(['Mine']);
    // Once member 8 is signed in, the old cards go before any new answer has come, and a second
    // request is sent.
    signIn({ idUser: 8 });
    await run();
    expect(titles()).toEqual([]);
    expect(requests).toHaveLength(2);
  });
});
