import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { DeleteExerciseResultCase } from './delete-exercise-result.case';
import { SaveExerciseResultCase } from './save-exercise-result.case';

const { API_ERROR, SUCCESS } = ResponseStatus;
const SAVE = 'wods/savePersonalRecord.php';
const LIST = 'wods/getUserPersonalRecordsByExercise.php';

const params: ExerciseResultParams = {
  idExercise: 4,
  idResultUnit: 1,
  idMetricUnit: 11,
  result: 95,
  metricValue: 3,
  date: '2027-01-05',
  notes: '',
};
const reply = (id: number, result = 95) => ({
  id_record: id,
  id_result_unit: 1,
  id_type_of_metric: 11,
  type_of_metric_value: '3',
  result: String(result),
  date: '2027-01-05',
  notes: null,
});
const list = (...results: object[]) => ({ status: 200, data: { personal_records: results } });
const known = [{ id: 7 }] as ExerciseResult[];

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore({}, SaveExerciseResultCase) });
  signIn();
});

describe('a new result', () => {
  const save = (changes: Partial<ExerciseResultParams> = {}) =>
    TestBed.inject(SaveExerciseResultCase).execute({ ...params, ...changes }, known);

  it('goes without the keys that it has no value for, and is refused with its own text', async () => {
    const saving = save({ idMetricUnit: -1 });
    const sent = answer(SAVE, { status: 400, error: 3 });
    expect(sent).toMatchObject({ id_exercise: '4', id_result_unit: '1', result: '95', date: '2027-01-05', action_by: '3' });
    expect(Object.keys(sent)).not.toContain('id_record');
    expect(Object.keys(sent)).not.toContain('id_type_of_metric');
    expect(await saving).toMatchObject({ success: API_ERROR, message: expect.any(String) });
  });

  it.each([
    ['there', list(reply(7), reply(8)), SUCCESS],
    ['not there, but an equal older one', list(reply(7)), API_ERROR],
  ])('whose answer is lost is %s', async (_, results, success) => {
    const saving = save();
    answer(SAVE, null, 500);
    await settle();
    answer(LIST, results);
    expect((await saving).success).toBe(success);
  });

  it('is looked for before it is sent again, and then corrected', async () => {
    const first = save();
    answer(SAVE, null, 500);
    await settle();
    answer(LIST, null, 500);
    expect(await first).toEqual({ success: API_ERROR });
    const second = save({ result: 96 });
    answer(LIST, list(reply(7), reply(8)));
    await settle();
    expect(answer(SAVE, { status: 200 })).toMatchObject({ id_record: '8', result: '96' });
    expect((await second).success).toBe(SUCCESS);
  });
});

it.each([
  ['refused', { status: 400, error: 4 }, null, API_ERROR],
  ['without an answer, and gone', null, list(reply(8)), SUCCESS],
  ['without an answer, and still there', null, list(reply(7)), API_ERROR],
  ['without any answer', null, null, API_ERROR],
])('deletes a result: %s', async (_, outcome, results, success) => {
  const deleting = TestBed.inject(DeleteExerciseResultCase).execute(7, 4);
  answer('records/deletePersonalRecord.php', outcome, outcome ? 200 : 500);
  await settle();
  if (!outcome) answer(LIST, results, results ? 200 : 500);
  expect((await deleting).success).toBe(success);
});
