/*
 * Runs RecordsService against prepared replies and checks the order of records, the reading of
 * values, the null for a refusal and the storing of names. The tests take the same steps:
 * subscribe, answer by path, then await. The real RecordBuilder and sorting take part, so a change
 * there can show up here too.
 */
import { TestBed } from '@angular/core/testing';
import { BenchmarkIntensity, ResultFormat } from '@app/models/wod/benchmark';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { RecordsService } from './records.service';

/**
 * firstValueFrom subscribes at once, so the request is already waiting when `answer` is called.
 */
const ask = <T>(request: Observable<T>) => firstValueFrom(request);
/**
 * A function and not a constant, because the providers are not set until beforeEach has run.
 */
const service = () => TestBed.inject(RecordsService);

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('orders records by their results, then by name', async () => {
  const exercises = ask(service().getExercises());
  // Bench has its count as text and ties with Squat at 3, so this covers both the reading of
  // numbers and the order by name.
  const counts = { Row: 0, Squat: 3, Clean: 10, Bench: '3' };
  answer('wods/getExercisesForUser.php', {
    status: 200,
    data: { exercises: Object.entries(counts).map(([name, record_count]) => ({ name, record_count })) },
  });
  expect((await exercises)?.map(({ name }) => name)).toEqual(['Clean', 'Bench', 'Squat', 'Row']);
});

it('gives results newest first, and tells no answer from no results', async () => {
  const results = ask(service().getExerciseResults(4));
  // The older result comes first in the reply, and one date has a time while the other has none,
  // so the order has to come from comparing the dates.
  answer('wods/getUserPersonalRecordsByExercise.php', {
    status: 200,
    data: {
      personal_records: [
        { id_record: 1, date: '2026-01-05', result: '95', id_type_of_metric: 0 },
        {
          id_record: 2,
          date: '2026-03-01 18:00:00',
          result: 100,
          id_type_of_metric: 11,
          type_of_metric_value: '5',
          notes: 'Belt',
        },
      ],
    },
  });
  expect(await results).toMatchObject([
    { id: 2, result: 100, idMetricUnit: 11, metricValue: 5, notes: 'Belt' },
    { id: 1, result: 95, idMetricUnit: -1, metricValue: 0, notes: '' },
  ]);
  // A refusal must give null and not [], which would mean that the member has no results.
  const refused = ask(service().getBodyResults(4));
  answer('records/getBodyResults.php', { status: 400, error: 7 });
  expect(await refused).toBeNull();
});

it('keeps a text result as it is', async () => {
  // Reads one and the same reply under two formats, so a difference in the result can come from
  // the format alone.
  const read = async (format: ResultFormat) => {
    const results = ask(service().getBenchmarkResults(4, format));
    // Covers loose values too: 1 is read as true, a tie break of null as 0, and the missing unit
    // as null.
    const reply = { result: '95', intensity: 'sc', completed: 1, tie_break: null };
    answer('records/getBenchmarkResults.php', { status: 200, data: { benchmark_results: [reply] } });
    return (await results)?.[0];
  };
  expect(await read(ResultFormat.TEXT)).toMatchObject({ result: '95', intensity: BenchmarkIntensity.SC, completed: true });
  expect(await read(ResultFormat.TIME)).toMatchObject({ result: 95, tieBreak: 0, unit: null });
});

it('keeps the names of the hub for a day, but neither a failure nor an empty list', async () => {
  // The three paths get three kinds of answer below: names, a failure and an empty list.
  const paths = ['wods/getExercisesForUser.php', 'wods/getBenchmarkCategories.php', 'records/getBodyMeasures.php'];
  const first = ask(service().getRecordItemNames());
  answer(paths[0]!, { status: 200, data: { exercises: [{ name: 'Squat' }, { name: 'Row' }] } });
  answer(paths[1]!, null, 500);
  answer(paths[2]!, { status: 200, data: { body_measures: [] } });
  expect(await first).toEqual({ exerciseNames: 'Squat, Row', benchmarkCategoryNames: '', bodyNames: '' });
  // Two requests are answered this time, as the exercise names come from storage. The failure
  // stored nothing and the empty list does not count as stored, so both are asked for again.
  const second = ask(service().getRecordItemNames());
  answer(paths[1]!, { status: 200, data: { benchmark_categories: [{ name: 'Classics' }] } });
  answer(paths[2]!, { status: 200, data: { body_measures: [{ name: 'Weight' }] } });
  expect(await second).toEqual({ exerciseNames: 'Squat, Row', benchmarkCategoryNames: 'Classics', bodyNames: 'Weight' });
});
