import { ChangingRecord } from '../common/data-record';
import { PushNotification } from './push-notification';
import { PushNotificationType } from './push-notification-type';

export enum SwipeType {
  NOTHING = 0,
  /** The action runs. */
  SPINNER = 1,
  SUCCESS = 2,
  ERROR = 3,
}

/** One row of the notifications centre. */
export class NotificationCard extends ChangingRecord {
  readonly data: PushNotification = new PushNotification();
  readonly icon: string = '';
  readonly secondaryIcon: string = '';
  readonly endIcon: string = '';
  readonly swiped: boolean = false;
  readonly swipeType: SwipeType = SwipeType.NOTHING;
  /** Until when a place from the waiting list is held, on the clock that counts down; null for every other notice. */
  readonly heldUntil: number | null = null;

  swipeAvailable(): boolean {
    return this.data.type === PushNotificationType.AVAILABLE_SPOT || this.data.isEnrolmentWithoutAction();
  }
}
