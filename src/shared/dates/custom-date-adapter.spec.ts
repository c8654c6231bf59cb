import { TestBed } from '@angular/core/testing';
import { DateAdapter, MAT_NATIVE_DATE_FORMATS } from '@angular/material/core';
import { describe, expect, it } from 'vitest';
import { provideCore } from '@app/testing/core';
import { provideCalendarDates } from './custom-date-adapter';

describe('CustomDateAdapter', () => {
  it('starts weeks on Monday, writes days as dd-MM-yyyy and reads texts as local days', () => {
    TestBed.configureTestingModule({ providers: provideCore({}, provideCalendarDates()) });
    const adapter = TestBed.inject<DateAdapter<Date>>(DateAdapter);
    const { display } = MAT_NATIVE_DATE_FORMATS;
    const day = new Date(2024, 2, 5);

    for (const locale of ['en', 'es']) {
      adapter.setLocale(locale);
      expect(adapter.getFirstDayOfWeek()).toBe(1);
      expect(adapter.format(day, display.dateInput)).toBe('05-03-2024');
    }
    expect(adapter.format(day, display.monthYearA11yLabel)).toBe('marzo de 2024');
    expect(adapter.deserialize('2024-03-05')).toEqual(day);
    expect(adapter.deserialize('')).toBeNull();
  });
});
