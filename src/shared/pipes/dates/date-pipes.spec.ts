/*
 * Checks the pipes that turn seconds, minutes, hours and dates into text, with edge cases such as
 * zero, null and full hours. Only the application data and the translations are replaced, so the
 * pipes run with the real `DatesService`.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ApplicationService } from '@app/core/session/application.service';
import { DateMonthYearPipe } from './date-month-year.pipe';
import { DurationTextPipe } from './duration-text.pipe';
import { GetHoursMinutesSecondsPipe } from './get-hours-minutes-seconds.pipe';
import { HoursTextPipe } from './hours-text.pipe';
import { ItemDateToExpirationPipe } from './item-date-to-expiration.pipe';

describe('date and time texts', () => {
  beforeEach(() => {
    // `instant` returns the key itself, which lets the tests compare keys; 'hours' alone has a
    // capitalised text, so that the lower-casing in `HoursTextPipe` shows.
    TestBed.configureTestingModule({
      providers: [
        ItemDateToExpirationPipe,
        { provide: ApplicationService, useValue: { getApplicationData: () => of(null) } },
        { provide: TranslateService, useValue: { instant: (key: string) => (key === 'hours' ? 'Horas' : key) } },
      ],
    });
  });

  // 1500 milliseconds are rounded up to 2 seconds, and 360,000 seconds are 100 hours, whose third
  // digit must survive the padding.
  it.each([
    [59, false, '00:59'],
    [3600, false, '01:00:00'],
    [36_000, false, '10:00:00'],
    [360_000, false, '100:00:00'],
    [1500, true, '00:02'],
    [null, false, '00:00'],
  ])('a countdown at %s (milliseconds: %s) reads %s', (value, isMilliseconds, text) => {
    expect(TestBed.inject(GetHoursMinutesSecondsPipe).transform(value, isMilliseconds)).toBe(text);
  });

  it.each([
    [45, '45’'],
    [60, '1h'],
    [61, '1h 1’'],
    [120, '2h'],
  ])('%d minutes read %s', (minutes, text) => {
    expect(new DurationTextPipe().transform(minutes)).toBe(text);
  });

  it('has a text for what never ends', () => {
    const hoursText = TestBed.inject(HoursTextPipe);
    const dateMonthYear = TestBed.inject(DateMonthYearPipe);
    const expiration = TestBed.inject(ItemDateToExpirationPipe);
    expect([hoursText.transform(2), hoursText.transform(0)]).toEqual(['2 horas', 'unlimited']);
    expect([dateMonthYear.transform(null), dateMonthYear.transform(null, '-')]).toEqual(['no_end_date', '-']);
    // The first call passes both a date and a period, to prove that the period wins.
    expect([
      expiration.transform('2027-05-20', '3M'),
      expiration.transform('2027-05-20'),
      expiration.transform(null, null),
    ]).toEqual(['3 months.1', '20 may 2027', 'unlimited']);
  });
});
