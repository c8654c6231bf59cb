import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { provideCore, until } from '@app/testing/core';
import { provideCalendarDates } from '../../dates/custom-date-adapter';
import { DateSelectorComponent } from './date-selector.component';

describe('DateSelectorComponent', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: provideCore({}, provideCalendarDates()) }));

  async function open(selectedDate: Date, minDate?: Date, maxDate?: Date) {
    const fixture = TestBed.createComponent(DateSelectorComponent);
    fixture.componentRef.setInput('selectedDate', selectedDate);
    fixture.componentRef.setInput('minDate', minDate);
    fixture.componentRef.setInput('maxDate', maxDate);
    const days: Date[] = [];
    fixture.componentInstance.selectedDateChanged.subscribe((day) => days.push(day));
    await fixture.whenStable();
    const [previous, , next] = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
    return { fixture, previous, next, days };
  }

  it.each([
    ['a year', new Date(2024, 11, 31, 18, 30), new Date(2025, 0, 1)],
    ['a short day in spring', new Date(2024, 2, 30, 18, 30), new Date(2024, 2, 31)],
    ['a long day in autumn', new Date(2024, 9, 27, 18, 30), new Date(2024, 9, 28)],
  ])('steps over the end of %s, from midnight to midnight', async (_name, start, nextDay) => {
    const { previous, next, days } = await open(start);
    expect(start.getHours()).toBe(0);
    next.click();
    previous.click();
    expect(days).toEqual([nextDay, start]);
  });

  it('stops at the first and the last day, whatever their hour', async () => {
    const [first, last] = [new Date(2024, 4, 10, 15), new Date(2024, 4, 11, 9)];
    const { fixture, previous, next } = await open(new Date(2024, 4, 10), first, last);
    expect([previous.disabled, next.disabled]).toEqual([true, false]);
    next.click();
    await fixture.whenStable();
    expect([previous.disabled, next.disabled]).toEqual([false, true]);
  });

  it('opens a calendar whose day it takes over', async () => {
    const { fixture, days } = await open(new Date(2024, 4, 10), undefined, new Date(2024, 4, 20));
    const day = (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.day button')!;
    const cells = () => [...document.querySelectorAll<HTMLButtonElement>('button.mat-calendar-body-cell')];
    // Tapped again while the calendar is loaded.
    await until(() => {
      day.click();
      expect(cells()).toHaveLength(31);
    });
    expect(cells()[20].getAttribute('aria-disabled')).toBe('true');
    cells()[14].click();
    expect(days).toEqual([new Date(2024, 4, 15)]);
  });
});
