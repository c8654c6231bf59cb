import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppData } from '@app/models/center/app-data';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { ToasterService } from '../feedback/toaster.service';
import { provideTexts } from '../language/provide-texts';
import { ApplicationService } from '../session/application.service';
import { center as centerRecord } from '../session/center-record';
import { DatesService, DurationUnitPosition } from './dates.service';

const HOUR = 3_600_000;

const TEXTS = {
  format_date_day_and_month: '%day% of %month%',
  format_date_day_month_and_year: '%day% of %month%, %year%',
  'date_format.weekday_smonth_day': '%weekday% %day% %month%',
  'date_format.weekday_smonth_day_year': '%weekday% %day% %month% %year%',
  eachMonths: 'every %n% months',
};

describe('DatesService', () => {
  let dates: DatesService;
  const toaster = { showErrorMessage: vi.fn() };
  let center: { msDiffBetweenLocalAndCenterTime: number } | null;

  beforeEach(() => {
    // A Wednesday.
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 19, 0), toFake: ['Date'] });
    TestBed.configureTestingModule({
      providers: [
        provideTexts(),
        { provide: ToasterService, useValue: toaster },
        { provide: ApplicationService, useValue: { getApplicationData: () => of(center) } },
      ],
    });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', TEXTS);
    translateService.use('en');
    dates = TestBed.inject(DatesService);
  });

  afterEach(() => void vi.useRealTimers());

  it.each<[string, (date: Date) => string, string, string]>([
    ['getShortDate', (date) => dates.getShortDate(date), 'today', 'ndays.5 of amonths.9'],
    ['getShortDateWithWeekday', (date) => dates.getShortDateWithWeekday(date), 'today', 'asdays.7, ndays.5 of amonths.9'],
    ['getShortMonthAndYear', (date) => dates.getShortMonthAndYear(date), "mar '27", "sep '27"],
    ['getTimeInHoursMinutes', (date) => dates.getTimeInHoursMinutes(date, true), '00:05:00', '09:07:03'],
    ['getTextWithHoursAndMinutes', (date) => dates.getTextWithHoursAndMinutes(date, 'at'), 'at 00:05', 'at 09:07'],
    ['getWeekDayDateMonth', (date) => dates.getWeekDayDateMonth(date, true), 'asdays.3, 10 mar', 'asdays.7, 5 sep'],
    [
      'getWeekDayDateMonthYear',
      (date) => dates.getWeekDayDateMonthYear(date),
      'wednesday, 10 march 2027',
      'sunday, 5 september 2027',
    ],
    ['getDateAndMonth', (date) => dates.getDateAndMonth(date), '10 mar', '05 sep'],
    ['getDateShortMonthYearFormat', (date) => dates.getDateShortMonthYearFormat(date), '10 mar 2027', '05 sep 2027'],
    [
      'getDateWithLongMonthYearFormat',
      (date) => dates.getDateWithLongMonthYearFormat(date),
      '10 march 2027',
      '05 september 2027',
    ],
    ['getFormattedDate', (date) => dates.getFormattedDate(date, true), 'wednesday 10 mar 2027', 'sunday 05 sep 2027'],
    ['getFormattedDateWithYear', (date) => dates.getFormattedDateWithYear(date), 'ndays.10 of mar, 2027', 'ndays.5 of sep, 2027'],
    ['getDateMonthYearOrDayName', (date) => dates.getDateMonthYearOrDayName(date), 'today', 'sunday, 5 sep'],
    [
      'getDateLongMonthYearAndDayName',
      (date) => dates.getDateLongMonthYearAndDayName(date),
      'today, 10 march 2027',
      'sunday, 5 september 2027',
    ],
    [
      'getMonthWithDayYearHoursAndMinutes',
      (date) => dates.getMonthWithDayYearHoursAndMinutes(date),
      'mar ndays.10 2027 - 00:05',
      'sep ndays.5 2027 - 09:07',
    ],
    ['getDateMonthYearNumericFormat', (date) => dates.getDateMonthYearNumericFormat(date), '10-03-2027', '05-09-2027'],
    [
      'getDateMonthYearAndTimeNumericFormat',
      (date) => dates.getDateMonthYearAndTimeNumericFormat(date, true),
      '10/03/2027 00:05:00',
      '05/09/2027 09:07:03',
    ],
    ['getYearMonthDateTimestamp', (date) => dates.getYearMonthDateTimestamp(date), '2027-03-10 00:05:00', '2027-09-05 09:07:03'],
  ])('%s', (_, write, today, later) => {
    expect(write(new Date(2027, 2, 10, 0, 5))).toBe(today);
    expect(write(new Date(2027, 8, 5, 9, 7, 3))).toBe(later);
    expect(write(new Date(Number.NaN))).not.toContain('NaN');
  });

  it('parses server dates as local time, and returns an empty text for an invalid date', () => {
    expect(dates.getYearMonthDateNumericFormat('2027-01-01')).toBe('2027-01-01');
    expect(dates.getTimeInHoursMinutes('2027-01-01 23:59:59')).toBe('23:59');
    expect(dates.getShortDate('soon')).toBe('');
    expect(dates.isSameDay('2027-01-01 00:00:00', new Date(2027, 0, 1, 23).getTime())).toBe(true);
  });

  it.each([
    [new Date(2027, 2, 9, 23, 59), 'yesterday', 'yesterday 23:59'],
    [new Date(2027, 2, 10, 0, 0), 'today', 'today'],
    [new Date(2027, 2, 11, 0, 0), 'tomorrow', 'thursday'],
    [new Date(2027, 2, 8, 8, 0), '', 'monday'],
    [new Date(2027, 2, 7, 0, 0), '', 'sunday'],
    [new Date(2027, 2, 6, 23, 59), '', '06 mar'],
    [new Date(2026, 11, 31, 12, 0), '', '31 dec 2026'],
  ])('formats the day and the chat date of %s', (date, name, chat) => {
    expect(dates.getDayName(date)).toBe(name);
    expect(dates.getChatFormatDateTime(date)).toBe(chat);
  });

  it('names no day while it is another one at the centre', () => {
    onTestFinished(() => centerRecord.set(null));
    centerRecord.set(AppData.of({ msDiffBetweenLocalAndCenterTime: 20 * HOUR }));
    expect([dates.getDayName(new Date(2027, 2, 10)), dates.getShortDate(new Date(2027, 2, 9))]).toEqual([
      '',
      'ndays.9 of amonths.3',
    ]);
  });

  it('omits only the current year', () => {
    const write = (year: number) => dates.getShortMonthAndYear(new Date(year, 8, 5), true);
    expect([write(2027), write(2024)]).toEqual(['sep', "sep '24"]);
  });

  it('returns an empty text for an unknown day or month', () => {
    expect([dates.getMonthName(12), dates.getWeekDay(-1), dates.getShortWeekDay(7)]).toEqual(['', '', '']);
    expect(dates.getShortWeekDay(0)).toBe('asdays.7');
  });

  it.each([
    ['1M', '1 months.0'],
    ['3W', '3 weeks.1'],
    ['0D', '0 days.1'],
    ['2X', ''],
    ['', ''],
  ])('formats the duration %s as "%s"', (duration, text) => expect(dates.getDateType(duration)).toBe(text));

  it('sorts durations by unit and shows an error for an unknown one', () => {
    expect(['Y', 'D', 'M', 'W'].map((unit) => dates.getSortedPositionByDateDWMY(unit))).toEqual([3, 0, 2, 1]);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
    expect(dates.getSortedPositionByDateDWMY('constructor')).toBe(DurationUnitPosition.ON_ERROR_VALUE);
    expect(toaster.showErrorMessage).toHaveBeenCalledOnce();
  });

  it('formats seconds and payment frequencies', () => {
    expect([dates.setSecondsToMinutesFormat(65, false), dates.setSecondsToMinutesFormat(65)]).toEqual(['1:05', '01:05']);
    expect(dates.getSecondsFormat(3600)).toBe('60:00');
    expect([0, 1, 6, 12].map((months) => dates.getPaymentFrequencyDate(months))).toEqual([
      'uniquePayment',
      'periodsly.5',
      'every 6 months',
      'periodsly.9',
    ]);
  });

  it("converts between the centre's time and the device's, also across midnight", async () => {
    center = { msDiffBetweenLocalAndCenterTime: HOUR };
    const start = new Date(2027, 2, 10, 23, 30);
    expect(await firstValueFrom(dates.parseDateInCenterTimeToDeviceTime(start))).toEqual(new Date(2027, 2, 11, 0, 30));
    expect(await dates.getCenterCurrentDateTime()).toEqual(new Date(2027, 2, 10, 18, 0));

    center = null;
    const unchanged = await firstValueFrom(dates.parseDateInCenterTimeToDeviceTime(start));
    expect(unchanged).toEqual(start);
    expect(unchanged).not.toBe(start);
    expect(await dates.getCenterCurrentDateTime()).toEqual(new Date());
  });
});

it('names a day anew in a computed when the next one has begun', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 10, 21, 0), toFake: ['Date'] });
  TestBed.configureTestingModule({ providers: [provideTexts(), { provide: ToasterService, useValue: {} }] });
  const dates = TestBed.inject(DatesService);
  const name = computed(() => dates.getDayName(new Date(2027, 2, 11, 17, 0)));
  expect(name()).toBe('tomorrow');
  vi.setSystemTime(new Date(2027, 2, 11, 7, 0));
  document.dispatchEvent(new Event('visibilitychange'));
  expect(name()).toBe('today');
});

it('updates a date in a computed when the language changes', () => {
  TestBed.configureTestingModule({ providers: [provideTexts(), { provide: ToasterService, useValue: {} }] });
  const translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('en', { march: 'March' });
  translateService.setTranslation('es', { march: 'marzo' });
  translateService.use('en');
  const dates = TestBed.inject(DatesService);
  const month = computed(() => dates.getMonthName(2));
  expect(month()).toBe('March');
  translateService.use('es');
  expect(month()).toBe('marzo');
});
