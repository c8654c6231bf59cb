import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { DatesService } from '@app/core/time/dates.service';
import { steadyNow } from '@app/core/time/steady-now';
import { parseDate } from '@app/models/common/parse-date';
import { readNumber } from '@app/models/common/read';
import { NotificationCard, SwipeType } from '@app/models/notifications/notification-card';
import { DONE } from '@app/models/common/use-case-result';
import type { PushNotification } from '@app/models/notifications/push-notification';
import { PushNotificationType } from '@app/models/notifications/push-notification-type';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { map } from 'rxjs';
import { JoinFromNoticeService } from './join-from-notice.service';
import { NotificationCardComponent } from './notification-card.component';

/** How long a card shows what has become of its swipe before it goes. */
const RESULT_TIME = 3000;

/** The name of a day, or one of its notices. */
type Row = { day: string } | { notification: NotificationCard };

/** What the centre has told the member and they have not read yet, by day. */
@Component({
  selector: 'app-notifications',
  imports: [NotificationCardComponent, SharedComponentsModule],
  templateUrl: './notifications.page.html',
  styleUrl: './notifications.page.css',
})
export class NotificationsPage {
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly joinFromNoticeService = inject(JoinFromNoticeService);
  private readonly modalController = inject(ModalController);
  private readonly notificationsManager = inject(NotificationsManager);
  private readonly notificationsService = inject(NotificationsService);

  protected readonly routingService = inject(RoutingService);

  protected readonly notifications = load({
    ask: () => {
      void this.notificationsManager.clearDeliveredNotifications();
      return this.notificationsService.getAllUnreadNotifications().pipe(map((unread) => unread && unread.map(buildCard)));
    },
    live: true,
  });
  /** They stay until they have shown how the swipe ended, whatever the list says that is loaded meanwhile. */
  private readonly swiped = signal<readonly NotificationCard[]>([]);
  private readonly cards = computed(() => {
    const loaded = this.notifications.value() ?? [];
    const cards = loaded.map((card) => findSame(this.swiped(), card) ?? card);
    for (const card of this.swiped().filter((one) => !findSame(loaded, one))) {
      const older = cards.findIndex(({ data }) => parseDate(data.date) < parseDate(card.data.date));
      cards.splice(older < 0 ? cards.length : older, 0, card);
    }
    return cards;
  });

  /** The newest first, each day under its name. */
  protected readonly rows = computed((): Row[] => {
    const days = new Map<string, Row[]>();
    for (const card of this.cards()) {
      const date = this.datesService.getDateMonthYearOrDayName(parseDate(card.data.date));
      const rows = days.get(date) ?? [{ day: date }];
      rows.push({ notification: card });
      days.set(date, rows);
    }
    return [...days.values()].flat();
  });
  protected readonly keyOf = (row: Row) => ('day' in row ? row.day : row.notification.data.id);

  /** Its page is being opened. It stays in the list until then, so that nothing moves under a second tap. */
  private openedId: number | null = null;

  protected readonly removeAllNotifications = action(
    async () => {
      const result = await this.notifications.change(
        () => this.notificationsService.markAllAsRead(),
        (now, before) => {
          const isUnread = now.some((one) => before.some(({ data }) => data.id === one.data.id));
          return isUnread ? null : DONE;
        },
      );
      if (this.changeService.tell(result, 'action_performed_successfully')) this.notifications.set([]);
    },
    () => this.notifications,
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Notifications');
    onGoBack(() => this.routingService.goToDashboard(true));
    this.routingService.reloadNotificationsCenterDataSubject
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.notifications.reload());
  }

  ionViewDidLeave(): void {
    if (this.openedId !== null) this.removeNotification(this.openedId);
    this.openedId = null;
  }

  protected readonly open = action(async ({ data, heldUntil }: NotificationCard) => {
    if (heldUntil === null && data.type !== PushNotificationType.WAITING_LIST_EXPIRED) {
      this.openedId = data.id;
      void this.notificationsService.markAsOpen(data.id);
      this.notificationsService.goToItsView(data);
      return;
    }
    const secondsLeft = secondsUntil(heldUntil);
    if (secondsLeft > 0 ? await this.offerPlace(data, secondsLeft) : await this.tellTurnPassed()) this.markAsRead(data.id);
  });

  protected async join(card: NotificationCard): Promise<void> {
    const { data, heldUntil } = card;
    if (findSame(this.swiped(), card)) return;
    if (heldUntil !== null && !secondsUntil(heldUntil)) {
      if (await this.tellTurnPassed()) this.markAsRead(data.id);
      return;
    }
    this.showSwipe(data.id, card.copy({ swiped: true, swipeType: SwipeType.SPINNER }));
    const joining = this.joinFromNoticeService.join(data);
    // Without a connection its question may not open.
    joining.catch(() => this.showSwipe(data.id));
    const { swipeType, idSessionToPay } = await joining;
    if (swipeType === null) {
      this.showSwipe(data.id);
      return;
    }
    this.showSwipe(data.id, card.copy({ swiped: true, swipeType }));
    void this.notificationsService.markAsOpen(data.id);
    setTimeout(() => this.removeNotification(data.id), RESULT_TIME);
    if (idSessionToPay) await this.joinFromNoticeService.pay(idSessionToPay);
  }

  /** True when nothing more is to be decided: taken, moved, given away or too late. */
  private async offerPlace({ extraParams }: PushNotification, secondsLeft: number): Promise<boolean> {
    const { SessionEnrolmentFromWaitingListModal } = await import('../offers/session-enrolment-from-waiting-list.modal');
    const modal = await this.modalController.create({
      component: SessionEnrolmentFromWaitingListModal,
      componentProps: {
        idActivityCalendar: readNumber(extraParams?.['id_activity_calendar']),
        secondsLeft,
        maxSeconds: readNumber(extraParams?.['max_seconds']),
      },
      titleKey: 'you_can_enroll_paying',
    });
    await modal.present();
    return (await modal.onDidDismiss<boolean>()).data === true;
  }

  private async tellTurnPassed(): Promise<true> {
    const { WaitingListTurnPassedModal } = await import('../offers/waiting-list-turn-passed.modal');
    const modal = await this.modalController.create({ component: WaitingListTurnPassedModal, titleKey: 'your_turn_passed' });
    await modal.present();
    return true;
  }

  private markAsRead(id: number): void {
    void this.notificationsService.markAsOpen(id);
    this.removeNotification(id);
  }

  private removeNotification(id: number): void {
    this.notifications.set((this.notifications.value() ?? []).filter(({ data }) => data.id !== id));
    this.showSwipe(id);
  }

  /** Without a card the notice can be swiped again. */
  private showSwipe(id: number, ...shown: NotificationCard[]): void {
    this.swiped.update((cards) => [...cards.filter(({ data }) => data.id !== id), ...shown]);
  }
}

function findSame(cards: readonly NotificationCard[], { data }: NotificationCard): NotificationCard | undefined {
  return cards.find((card) => card.data.id === data.id);
}

function secondsUntil(moment: number | null): number {
  return moment === null ? 0 : Math.max(0, Math.ceil((moment - steadyNow()) / 1000));
}

function buildCard(data: PushNotification): NotificationCard {
  const isHeld = data.type === PushNotificationType.WAITING_LIST_ENROLMENT;
  return NotificationCard.of({
    data,
    icon: data.getIcon(),
    secondaryIcon: data.getSecondaryIcon(),
    endIcon: data.getEndIcon(),
    heldUntil: isHeld ? steadyNow() + readNumber(data.extraParams?.['seconds']) * 1000 : null,
  });
}
