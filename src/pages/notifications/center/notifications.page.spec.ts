import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/overlays/modal-controller';
import { RoutingService } from '@app/core/navigation/routing.service';
import { SwipeType } from '@app/models/notifications/notification-card';
import { PushNotification } from '@app/models/notifications/push-notification';
import { PushNotificationType as Type } from '@app/models/notifications/push-notification-type';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { provideCore, signIn } from '@app/testing/core';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { JoinFromNoticeService, type JoinOutcome } from './join-from-notice.service';
import { NotificationCardComponent } from './notification-card.component';
import { NotificationsPage } from './notifications.page';
import { By } from '@angular/platform-browser';

const spot = (id: number) =>
  PushNotification.of({ id, title: `Spot ${id}`, type: Type.AVAILABLE_SPOT, date: '2026-03-10 10:00:00' });
const held = (id: number, seconds: unknown) =>
  PushNotification.of({
    id,
    title: `Held ${id}`,
    type: Type.WAITING_LIST_ENROLMENT,
    date: '2026-03-09 10:00:00',
    extraParams: { id_activity_calendar: 500, seconds, max_seconds: 900 },
  });

let fixture: ComponentFixture<NotificationsPage>;
let unread: PushNotification[] | null;
const markAsOpen = vi.fn();
const goToItsView = vi.fn();
const join = vi.fn();
const create = vi.fn();

async function run(milliseconds = 0): Promise<void> {
  await vi.advanceTimersByTimeAsync(milliseconds);
  fixture.detectChanges();
}

const texts = (selector: string) =>
  [...(fixture.nativeElement as HTMLElement).querySelectorAll(selector)].map(({ textContent }) => textContent?.trim());
const cards = () =>
  fixture.debugElement
    .queryAll(By.directive(NotificationCardComponent))
    .map((one) => one.componentInstance as NotificationCardComponent);

async function show(...list: PushNotification[]): Promise<void> {
  unread = list;
  fixture = TestBed.createComponent(NotificationsPage);
  await run();
  await run();
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  markAsOpen.mockReturnValue(of(true));
  const getAllUnreadNotifications = () => of(unread);
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: JoinFromNoticeService, useValue: { join, pay: vi.fn() } },
      { provide: ModalController, useValue: { create } },
      { provide: NotificationsService, useValue: { getAllUnreadNotifications, goToItsView, markAsOpen } },
    ),
  });
  signIn();
});

afterEach(() => void vi.useRealTimers());

it('joins once for two swipes, also when the list is loaded again meanwhile, and removes that card alone', async () => {
  let finish!: (outcome: JoinOutcome) => void;
  join.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  await show(spot(1), spot(2), held(3, 60));
  expect(texts('h2')).toHaveLength(2);
  cards()[1]!.swipeCard.emit();
  unread = [spot(4), spot(1), spot(2)];
  TestBed.inject(RoutingService).reloadNotificationsCenterDataSubject.next();
  await run();
  await run();
  cards()[2]!.swipeCard.emit();
  expect(join).toHaveBeenCalledTimes(1);
  expect(cards().map((card) => card.notification().swiped)).toEqual([false, false, true]);

  finish({ swipeType: SwipeType.ERROR });
  await run();
  expect(markAsOpen.mock.calls).toEqual([[2]]);
  // The server counts it as read.
  unread = [spot(4), spot(1), held(3, 60)];
  TestBed.inject(RoutingService).reloadNotificationsCenterDataSubject.next();
  await run();
  await run(2900);
  expect(texts('strong')).toEqual(['Spot 4', 'Spot 1', 'Spot 2', 'Held 3']);
  expect(texts('.result').at(-1)).toBe('full');
  unread = [spot(4), spot(1)];
  TestBed.inject(RoutingService).reloadNotificationsCenterDataSubject.next();
  await run(100);
  expect(texts('strong')).toEqual(['Spot 4', 'Spot 1']);
});

it('keeps a card whose place is still offered, unread and ready for the next swipe', async () => {
  join.mockResolvedValue({ swipeType: null });
  await show(spot(1));
  cards()[0]!.swipeCard.emit();
  await run(3000);
  expect(cards().map((card) => card.notification().swiped)).toEqual([false]);
  expect(markAsOpen).not.toHaveBeenCalled();
});

it('offers a held place with the seconds that are left, and says when its time is up', async () => {
  const present = vi.fn();
  create.mockResolvedValue({ present, onDidDismiss: async () => ({ data: false }) });
  await show(held(1, '90'));
  expect(texts('.held b')).toEqual(['01:30']);
  await run(30_000);
  cards()[0]!.openCard.emit();
  await vi.dynamicImportSettled();
  await run();
  expect(create.mock.calls[0]![0].componentProps).toEqual({ idActivityCalendar: 500, secondsLeft: 60, maxSeconds: 900 });
  expect(texts('strong')).toEqual(['Held 1']);

  await run(60_000);
  expect(texts('.held b')).toEqual(['00:00']);
  cards()[0]!.openCard.emit();
  await vi.dynamicImportSettled();
  await run();
  expect(create.mock.calls[1]![0].titleKey).toBe('your_turn_passed');
  expect(markAsOpen).toHaveBeenCalledTimes(1);
  expect(texts('strong')).toEqual([]);
  expect(goToItsView).not.toHaveBeenCalled();
});
