import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import type { MenuAction } from '@app/shared/components/buttons/menu-action';
import type { BookedResource } from './shown-booking';

export type ResourceAction = MenuAction<ResourceBookingAction>;

export const SEE_PLAYERS: ResourceAction = {
  id: ResourceBookingAction.GO_USERS,
  iconClass: 'fal fa-users',
  label: 'players',
  text: 'assistants',
};

/** What the member can do now with a booking that stands. */
export function resourceActions({ booking, canUseReaders, now }: BookedResource, canPay: boolean): ResourceAction[] {
  if (booking.cancelled) return [];
  const light = { iconClass: 'fal fa-lightbulb-on', label: 'light' } as const;
  const actions: (ResourceAction | false)[] = [
    canPay && { id: ResourceBookingAction.PAY_BOOKING, iconClass: 'fal fa-credit-card', label: 'pay', text: 'pay_now' },
    booking.canRequestLight(now) && { id: ResourceBookingAction.REQUEST_LIGHT, ...light, text: 'requestLight' },
    booking.canPayLight(now) && { id: ResourceBookingAction.PAY_LIGHT, ...light, text: 'payLight' },
    canUseReaders && { id: ResourceBookingAction.OPEN_DOOR, iconClass: 'fal fa-unlock-alt', label: 'door', text: 'openDoor' },
    booking.canBeDeleted && {
      id: ResourceBookingAction.DELETE_BOOKING,
      iconClass: 'fal fa-trash-alt',
      label: 'session_buttons.cancel',
      text: 'cancel_booking',
    },
  ];
  return actions.filter((action) => action !== false);
}
