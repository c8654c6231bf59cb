import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber } from '@app/models/common/read';
import type { PackBooking } from '@app/models/packs/pack-booking';
import type { PackBookingData, PackBookingSelection } from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PacksService } from '@app/services/packs/packs.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

export interface BookPackResult extends UseCaseResult {
  /** Null when nothing was booked, or nobody knows. */
  idPackBooking: number | null;
}

@Service()
export class BookPackUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly packsService = inject(PacksService);

  /**
   * Without an answer the booking may stand: it is looked for, so that the member gets it and never a second one. When that
   * isn't answered either, pass what was sent as `unanswered` with the next try.
   */
  async execute(idPack: number, data: PackBookingData, unanswered: PackBookingData | null = null): Promise<BookPackResult> {
    if (unanswered) {
      const earlier = await this.find(idPack, unanswered);
      if (earlier !== null) return resultOf(earlier);
    }
    const reply = await firstValueFrom(this.authService.callAsMember(this.apiRoutes.bookPackUrl(), this.params(idPack, data)));
    if (!reply) return resultOf(await this.find(idPack, data));
    const result = changeResult(reply, this.errorTextService);
    return result.success === ResponseStatus.SUCCESS
      ? resultOf(readNumber(reply['data']?.id_booking))
      : { ...result, idPackBooking: null };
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

  /** The id of this very booking; null when there is none, and undefined without an answer. */
  private async find(idPack: number, data: PackBookingData): Promise<number | null | undefined> {
    const bookings = await firstValueFrom(this.packsService.getUserPackBookings());
    if (!bookings) return undefined;
    const date = this.datesService.getYearMonthDateNumericFormat(data.date);
    const isSame = (booking: PackBooking) =>
      booking.idPack === idPack &&
      booking.date === date &&
      booking.users === data.attendants &&
      data.selectedBookingData.every((selection) => holds(booking, selection));
    return bookings.find(isSame)?.id ?? null;
  }
}

/** A booked resource has the id of its own booking, but nobody else can have the same one at that time. */
function holds({ bookingInfo }: PackBooking, { id, name, startTime, type }: PackBookingSelection): boolean {
  return bookingInfo.some((item) => {
    if (item.type !== type) return false;
    return type === PackBookingDataType.ACTIVITY ? item.id === id : item.name === name && item.startTime.startsWith(startTime);
  });
}

function resultOf(idPackBooking: number | null | undefined): BookPackResult {
  if (!idPackBooking) return { success: ResponseStatus.API_ERROR, idPackBooking: null };
  GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
  return { success: ResponseStatus.SUCCESS, idPackBooking };
}
