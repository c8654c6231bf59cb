import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { MakeResult } from '@app/core/loading/make-once';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber } from '@app/models/common/read';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import type { PackBooking } from '@app/models/packs/pack-booking';
import type { PackBookingData, PackBookingSelection } from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PacksService } from '@app/services/packs/packs.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

/** A pack as the member wants to book it. */
export interface PackWish {
  idPack: number;
  data: PackBookingData;
}

/** Books a pack: `execute`, `handleResponse`. What is made is the id of its booking. */
@Service()
export class BookPackUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly packsService = inject(PacksService);
  private readonly toasterService = inject(ToasterService);

  async execute(wish: PackWish): Promise<MakeResult<number>> {
    const reply = await firstValueFrom(this.authService.changeAsMember(this.apiRoutes.bookPackUrl(), this.params(wish)));
    const result = changeResult(reply, this.errorTextService);
    if (!reply || result.success !== ResponseStatus.SUCCESS) return result;
    const idPackBooking = readNumber(reply['data']?.id_booking);
    return idPackBooking ? { ...result, made: idPackBooking } : NO_ANSWER;
  }

  /** The member's booking of this very pack. False: there is none; null: no answer came. */
  async find({ data, idPack }: PackWish): Promise<number | false | null> {
    const bookings = await firstValueFrom(this.packsService.getUserPackBookings());
    if (!bookings) return null;
    const date = this.datesService.getYearMonthDateNumericFormat(data.date);
    const isSame = (booking: PackBooking) =>
      booking.idPack === idPack &&
      booking.date === date &&
      booking.users === data.attendants &&
      data.selectedBookingData.every((selection) => holds(booking, selection));
    return bookings.find(isSame)?.id ?? false;
  }

  handleResponse({ made, message }: MakeResult<number>): void {
    if (made) {
      GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
      this.toasterService.showSuccessMessage('bookConfirmation');
    } else if (message) {
      this.toasterService.showErrorMessage(message, false);
    }
  }

  private params({ data, idPack }: PackWish) {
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

/** A booked resource has the id of its own booking, but nobody else can have the same one at that time. */
function holds({ bookingInfo }: PackBooking, { id, name, startTime, type }: PackBookingSelection): boolean {
  return bookingInfo.some((item) => {
    if (item.type !== type) return false;
    return type === PackBookingDataType.ACTIVITY ? item.id === id : item.name === name && item.startTime.startsWith(startTime);
  });
}
