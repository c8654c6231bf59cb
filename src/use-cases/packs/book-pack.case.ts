import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ChangeService } from '@app/core/loading/change.service';
import { type NewThing, UnfinishedService } from '@app/core/loading/unfinished.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber } from '@app/models/common/read';
import { DONE, NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { PackBooking } from '@app/models/packs/pack-booking';
import type { PackBookingData } from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PacksService } from '@app/services/packs/packs.service';

export interface PackResult extends UseCaseResult {
  /** The new booking. */
  idPackBooking?: number;
}

/** Books a pack: `execute`, `handleResponse`. */
@Service()
export class BookPackUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly packsService = inject(PacksService);
  private readonly unfinishedService = inject(UnfinishedService);

  readonly anyPack: NewThing<PackBooking> = {
    kind: 'pack',
    list: () => this.packsService.getUserPackBookings(),
    describe: ({ date, name, startTime }) => [name, this.datesService.getShortDate(date), startTime.slice(0, 5)].join(' · '),
  };

  execute(idPack: number, packBookingData: PackBookingData): Promise<PackResult> {
    const date = this.datesService.getYearMonthDateNumericFormat(packBookingData.date);
    const pick = (came: PackBooking[]) => came.filter((one) => one.idPack === idPack && one.date === date).slice(0, 1);
    return this.unfinishedService.make<PackBooking, PackResult>(
      this.anyPack,
      () => this.send(idPack, packBookingData),
      (came) => {
        const [booking] = pick(came);
        return booking ? { success: ResponseStatus.SUCCESS, idPackBooking: booking.id } : null;
      },
      pick,
    );
  }

  handleResponse(result: PackResult): void {
    if (this.changeService.tell(result, 'bookConfirmation')) GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
  }

  private send(idPack: number, data: PackBookingData): Promise<Sent<PackResult>> {
    return this.authService.send(this.apiRoutes.bookPackUrl(), this.params(idPack, data), {
      read: (reply) => {
        const idPackBooking = readNumber(reply['data']?.id_booking);
        return idPackBooking ? { ...DONE, idPackBooking } : NO_ANSWER;
      },
    });
  }

  private params(idPack: number, data: PackBookingData) {
    const { attendants, date, endTime, posItems, selectedBookingData, startTime, totalPrice } = data;
    const rows = (wanted: PackBookingDataType, idName: string) =>
      JSON.stringify(
        selectedBookingData
          .filter(({ type }) => type === wanted)
          .map(({ id, participants, startTime: start }) => ({ [idName]: id, num_users: participants, start_time: start })),
      );
    return ({ idUser }: MyIds) => ({
      action_by: idUser,
      id_pack: idPack,
      date: this.datesService.getYearMonthDateNumericFormat(date),
      start_time: startTime,
      end_time: endTime,
      num_users: attendants,
      price: totalPrice,
      facilities: rows(PackBookingDataType.RESOURCE, 'id_facility'),
      activities: rows(PackBookingDataType.ACTIVITY, 'id_activity_calendar'),
      pos_items: JSON.stringify(posItems.map(({ id, participants }) => ({ id_pos_item: id, quantity: participants }))),
    });
  }
}
