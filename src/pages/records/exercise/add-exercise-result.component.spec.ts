import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { MeasurementSystem } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { ExerciseResult, ExerciseResultParams, SelectedMetricAndResultUnit } from '@app/models/records/exercise';
import { NO_METRIC_ID, RecordUnitId, SECONDS_UNIT_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import { provideCore, settle, signIn, toaster, until } from '@app/testing/core';
import { SaveExerciseResultCase } from '@app/use-cases/records/save-exercise-result.case';
import { beforeEach, expect, it, vi } from 'vitest';
import { AddExerciseResultComponent, ExerciseResultControl } from './add-exercise-result.component';

const { METRIC, METRIC_VALUE, RESULT, RESULT_VALUE, DATE } = ExerciseResultControl;
const { KG, LBS, REPS } = RecordUnitId;

const lift = {
  id: 4,
  name: 'Squat',
  description: '',
  image: '',
  isWeightExercise: true,
  units: [KG, LBS, REPS, SECONDS_UNIT_ID].map((id) => ({ id, abbreviation: `u${id}` })),
};
const stored = (changes: Partial<ExerciseResult>): ExerciseResult => ({
  id: 8,
  result: 220,
  idResultUnit: KG,
  idMetricUnit: REPS,
  metricValue: 5,
  date: '2025-01-05',
  notes: '',
  ...changes,
});

let saved: ExerciseResultParams[];
let shown: SelectedMetricAndResultUnit[];
let openExercisePRModal: ReturnType<typeof vi.fn>;

async function open(result: ExerciseResult | null, isFeatureDone = true, otherResults: ExerciseResult[] = []) {
  vi.spyOn(TestBed.inject(FeatureFlagsService), 'isFeatureDone').mockResolvedValue(isFeatureDone);
  const fixture = TestBed.createComponent(AddExerciseResultComponent);
  fixture.componentRef.setInput('exercise', lift);
  fixture.componentRef.setInput('result', result);
  fixture.componentRef.setInput('otherResults', otherResults);
  await fixture.whenStable();
  await settle();
  await fixture.whenStable();
  const editor = fixture.componentInstance;
  const form = editor['form']()!;
  const save = async () => {
    await Promise.all([editor['saveResult'](), editor['saveResult']()]);
    return saved.at(-1);
  };
  return { editor, form, page: fixture.nativeElement as HTMLElement, save };
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn({ measurementSystem: MeasurementSystem.KG });
  saved = [];
  shown = [];
  vi.spyOn(SaveExerciseResultCase.prototype, 'execute').mockImplementation(async (params) => {
    saved.push(params);
    return { success: ResponseStatus.SUCCESS };
  });
  const recordsService = TestBed.inject(RecordsService);
  openExercisePRModal = vi.spyOn(recordsService, 'openExercisePRModal').mockResolvedValue() as never;
  recordsService.changeExerciseViewSelectedMetricAndResultUnit.subscribe((key) => shown.push(key));
});

it('asks for weight and repetitions only, in the unit of the member, and saves once', async () => {
  const { form, page, save } = await open(null);
  expect(page.querySelectorAll('ion-select')).toHaveLength(0);
  expect(await save()).toBeUndefined();
  expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13');
  const focused = () => document.activeElement?.closest('form-item, form-date-item')?.textContent;
  await until(() => expect(focused()).toContain(`result_unit.${REPS}`));
  form.patchValue({ [METRIC_VALUE]: '5', [RESULT_VALUE]: '100' });
  await until(async () => {
    await save();
    expect(focused()).toContain('date');
  });
  form.patchValue({ [DATE]: new Date(2025, 0, 5) });
  expect(await save()).toMatchObject({ idResultUnit: KG, idMetricUnit: REPS, result: 100, metricValue: 5, date: '2025-01-05' });
  expect(saved).toHaveLength(1);
  expect(openExercisePRModal).toHaveBeenCalledOnce();
});

it('asks how often, once a result without a metric gets one', async () => {
  const { form, save } = await open(stored({ idMetricUnit: NO_METRIC_ID, metricValue: 0 }));
  form.patchValue({ [METRIC]: REPS });
  expect(form.value[METRIC_VALUE]).toBe('');
  expect(await save()).toBeUndefined();
});

it('saves nothing that is no number', async () => {
  const { form, save } = await open(null, false);
  form.patchValue({ [METRIC]: KG, [RESULT]: REPS, [DATE]: new Date(2025, 0, 5) });
  for (const [often, weight] of [
    [5, Number.NaN],
    [Number.NaN, 62.5],
  ]) {
    form.patchValue({ [RESULT_VALUE]: often, [METRIC_VALUE]: weight });
    expect(await save()).toBeUndefined();
  }
});

it('is done with a new best whose celebration cannot be loaded', async () => {
  const { editor, form, save } = await open(null);
  form.patchValue({ [METRIC_VALUE]: 5, [RESULT_VALUE]: 100, [DATE]: new Date(2025, 0, 5) });
  openExercisePRModal.mockRejectedValue(new Error('offline'));
  await save();
  expect(toaster.showSuccessMessage).toHaveBeenCalledOnce();
  expect([shown.length, editor['isDone']()]).toEqual([1, true]);
});

it('keeps the unit of a result in the other one', async () => {
  const { page, save } = await open(stored({ idResultUnit: LBS }));
  expect(page.querySelectorAll('ion-select')).toHaveLength(2);
  expect(await save()).toMatchObject({ idRecord: 8, idResultUnit: LBS, result: 220 });
});

it('keeps a time above an hour as it was entered', async () => {
  const pick = vi.spyOn(TestBed.inject(DialogService), 'open').mockResolvedValue(4370);
  const run = stored({ result: 4380, idResultUnit: SECONDS_UNIT_ID, idMetricUnit: NO_METRIC_ID, metricValue: 0 });
  const { editor, form, save } = await open(run, true, [run]);
  expect(form.value[RESULT_VALUE]).toBe('73:00');
  expect(await save()).toMatchObject({ result: 4380 });
  expect(openExercisePRModal).not.toHaveBeenCalled();
  await editor['openTimePicker'](RESULT_VALUE);
  expect(pick.mock.calls[0]![1]).toMatchObject({ data: { seconds: 4380 } });
  expect(form.value[RESULT_VALUE]).toBe('72:50');
  expect(await save()).toMatchObject({ result: 4370 });
  expect(openExercisePRModal).toHaveBeenCalledOnce();
});

it('takes no time for 0 seconds, no unit twice, and no metric value without a metric', async () => {
  const { form, save } = await open(null, false, [stored({ idMetricUnit: NO_METRIC_ID, metricValue: 0, result: 95 })]);
  form.patchValue({ [RESULT]: SECONDS_UNIT_ID, [DATE]: new Date(2025, 0, 5) });
  expect([form.value[RESULT_VALUE], form.controls[RESULT_VALUE]!.valid]).toEqual(['', false]);
  form.patchValue({ [METRIC]: SECONDS_UNIT_ID });
  expect(form.value[RESULT]).toBeNull();
  form.patchValue({ [METRIC]: REPS, [RESULT]: LBS });
  form.patchValue({ [RESULT_VALUE]: Number.NaN });
  form.patchValue({ [RESULT]: KG });
  expect([form.value[METRIC_VALUE], form.value[RESULT_VALUE]]).toEqual(['', '']);
  form.patchValue({ [METRIC_VALUE]: 5, [RESULT_VALUE]: 90 });
  form.patchValue({ [METRIC]: NO_METRIC_ID });
  expect(await save()).toMatchObject({ idMetricUnit: NO_METRIC_ID, metricValue: 0, result: 90 });
  expect(openExercisePRModal).not.toHaveBeenCalled();
  expect(shown).toEqual([{ idMetric: null, idUnit: KG, metricValue: 0 }]);
});
