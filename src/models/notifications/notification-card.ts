import type { PushNotification } from './push-notification';
import { PushNotificationType } from './push-notification-type';

export enum SwipeType {
  NOTHING = 0,
  /** The action runs. */
  SPINNER = 1,
  SUCCESS = 2,
  ERROR = 3,
}

/** One row of the notifications centre. */
export class NotificationCard {
  constructor(
    readonly data: PushNotification,
    readonly icon: string,
    readonly secondaryIcon: string,
    readonly endIcon: string,
    public swiped: boolean,
    public swipeType: SwipeType,
    readonly iconBackground: string,
  ) {}

  /** A fresh record, so that a view notices what changed. */
  copy(changes: Partial<NotificationCard> = {}): NotificationCard {
    return Object.assign(Object.create(NotificationCard.prototype), this, changes);
  }

  swipeAvailable(): boolean {
    return this.data.type === PushNotificationType.AVAILABLE_SPOT || this.data.isEnrolmentWithoutAction();
  }
}
