import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { PackBooking } from '@app/models/packs/pack-booking';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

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
  private readonly errorTextService = inject(ErrorTextService);

  async execute(idItem: number, count: number, kind: PackBookingItemKind, idPackBooking: number): Promise<UseCaseResult> {
    const url = this.apiRoutes.updatePackItemsParticipantsUrl(idPackBooking);
    const field = FIELDS[kind];
    const item = JSON.stringify({ [field.id]: idItem, [field.count]: count });
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, [field.name]: item });
    return changeResult(await firstValueFrom(this.authService.changeAsMember(url, params, ApiMethod.PUT)), this.errorTextService);
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ bookingInfo, posItems }: PackBooking, idItem: number, count: number, kind: PackBookingItemKind): UseCaseResult | null {
    const counts =
      kind === PackBookingItemKind.POS_ITEM
        ? posItems.map(({ id, quantity }) => ({ id, count: quantity }))
        : bookingInfo.filter(({ type }) => kindOf(type) === kind).map(({ id, users }) => ({ id, count: users }));
    return counts.some((item) => item.id === idItem && item.count === count) ? { success: ResponseStatus.SUCCESS } : null;
  }
}
