/*
 * Picks the badge of a booking by going through its states in a fixed order, where the first match
 * wins. Most answers are known at once, and only the last one waits for the centre's time to be
 * converted to the device's. `transform` hands the choice over as a function, so that the texts
 * can be looked up anew for another language.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { inEachLanguage } from '@app/core/language/in-each-language';
import { DatesService } from '@app/core/time/dates.service';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { parseDate } from '@app/models/common/parse-date';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable, of } from 'rxjs';

/** The one thing to know first about a booking; empty when there is none. */
@Pipe({ name: 'badgeText' })
export class BadgeTextPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly getHoursMinutesSecondsPipe = inject(GetHoursMinutesSecondsPipe);
  private readonly translateService = inject(TranslateService);

  transform(booking: UpcomingBooking, secondsLeft: number | null): Observable<string> {
    return inEachLanguage(this.translateService, () => this.getText(booking, secondsLeft));
  }

  private getText(booking: UpcomingBooking, secondsLeft: number | null): Observable<string> {
    const translate = (key: string): string => this.translateService.instant(key);
    if (booking.isCourseType() && booking.hasPendingPayment()) return of(translate('pay_full_course'));
    if (booking.isDrawPending()) return of(translate('drawPending'));
    if (booking.isWaitingList || booking.isDrawFinished()) return of(translate('inWaitingList'));
    // Null and 0 both mean that no countdown is shown, and the later states get their turn.
    // Running time to pay thus comes before a cancelled session.
    if (secondsLeft) return of(`${this.getHoursMinutesSecondsPipe.transform(secondsLeft)} ${translate('remaining')}`);
    if (booking.isCancelledSession) return of(translate('cancelled'));
    // A course as a whole never counts as under way; only its single sessions go on to the
    // comparison below.
    if (booking.isCourseType() && !booking.isSession) return of('');
    // The clock is read when the converted start arrives, so a badge already shown doesn't turn to
    // `now` by itself.
    return this.datesService
      .parseDateInCenterTimeToDeviceTime(parseDate(booking.startDate))
      .pipe(map((start) => (start <= new Date() ? translate('now') : '')));
  }
}
