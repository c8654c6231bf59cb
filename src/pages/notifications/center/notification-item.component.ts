import { Component, input, signal } from '@angular/core';
import type { NotificationCard } from '@app/models/notifications/notification-card';
import { PushNotificationType } from '@app/models/notifications/push-notification-type';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { TranslatePipe } from '@ngx-translate/core';

/** What stands in a card: its icons, its texts and, at the end, a picture or where it leads. */
@Component({
  selector: 'notification-item',
  imports: [GetHoursMinutesSecondsPipe, TranslatePipe],
  templateUrl: './notification-item.component.html',
  styleUrl: './notification-item.component.css',
})
export class NotificationItemComponent {
  readonly notification = input.required<NotificationCard>();
  /** Null when no place is held. */
  readonly countdownSeconds = input.required<number | null>();

  protected readonly Type = PushNotificationType;
  protected readonly imgHidden = signal(false);
}
