import { DialogService } from '@app/core/feedback/dialog.service';
import { HttpTestingController } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import type { Reply } from '@app/models/common/reply';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import { BenchmarkIntensity, ResultFormat } from '@app/models/wod/benchmark';
import { answer, answerLooks, provideCore, signIn, toaster, until } from '@app/testing/core';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  BenchmarkResultCardComponent,
  BenchmarkResultControlId as Id,
} from '../../workouts/result-card/benchmark-result-card.component';
import { AddBenchmarkResultComponent } from './add-benchmark-result.component';

const SAVE = 'wods/saveBenchmarkResult.php';
const DELETE = 'wods/deleteBenchmarkResult.php';
const LIST = 'records/getBenchmarkResults.php';

const details = {
  id: 801,
  name: 'Burpees',
  format: ResultFormat.REPETITIONS,
  description: '',
  image: '',
  resultCount: 0,
  hasTieBreakCriterion: true,
};
const result: BenchmarkResult = {
  id: 7,
  idWod: null,
  unit: null,
  result: 82,
  date: '2026-03-01',
  intensity: BenchmarkIntensity.RX,
  completed: true,
  verifiedBy: '',
  verifiedByTimestamp: '',
  belongsToCompetition: false,
  privacy: true,
  notes: 'Hot',
  tieBreak: 0,
};
const listed = {
  id_benchmark_result: 7,
  result: '82',
  date: '2026-03-01',
  intensity: 'rx',
  completed: true,
  privacy: 1,
  notes: 'Hot',
};

let fixture: ComponentFixture<AddBenchmarkResultComponent>;
const dataUpdated = vi.fn();
const button = (text: string) =>
  [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('ion-button')].find(({ textContent }) =>
    textContent.includes(text),
  );

function open(given: BenchmarkResult | null): void {
  fixture = TestBed.createComponent(AddBenchmarkResultComponent);
  fixture.componentRef.setInput('details', details);
  fixture.componentRef.setInput('result', given);
  fixture.componentInstance.dataUpdated.subscribe(dataUpdated);
  fixture.detectChanges();
}

const write = (values: Partial<Record<Id, unknown>>): void =>
  fixture.debugElement.query(By.directive(BenchmarkResultCardComponent)).componentInstance['form'].patchValue(values);

const answerSoon = (path: string, reply: Reply | null, status = 200) => until(() => answer(path, reply, status));

beforeEach(() => {
  dataUpdated.mockClear();
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('saves once for two taps, and keeps what the server refuses', async () => {
  open(result);
  button('saveResult')!.click();
  button('saveResult')!.click();
  const sent = await answerSoon(SAVE, { status: 400, error: 24 });
  expect(sent).toMatchObject({ id_benchmark: '801', id_benchmark_result: '7', result: '82', tie_break: '', privacy: '1' });
  expect(sent).not.toHaveProperty('result_unit');
  await until(() => expect(toaster.showErrorMessage).toHaveBeenCalledOnce());
  expect(dataUpdated).not.toHaveBeenCalled();
  button('saveResult')!.click();
  await answerSoon(SAVE, { status: 200, data: {} });
  await until(() => expect(dataUpdated).toHaveBeenCalledOnce());
  // Its host is still asking for the results.
  fixture.detectChanges();
  button('saveResult')!.click();
  TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith(SAVE));
});

it('waits for the member to look again when the look at a lost answer fails too', async () => {
  const lookAgain = vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(true);
  open(result);
  button('saveResult')!.click();
  await answerSoon(SAVE, null, 500);
  await answerSoon(LIST, null, 500);
  await until(() => expect(lookAgain).toHaveBeenCalledOnce());
  button('saveResult')!.click();
  await answerSoon(LIST, { status: 200, data: { benchmark_results: [listed] } });
  await until(() => expect(dataUpdated).toHaveBeenCalledOnce());
  expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith(SAVE));
});

it('sends nothing that is incomplete, and lets nobody change what is verified', () => {
  open(null);
  expect(button('deleteResult')).toBeUndefined();
  button('saveResult')!.click();
  expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith('error.13');
  open({ ...result, completed: false, result: 0, tieBreak: 63 });
  write({ [Id.COMPLETED]: true });
  button('saveResult')!.click();
  expect(toaster.showErrorMessage).toHaveBeenCalledTimes(2);
  TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith(SAVE));
  open({ ...result, verifiedBy: 'Elena' });
  expect(button('saveResult')).toBeUndefined();
});

it.each([
  { tapped: 'saveResult', path: SAVE, results: [listed], isDone: true },
  { tapped: 'saveResult', path: SAVE, results: [{ ...listed, result: '80' }], isDone: false },
  { tapped: 'deleteResult', path: DELETE, results: [], isDone: true },
  { tapped: 'deleteResult', path: DELETE, results: [listed], isDone: false },
])('learns from the list whether a lost $tapped was carried out: $isDone', async ({ tapped, path, results, isDone }) => {
  open(result);
  button(tapped)!.click();
  await answerSoon(path, null, 500);
  const told = until(() => expect(isDone ? dataUpdated : toaster.showErrorMessage).toHaveBeenCalledOnce());
  await answerLooks(told, LIST, { status: 200, data: { benchmark_results: results } });
  expect(dataUpdated).toHaveBeenCalledTimes(isDone ? 1 : 0);
});
