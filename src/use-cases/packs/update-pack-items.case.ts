import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { PackBooking } from '@app/models/packs/pack-booking';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';

export enum PackBookingItemKind {
  RESOURCE = 0,
  ACTIVITY = 1,
  POS_ITEM = 2,
}

const FIELDS: Readonly<Record<PackBookingItemKind, { name: string; id: string; count: string }>> = {
  [PackBookingItemKind.RESOURCE]: { name: 'facility', id: 'id_booking', count: 'num_assistants' },
  [PackBookingItemKind.ACTIVITY]: { name: 'activity', id: 'id_activity_calendar', count: 'num_assistants' },
  [PackBookingItemKind.POS_ITEM]: { name: 'pos_item', id: 'id_item', count: 'num_items' },
};

export const kindOf = (type: PackBookingDataType): PackBookingItemKind =>
  type === PackBookingDataType.ACTIVITY ? PackBookingItemKind.ACTIVITY : PackBookingItemKind.RESOURCE;

/** Changes for how many people one part of a booked pack is, or how many pieces of a product. */
@Service()
export class UpdatePackItemsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idItem: number, count: number, kind: PackBookingItemKind, idPackBooking: number): Promise<Sent> {
    const url = this.apiRoutes.updatePackItemsParticipantsUrl(idPackBooking);
    const field = FIELDS[kind];
    const item = JSON.stringify({ [field.id]: idItem, [field.count]: count });
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, [field.name]: item });
    return this.authService.send(url, params, { method: ApiMethod.PUT });
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ bookingInfo, posItems }: PackBooking, idItem: number, count: number, kind: PackBookingItemKind): UseCaseResult | null {
    const counts =
      kind === PackBookingItemKind.POS_ITEM
        ? posItems.map(({ id, quantity }) => ({ id, count: quantity }))
        : bookingInfo.filter(({ type }) => kindOf(type) === kind).map(({ id, users }) => ({ id, count: users }));
    return counts.some((item) => item.id === idItem && item.count === count) ? DONE : null;
  }
}
