import { inject, Injectable } from '@angular/core';
import { MatDatepickerIntl } from '@angular/material/datepicker';
import { TranslateService } from '@ngx-translate/core';

/** What a screen reader says of the calendar's buttons. */
@Injectable()
export class CalendarTexts extends MatDatepickerIntl {
  constructor() {
    super();
    const translateService = inject(TranslateService);
    const previous: string = translateService.instant('previous');
    const next: string = translateService.instant('next');
    this.calendarLabel = translateService.instant('date');
    this.prevMonthLabel = this.prevYearLabel = this.prevMultiYearLabel = previous;
    this.nextMonthLabel = this.nextYearLabel = this.nextMultiYearLabel = next;
    this.closeCalendarLabel = translateService.instant('close');
    this.switchToMonthViewLabel = translateService.instant('choose_date');
    this.switchToMultiYearViewLabel = translateService.instant('choose_month_and_year');
  }
}
