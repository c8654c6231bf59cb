import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { momentIn } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { belongsToMember } from '@app/models/bookings/user-on-booking';
import type { BackgroundColorClass } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { isPresent, readFlag, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { readDue, sumOf } from '@app/models/payment/amount';
import type { InfoCardItem } from '@app/shared/components/cards/info-card-item';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { priceText } from '@app/shared/pipes/money/price-text';
import { BookingBuilder } from './booking.builder';

export type FutureBookingCard = InfoCardItem & { id: number };

interface Badge {
  badgeColor: BackgroundColorClass | '';
  badgeText: string;
}

/** The next bookings of the dashboard and their cards. */
@Service()
export class FutureBookingBuilder {
  private readonly bookingBuilder = inject(BookingBuilder);
  private readonly datesService = inject(DatesService);
  private readonly minutesSecondsPipe = inject(GetHoursMinutesSecondsPipe);
  private readonly sessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);

  /** `answeredAt`: the time of `steadyNow()` when the row came. */
  buildFutureBookingFromApi(row: Reply, answeredAt?: number): FutureBooking {
    const cancelled = readFlag(row['cancelled']);
    const timeToDead = cancelled ? 0 : readNumber(row['time_to_dead']);
    return {
      id: readNumber(row['id']),
      category: readText(row['category_name']),
      name: readText(row['name'] || row['name_activity']),
      startTimestamp: readText(row['start_timestamp']),
      endTimestamp: readText(row['end_timestamp']),
      type: bookingType(row),
      ...this.amounts(row),
      timeToDead,
      payBy: momentIn(timeToDead, answeredAt),
      cancelled,
      isInWaitingList: false,
    };
  }

  buildFutureWaitingListBookingFromApi(row: Reply, answeredAt?: number): FutureBooking {
    return {
      id: readNumber(row['id_activity_calendar']),
      category: '',
      name: readText(row['name_activity']),
      startTimestamp: readText(row['start_timestamp']),
      endTimestamp: readText(row['end_timestamp']),
      type: BookingType.ACTIVITY,
      totalDueToPay: null,
      price: null,
      timeToDead: readNumber(row['time_to_dead']),
      payBy: momentIn(readNumber(row['time_to_dead']), answeredAt),
      cancelled: readFlag(row['cancelled']),
      isInWaitingList: true,
    };
  }

  async buildCardItem(booking: FutureBooking): Promise<FutureBookingCard> {
    const { datesService } = this;
    const start = parseDate(booking.startTimestamp);
    return {
      id: booking.id,
      title: booking.cancelled ? `${this.translateService.instant('cancelled')} - ${booking.name}` : booking.name,
      /** Written by whoever reads them: the day may change while the card is shown. */
      get texts() {
        const day = datesService.getDateMonthYearOrDayName(start);
        return [`${day} - ${datesService.getTimeInHoursMinutes(start)}`, booking.category];
      },
      ...(await this.badge(booking, start)),
      endText: booking.price === null ? '' : priceText(booking.price),
      boxColor: this.getBookingStatusColor(booking.totalDueToPay),
      blueStyling: false,
    };
  }

  getBookingStatusColor(totalDueToPay: number | null): BackgroundColorClass | '' {
    if (totalDueToPay === null) return '';
    return totalDueToPay > 0 ? 'assertive__background' : 'green__background';
  }

  /** Of a booking with several players, the member sees their own part and that of their guests. */
  private amounts(row: Reply): Pick<FutureBooking, 'price' | 'totalDueToPay'> {
    if (readNumber(row['users_in_booking']) <= 1) {
      return { price: readNumber(row['price']), totalDueToPay: readDue(row) };
    }
    const idMember = this.sessionService.getMyIds().idUser;
    const own = this.bookingBuilder.buildPlayers(row, idMember).filter((user) => belongsToMember(user, idMember));
    const due = sumOf(own, ({ totalDueToPay }) => totalDueToPay);
    return { price: sumOf(own, ({ price }) => price), totalDueToPay: readFlag(row['cancelled']) ? 0 : due };
  }

  private async badge(booking: FutureBooking, start: Date): Promise<Badge> {
    if (booking.isInWaitingList) {
      return {
        badgeColor: 'light-grey__background',
        badgeText: this.translateService.instant('mmobile.waitingActivitiesHeader'),
      };
    }
    if ((await firstValueFrom(this.datesService.parseDateInCenterTimeToDeviceTime(start))) <= new Date()) {
      return { badgeColor: 'secondary-custom-color__background', badgeText: this.translateService.instant('now') };
    }
    if (isPresent(booking.timeToDead)) {
      return { badgeColor: 'assertive__background', badgeText: this.minutesSecondsPipe.transform(booking.timeToDead) };
    }
    return { badgeColor: '', badgeText: '' };
  }
}

function bookingType(row: Reply): BookingType {
  if (row['type'] !== BookingType.ACTIVITY) return BookingType.RESOURCE;
  return readFlag(row['course']) ? BookingType.COURSE : BookingType.ACTIVITY;
}
