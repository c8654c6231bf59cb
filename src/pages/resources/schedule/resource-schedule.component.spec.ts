import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { ResourceSchedule } from '@app/models/resources/resource-schedule';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { ResourcesService } from '@app/services/resources/resources.service';
import { provideCore } from '@app/testing/core';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ResourceScheduleComponent } from './resource-schedule.component';

const slot = { date: '2027-03-10', from: '18:00', to: '19:00', totalResources: 4 };
const full = { ...slot, totalResourcesAvailable: 0 };
const getSchedule = vi.fn();
const goToSelectResource = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  getSchedule.mockReset();
  goToSelectResource.mockReset();
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: ResourcesService, useValue: { getSchedule } },
      { provide: RoutingService, useValue: { goToSelectResource, routeIsAnEntryPoint: () => false } },
    ),
  });
});

afterEach(() => vi.useRealTimers());

async function show(schedule: ResourceSchedule) {
  getSchedule.mockReturnValue(of(schedule));
  const fixture = TestBed.createComponent(ResourceScheduleComponent);
  const changes = { dates: [] as Date[], durations: [] as number[] };
  fixture.componentInstance.selectedDateChanged.subscribe((date) => changes.dates.push(date));
  fixture.componentInstance.selectedDurationChanged.subscribe(({ id }) => changes.durations.push(id));
  fixture.componentRef.setInput('category', { id: 31, name: 'Pádel', notes: '' } as ResourceCategory);
  fixture.componentRef.setInput('selectedDate', new Date(2027, 2, 10));
  fixture.componentRef.setInput('selectedDuration', { id: 2 });
  await vi.advanceTimersByTimeAsync(50);
  const rows = () => [...fixture.nativeElement.querySelectorAll('text-row')] as HTMLElement[];
  return { fixture, changes, rows };
}

it('asks once for the last of several dates', async () => {
  const { fixture, changes } = await show({ hasDurations: false, durations: [], slots: [] });
  for (const day of [11, 12, 13]) {
    fixture.componentRef.setInput('selectedDate', new Date(2027, 2, day));
    await vi.advanceTimersByTimeAsync(500);
  }
  expect(getSchedule).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(2000);
  expect(getSchedule.mock.calls.map(([, date]) => date.getDate())).toEqual([10, 13]);
  expect(changes.dates.map((date) => date.getDate())).toEqual([11, 12, 13]);
});

it('opens a full hour only for who has booked in it, and names the duration only where there are some', async () => {
  const slots = [
    { ...full, bookedStatus: 0 },
    { ...full, from: '20:00', bookedStatus: 2 },
  ];
  const { rows, changes } = await show({ hasDurations: false, durations: [], slots });
  rows().forEach((row) => row.click());
  expect(goToSelectResource.mock.calls).toEqual([[expect.objectContaining({ from: '20:00', idCalendarSlot: undefined })]]);
  expect(changes.durations).toEqual([]);
});

it('keeps the duration that was chosen before', async () => {
  const durations = [1, 2].map((id) => ({
    id,
    time: 60,
    name: `${id}`,
    slots: [{ ...slot, totalResourcesAvailable: id, bookedStatus: 0 }],
  }));
  const { rows, changes } = await show({ hasDurations: true, durations, slots: [] });
  expect(rows()[0]!.textContent).toContain('2 / 4');
  expect(changes.durations).toEqual([2]);
});
