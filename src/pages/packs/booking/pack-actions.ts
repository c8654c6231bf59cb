import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import type { MenuAction } from '@app/shared/components/buttons/menu-action';

type PackAction = MenuAction<ResourceBookingAction>;

export const SEE_BOOKING = { id: ResourceBookingAction.GO_HOME, iconClass: 'fal fa-home-lg-alt', label: 'resource_booking' };

/** What the member can see and do of a booked pack. */
export function packActions(canChangeAttendants: boolean, canPay: boolean): PackAction[] {
  const actions: (PackAction | false)[] = [
    { id: ResourceBookingAction.PACK_INFO, iconClass: 'fal fa-cube', label: 'includes', text: 'pack' },
    canChangeAttendants && {
      id: ResourceBookingAction.CHANGE_ATTENDANTS,
      iconClass: 'fal fa-users',
      label: 'attendants',
      text: 'change_number_attendants',
    },
    canPay && { id: ResourceBookingAction.PAY_BOOKING, iconClass: 'fal fa-credit-card', label: 'pay', text: 'pay_now' },
  ];
  return actions.filter((action) => action !== false);
}
