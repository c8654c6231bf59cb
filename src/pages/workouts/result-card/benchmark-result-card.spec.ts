import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { FormService } from '@app/shared/forms/form.service';
import { provideCore } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { BenchmarkResultCardComponent, BenchmarkResultControlId as Id } from './benchmark-result-card.component';

const { DISTANCE, REPETITIONS, ROUNDS, TEXT, TIME, WEIGHT } = ResultFormat;
const open = vi.fn();

async function show(fields: Partial<BenchmarkResultDto>, isReadOnly = false) {
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: DialogService, useValue: { open } }) });
  const fixture = TestBed.createComponent(BenchmarkResultCardComponent);
  const emitted: (BenchmarkResultDto | null)[] = [];
  fixture.componentInstance.valuesChanged.subscribe((result) => emitted.push(result));
  fixture.componentRef.setInput(
    'benchmark',
    BenchmarkResultDto.of({ name: 'Fran', intensity: BenchmarkIntensity.RX, ...fields }),
  );
  fixture.componentRef.setInput('isVerifiedOrBelongsToCompetition', isReadOnly);
  await fixture.whenStable();
  const form = fixture.componentInstance['form'];
  return {
    fixture,
    page: fixture.nativeElement as HTMLElement,
    latest: () => emitted.at(-1),
    write: (id: Id, value: unknown) => form.controls[id].setValue(value),
    async pick(seconds: number | undefined): Promise<void> {
      open.mockResolvedValueOnce(seconds);
      await fixture.componentInstance['pickTime']();
    },
  };
}

it.each<[format: ResultFormat, right: unknown[], wrong: unknown[]]>([
  [REPETITIONS, [0, 12, '12'], ['', null, 10.5, -1]],
  [ROUNDS, [12], [10.5, -1]],
  [DISTANCE, [62.5], ['', -1, Number.NaN]],
  [TEXT, ['Sub 5'], ['', '  ']],
])('a result of the format %s can be %j but not %j', async (resultFormat, right, wrong) => {
  const { latest, write } = await show({ resultFormat });
  expect(latest()).toBeNull();
  // The rules hold after the member has changed their mind too.
  write(Id.COMPLETED, false);
  write(Id.COMPLETED, true);
  for (const value of right) {
    write(Id.RESULT, value);
    expect(latest()?.result, String(value)).toBe(value);
  }
  for (const value of wrong) {
    write(Id.RESULT, value);
    expect(latest(), String(value)).toBeNull();
  }
});

it('a weight needs its unit, and every result its level', async () => {
  const { latest, write } = await show({ resultFormat: WEIGHT, result: 62.5 });
  expect(latest()).toBeNull();
  write(Id.UNIT, WeightUnit.LBS);
  expect(latest()).toMatchObject({ result: 62.5, resultUnit: 'Lbs' });
  write(Id.INTENSITY, null);
  expect(latest()).toBeNull();
});

it('a time is picked, and 0 seconds are none', async () => {
  const { latest, pick } = await show({ resultFormat: TIME });
  await pick(0);
  expect(latest()).toBeNull();
  await pick(125);
  expect(latest()?.result).toBe(125);
  await pick(undefined);
  expect(latest()?.result).toBe(125);
  await pick(0);
  expect(latest()).toBeNull();
});

it('what was not finished has a tie-break, and keeps its result for later', async () => {
  const { latest, write, pick } = await show({ resultFormat: TIME, result: 90, hasTieBreak: true, tieBreak: 0 });
  write(Id.COMPLETED, false);
  expect(latest()).toBeNull();
  write(Id.TIE_BREAK, 1.5);
  expect(latest()).toBeNull();
  write(Id.TIE_BREAK, 12);
  expect(latest()).toMatchObject({ completed: false, tieBreak: 12, result: 90 });
  open.mockClear();
  await pick(100);
  expect(open).not.toHaveBeenCalled();
  write(Id.COMPLETED, true);
  expect(latest()).toMatchObject({ completed: true, result: 90 });
});

it('tells the date as the request needs it, and every wrong field when saving is tried', async () => {
  const { fixture, latest, page, write } = await show({
    resultFormat: REPETITIONS,
    hasDate: true,
    date: '2027-01-05',
    result: 5,
  });
  expect(latest()?.date).toBe('2027-01-05');
  write(Id.DATE, null);
  write(Id.RESULT, '');
  expect(latest()).toBeNull();
  expect(page.querySelectorAll('.error__note')).toHaveLength(0);
  TestBed.inject(FormService).markAllAsTouchedSubject.next();
  await fixture.whenStable();
  expect(page.querySelectorAll('.error__note')).toHaveLength(2);
});

it('a verified result can only be read', async () => {
  const { latest, pick } = await show({ resultFormat: TIME, result: 90 }, true);
  open.mockClear();
  await pick(100);
  expect(open).not.toHaveBeenCalled();
  expect(latest()).toBeNull();
});
