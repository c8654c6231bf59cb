import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import type { ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { answer, provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it } from 'vitest';
import { DeleteExerciseResultCase } from './delete-exercise-result.case';
import { foundDeleted } from './found-deleted';
import { SaveExerciseResultCase } from './save-exercise-result.case';

const { API_ERROR, SUCCESS } = ResponseStatus;

const params: ExerciseResultParams = {
  idExercise: 4,
  idResultUnit: 1,
  idMetricUnit: 11,
  result: 95,
  metricValue: 3,
  date: '2027-01-05',
  notes: '',
};
const saved = (id: number, result = 95): ExerciseResult => ({
  id,
  idResultUnit: 1,
  idMetricUnit: 11,
  metricValue: 3,
  result,
  date: '2027-01-05',
  notes: '',
});

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('sends a new result without the keys that it has no value for, and is refused with its own text', async () => {
  const saving = TestBed.inject(SaveExerciseResultCase).execute({ ...params, idMetricUnit: -1 });
  const sent = answer('wods/savePersonalRecord.php', { status: 400, error: 3 });
  expect(sent).toMatchObject({ id_exercise: '4', id_result_unit: '1', result: '95', date: '2027-01-05', action_by: '3' });
  expect(Object.keys(sent)).not.toContain('id_record');
  expect(Object.keys(sent)).not.toContain('id_type_of_metric');
  expect(await saving).toMatchObject({ success: API_ERROR, message: expect.any(String) });
});

it.each<[string, Partial<ExerciseResultParams>, ExerciseResult[], boolean]>([
  ['a new one is there', {}, [saved(7), saved(8)], true],
  ['only an equal older one is there', {}, [saved(7)], false],
  ['the corrected one is there', { idRecord: 7, result: 96 }, [saved(7, 96)], true],
  ['another one has the corrected value', { idRecord: 7, result: 96 }, [saved(7), saved(8, 96)], false],
])('after a lost answer, %s', (_, changes, now, isSaved) => {
  const result = TestBed.inject(SaveExerciseResultCase).found(now, { ...params, ...changes }, [saved(7)]);
  expect(result).toEqual(isSaved ? { success: SUCCESS } : null);
});

it.each([
  ['done', { status: 200 }, 200, { success: SUCCESS }],
  ['refused', { status: 400, error: 4 }, 200, { success: API_ERROR, message: 'error.8' }],
  ['without an answer', null, 500, NO_ANSWER],
])('deletes a result: %s', async (_, reply, status, outcome) => {
  const deleting = TestBed.inject(DeleteExerciseResultCase).execute(7);
  expect(answer('records/deletePersonalRecord.php', reply, status)).toMatchObject({ id_record: '7', action_by: '3' });
  expect(await deleting).toMatchObject(outcome);
  expect([foundDeleted([saved(8)], 7), foundDeleted([saved(7)], 7)]).toEqual([{ success: SUCCESS }, null]);
});
