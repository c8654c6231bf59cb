import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import type { ExerciseResult } from '@app/models/records/exercise';
import { NO_METRIC_ID, RecordUnitId, SECONDS_UNIT_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ExerciseDetailsPage } from './exercise-details.page';

const { KG, REPS } = RecordUnitId;
const units = [
  { id: KG, abbreviation: 'Kg' },
  { id: REPS, abbreviation: 'Reps' },
  { id: SECONDS_UNIT_ID, abbreviation: 's' },
];
const result = (
  id: number,
  value: number,
  idResultUnit: number,
  idMetricUnit = NO_METRIC_ID,
  metricValue = 0,
): ExerciseResult => ({
  id,
  result: value,
  idResultUnit,
  idMetricUnit,
  metricValue,
  date: '2026-01-05',
  notes: '',
});

let results: ExerciseResult[] | null;
let fixture: ComponentFixture<ExerciseDetailsPage>;
const page = () => fixture.nativeElement as HTMLElement;

function open(isFeatureDone: boolean): void {
  vi.spyOn(TestBed.inject(FeatureFlagsService), 'isFeatureDone').mockResolvedValue(isFeatureDone);
  fixture = TestBed.createComponent(ExerciseDetailsPage);
}

function expectSoon(check: () => void): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    check();
  });
}

const head = () => page().querySelector('.head')?.textContent?.replace(/\s+/g, ' ').trim();
const shares = () => [...page().querySelectorAll('dd')].map(({ textContent }) => textContent);

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  const exercise = { id: 4, name: 'Squat', description: '', image: '', isWeightExercise: true, units };
  vi.spyOn(TestBed.inject(RoutingService), 'readState').mockReturnValue({ exercise });
  vi.spyOn(TestBed.inject(RecordsService), 'getExerciseResults').mockImplementation(() => of(results));
});

it('never takes a failure for no results', async () => {
  results = null;
  open(false);
  await expectSoon(() => expect(page().querySelector('[role=alert]')).not.toBeNull());
  expect(page().querySelector('add-exercise-result')).toBeNull();
  results = [];
  page().querySelector<HTMLElement>('[role=alert] ion-button')!.click();
  await expectSoon(() => expect(page().querySelector('add-exercise-result')).not.toBeNull());
});

it('shows the results that were just saved, else those that the member has most of', async () => {
  results = [result(3, 300, SECONDS_UNIT_ID), result(2, 42, KG, REPS, 5), result(1, 40, KG, REPS, 5)];
  open(false);
  await expectSoon(() => expect(head()).toBe('best 42 Kg'));
  expect(shares().slice(0, 2)).toEqual(['39.9', '37.8']);
  const key = { idMetric: null, idUnit: SECONDS_UNIT_ID, metricValue: 0 };
  TestBed.inject(RecordsService).changeExerciseViewSelectedMetricAndResultUnit.next(key);
  await expectSoon(() => expect(head()).toBe('best 05:00'));
  expect(shares().slice(0, 2)).toEqual(['5:15', '5:30']);
  fixture.componentInstance['optionIndex'].set(2);
  await expectSoon(() => expect(head()).toBe('yourAverage 05:00'));
});

it('estimates what a lift is worth', async () => {
  results = [result(2, 100, KG, REPS, 5), result(1, 110, KG, REPS, 1)];
  open(true);
  await expectSoon(() => expect(head()).toBe('best 117 Kg'));
  expect(shares()).toEqual(['111', '105', '99', '94', '88', '82', '70', '59', '110', '106', '103', '100', '98', '95', '92']);
  fixture.componentInstance['optionIndex'].set(3);
  await expectSoon(() => expect(head()).toMatch(/^5 Reps - 100 Kg.*2026 \(1RM: 117 Kg\)$/));
});
