import { inject, Injector, Service } from '@angular/core';
import { parseDate } from '@app/models/common/parse-date';
import { TranslateService } from '@ngx-translate/core';
import { addDays, isSameDay, isSameYear, startOfDay, startOfWeek } from 'date-fns';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { ToasterService } from '../feedback/toaster.service';
import { ApplicationService } from '../session/application.service';
import { centerNow } from './center-now';

/** The order of the units of a duration. */
export enum DurationUnitPosition {
  DAY = 0,
  WEEK = 1,
  MONTH = 2,
  YEAR = 3,
  ON_ERROR_VALUE = -1,
}

const MONTHS = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
];
const WEEK_DAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];
const SATURDAY = 6;

const DURATION_UNITS: Readonly<Record<string, { key: string; position: DurationUnitPosition }>> = {
  D: { key: 'days', position: DurationUnitPosition.DAY },
  W: { key: 'weeks', position: DurationUnitPosition.WEEK },
  M: { key: 'months', position: DurationUnitPosition.MONTH },
  Y: { key: 'years', position: DurationUnitPosition.YEAR },
};

const PAYMENT_FREQUENCIES: Readonly<Record<number, string>> = { 0: 'uniquePayment', 1: 'periodsly.5', 12: 'periodsly.9' };

/**
 * Formats dates and times in the current language. Dates of the server are parsed as local time. Returns an empty text for an
 * invalid date.
 */
@Service()
export class DatesService {
  private readonly injector = inject(Injector);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  getMonthName(month: number): string {
    return this.translate(MONTHS[month]);
  }

  getMonthNameShort(month: number): string {
    return this.getMonthName(month).slice(0, 3);
  }

  getWeekDay(day: number): string {
    return this.translate(WEEK_DAYS[day]);
  }

  getShortWeekDay(day: number): string {
    return day in WEEK_DAYS ? this.translate(`asdays.${day || 7}`) : '';
  }

  /** Empty while it is another day at the centre than here: "today" could mean either. */
  getDayName(date: Date): string {
    const now = new Date();
    if (!isSameDay(now, centerNow())) return '';
    if (isSameDay(date, now)) return this.translate('today');
    if (isSameDay(date, addDays(now, 1))) return this.translate('tomorrow');
    return isSameDay(date, addDays(now, -1)) ? this.translate('yesterday') : '';
  }

  getShortDate(text: Date | string): string {
    return this.write(text, (date) => this.getDayName(date) || this.getDayAndMonth(date));
  }

  getShortDateWithWeekday(value: Date | string): string {
    return this.write(
      value,
      (date) => this.getDayName(date) || `${this.getShortWeekDay(date.getDay())}, ${this.getDayAndMonth(date)}`,
    );
  }

  getShortMonthAndYear(value: Date, omitCurrentYear = false): string {
    return this.write(value, (date) => {
      const month = this.getMonthNameShort(date.getMonth());
      return omitCurrentYear && isSameYear(date, new Date()) ? month : `${month} '${format(date, 'yyyy').slice(-2)}`;
    });
  }

  getTimeInHoursMinutes(value: Date | string, withSeconds = false): string {
    return this.write(value, (date) => format(date, withSeconds ? 'HH:mm:ss' : 'HH:mm'));
  }

  getTimeWithLeadingZero(value: number): string {
    return value < 10 ? `0${value}` : String(value);
  }

  getTextWithHoursAndMinutes(date: Date, key: string): string {
    return `${this.translate(key)} ${this.getTimeInHoursMinutes(date)}`;
  }

  getWeekDayDateMonth(value: Date, shortWeekDay = false): string {
    return this.write(
      value,
      (date) => `${this.getDayOfWeek(date, shortWeekDay)}, ${date.getDate()} ${this.getMonthNameShort(date.getMonth())}`,
    );
  }

  getWeekDayDateMonthYear(value: Date, shortWeekDay = false, shortMonth = false): string {
    return this.write(value, (date) => {
      const month = shortMonth ? this.getMonthNameShort(date.getMonth()) : this.getMonthName(date.getMonth());
      return `${this.getDayOfWeek(date, shortWeekDay)}, ${date.getDate()} ${month} ${date.getFullYear()}`;
    });
  }

  getDateAndMonth(value: Date | string): string {
    return this.write(value, (date) => `${format(date, 'dd')} ${this.getMonthNameShort(date.getMonth())}`);
  }

  getDateShortMonthYearFormat(value: Date | string): string {
    return this.write(value, (date) => `${this.getDateAndMonth(date)} ${format(date, 'yyyy')}`);
  }

  getDateWithLongMonthYearFormat(value: Date | string): string {
    return this.write(value, (date) => `${format(date, 'dd')} ${this.getMonthName(date.getMonth())} ${format(date, 'yyyy')}`);
  }

  getFormattedDate(value: Date | string, withYear = false): string {
    return this.write(value, (date) =>
      this.translate(withYear ? 'date_format.weekday_smonth_day_year' : 'date_format.weekday_smonth_day', {
        weekday: this.getWeekDay(date.getDay()),
        month: this.getMonthNameShort(date.getMonth()),
        day: format(date, 'dd'),
        year: format(date, 'yyyy'),
      }),
    );
  }

  getFormattedDateWithYear(value: Date): string {
    return this.write(value, (date) =>
      this.translate('format_date_day_month_and_year', {
        day: this.translate(`ndays.${date.getDate()}`),
        month: this.getMonthNameShort(date.getMonth()),
        year: String(date.getFullYear()),
      }),
    );
  }

  getDateMonthYearOrDayName(value: Date, shortWeekDay = false): string {
    return this.write(
      value,
      (date) =>
        this.getDayName(date) ||
        (isSameYear(date, new Date())
          ? this.getWeekDayDateMonth(date, shortWeekDay)
          : this.getWeekDayDateMonthYear(date, shortWeekDay)),
    );
  }

  getDateLongMonthYearAndDayName(value: Date | string): string {
    return this.write(value, (date) => {
      const day = this.getDayName(date) || this.getWeekDay(date.getDay());
      return `${day}, ${date.getDate()} ${this.getMonthName(date.getMonth())} ${date.getFullYear()}`;
    });
  }

  getMonthWithDayYearHoursAndMinutes(value: Date | string): string {
    return this.write(value, (date) => {
      const day = this.translate(`ndays.${date.getDate()}`);
      return `${this.getMonthNameShort(date.getMonth())} ${day} ${date.getFullYear()} - ${format(date, 'HH:mm')}`;
    });
  }

  getMonthAndYearFormat(value: Date): string {
    return this.write(value, (date) => `${this.getMonthNameShort(date.getMonth())} ${date.getFullYear()}`);
  }

  /** The date of a chat message, less precise the older it is. */
  getChatFormatDateTime(value: Date | string): string {
    return this.write(value, (date) => {
      const now = new Date();
      if (isSameDay(date, now)) return this.translate('today');
      if (isSameDay(date, addDays(now, -1))) return this.getTextWithHoursAndMinutes(date, 'yesterday');
      const weekDay = this.isDateThisWeekAndGetWeekDay(date);
      if (weekDay !== -1) return this.getWeekDay(weekDay);
      return isSameYear(date, now) ? this.getDateAndMonth(date) : this.getDateShortMonthYearFormat(date);
    });
  }

  getDateMonthYearNumericFormat(value: Date | string, withSlashes = false): string {
    return this.write(value, (date) => format(date, withSlashes ? 'dd/MM/yyyy' : 'dd-MM-yyyy'));
  }

  getDateMonthYearAndTimeNumericFormat(value: Date | string, withSlashes = false): string {
    return this.write(value, (date) => format(date, withSlashes ? 'dd/MM/yyyy HH:mm:ss' : 'dd-MM-yyyy HH:mm:ss'));
  }

  /** The date format of requests. */
  getYearMonthDateNumericFormat(value: Date | string): string {
    return this.write(value, (date) => format(date, 'yyyy-MM-dd'));
  }

  getYearMonthDateTimestamp(value: Date): string {
    return this.write(value, (date) => format(date, 'yyyy-MM-dd HH:mm:ss'));
  }

  setSecondsToMinutesFormat(seconds: number, padMinutes = true): string {
    const minutes = Math.floor(seconds / 60);
    return `${padMinutes ? this.getTimeWithLeadingZero(minutes) : minutes}:${this.getTimeWithLeadingZero(Math.floor(seconds % 60))}`;
  }

  getSecondsFormat(seconds: number): string {
    return this.setSecondsToMinutesFormat(seconds);
  }

  /** "3W" as "3 weeks". */
  getDateType(duration: string): string {
    const [, count, unit] = /^(\d+)([DWMY])$/.exec(duration) ?? [];
    return unit ? `${count} ${this.translate(`${DURATION_UNITS[unit].key}.${Number(count) === 1 ? 0 : 1}`)}` : '';
  }

  getSortedPositionByDateDWMY(unit: string): DurationUnitPosition {
    if (Object.hasOwn(DURATION_UNITS, unit)) return DURATION_UNITS[unit].position;
    this.toasterService.showErrorMessage();
    return DurationUnitPosition.ON_ERROR_VALUE;
  }

  getPaymentFrequencyDate(months: number): string {
    return months in PAYMENT_FREQUENCIES
      ? this.translate(PAYMENT_FREQUENCIES[months])
      : this.translate('eachMonths', { n: months });
  }

  parseToDate(value: Date | string): Date {
    return value instanceof Date ? value : parseDate(value);
  }

  date1IsBeforeDate2(first: Date, second: Date): boolean {
    return first < second;
  }

  isSameDay(first: Date | string | number, second: Date | string | number): boolean {
    const [one, other] = [first, second].map((value) => (typeof value === 'number' ? new Date(value) : this.parseToDate(value)));
    return isSameDay(one, other);
  }

  /** The day of the week for dates from Sunday to the start of Saturday of this week, else -1. */
  isDateThisWeekAndGetWeekDay(date: Date): number {
    const sunday = startOfWeek(new Date());
    return date >= sunday && date <= startOfDay(addDays(sunday, SATURDAY)) ? date.getDay() : -1;
  }

  getDifferenceBetweenDatesInSeconds(first: Date, second: Date): number {
    return Math.round(Math.abs(first.getTime() - second.getTime()) / 1000);
  }

  parseDateInCenterTimeToDeviceTime(date: Date): Observable<Date> {
    return this.getCenterOffset().pipe(map((offset) => new Date(date.getTime() + offset)));
  }

  /** The same as `centerNow()`, for who may ask before the centre is loaded. */
  async getCenterCurrentDateTime(): Promise<Date> {
    const offset = await firstValueFrom(this.getCenterOffset());
    return new Date(Date.now() - offset);
  }

  /** Injected late: only these methods need the centre's data. */
  private getCenterOffset(): Observable<number> {
    return this.injector
      .get(ApplicationService)
      .getApplicationData()
      .pipe(map((appData) => appData?.msDiffBetweenLocalAndCenterTime ?? 0));
  }

  private getDayOfWeek(date: Date, isShort: boolean): string {
    return isShort ? this.getShortWeekDay(date.getDay()) : this.getWeekDay(date.getDay());
  }

  private getDayAndMonth(date: Date): string {
    return this.translate('format_date_day_and_month', {
      day: this.translate(`ndays.${date.getDate()}`),
      month: this.translate(`amonths.${date.getMonth() + 1}`),
    });
  }

  private write(value: Date | string, describe: (date: Date) => string): string {
    const date = this.parseToDate(value);
    return Number.isNaN(date.getTime()) ? '' : describe(date);
  }

  private translate(key: string | undefined, values?: Record<string, string | number>): string {
    return key ? this.translateService.instant(key, values) : '';
  }
}

function format(date: Date, pattern: string): string {
  const parts: Record<string, number> = {
    yyyy: date.getFullYear(),
    MM: date.getMonth() + 1,
    dd: date.getDate(),
    HH: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  };
  return pattern.replace(/yyyy|MM|dd|HH|mm|ss/g, (token) => String(parts[token]).padStart(token.length, '0'));
}
