/*
 * Runs tables of inputs through three of the pipes that write workout results, with the services
 * of provideCore and a handful of English texts. The rows centre on the order in which the pipes
 * test their cases: tie-break before value, competition before verification, seconds before other
 * units.
 */
import { TestBed } from '@angular/core/testing';
import { ResultFormat } from '@app/models/wod/benchmark';
import { provideCore } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, expect, it } from 'vitest';
import { CanNotSaveResultsTextPipe } from './can-not-save-results-text.pipe';
import { ResultWithUnitPipe } from './result-with-unit.pipe';
import { WodRankingResultPipe } from './wod-ranking-result.pipe';

const { DISTANCE, REPETITIONS, ROUNDS, TEXT, TIME, WEIGHT } = ResultFormat;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore({}, CanNotSaveResultsTextPipe) });
  const translate = TestBed.inject(TranslateService);
  // The texts start with a capital on purpose: the ranking pipe lowers "Reps" to "reps", while the
  // pipe with units keeps it as it is.
  translate.setTranslation('en', {
    'benchmarkFormats.reps': 'Reps',
    'benchmarkUnits.rounds': 'Rounds',
    'result_unit.11': 'Reps',
    'error.saveWodResults.1': 'Competition',
    'error.saveWodResults.3': 'Verified',
    cannot_edit_verified_wod: '%full_name%, %verified_timestamp%',
    cannot_edit_verified_wod_by_unknown: 'Somebody, %verified_timestamp%',
  });
  translate.use('en');
});

// A tie-break of 0 counts as none, so 95 still reads "01:35", but 37 replaces the time altogether.
// Texts such as "400.0" and "050" lose their padding by becoming numbers, and minutes run past 60
// instead of turning into hours. An empty time reads "0 reps".
it.each<[value: number | string, format: ResultFormat, tieBreak: number | null, text: string]>([
  [95, TIME, 0, '01:35'],
  [3720, TIME, null, '62:00'],
  ['400.0', DISTANCE, null, '400 m'],
  ['60', WEIGHT, 0, '60 Lbs'],
  ['050', REPETITIONS, null, '50 reps'],
  [7, ROUNDS, null, '7 rounds'],
  ['Rx+', TEXT, null, 'Rx+'],
  [95, TIME, 37, '37 reps'],
  ['', TIME, 0, '0 reps'],
])('the result %j of the format %s with the tie-break %j reads "%s"', (value, format, tieBreak, text) => {
  expect(TestBed.inject(WodRankingResultPipe).transform(value, format, 'Lbs', tieBreak)).toBe(text);
});

// The list holds unit 1 alone. Unit 2 is therefore written without a name, while unit 11 gets one
// from the translations without being in the list.
it.each<[value: number, idUnit: number, translated: boolean, text: string]>([
  [3725, 12, false, '62:05'],
  [100, 1, false, '100 Kg'],
  [100, 2, false, '100'],
  [8, 11, true, '8 Reps'],
])('%i of the unit %i reads "%s" with it', (value, idUnit, translated, text) => {
  expect(TestBed.inject(ResultWithUnitPipe).transform(value, idUnit, [{ id: 1, abbreviation: 'Kg' }], translated)).toBe(text);
});

// "$&" in a name has a special meaning in the replacement text of String.replace, so that row
// checks that the name arrives literally.
it.each<[competition: boolean, by: string, on: string, text: string]>([
  [true, 'Nuria', '2027-01-05 10:00:00', 'Competition'],
  [false, '', '', ''],
  [false, 'Nuria $&', '2027-01-05 10:00:00', 'Nuria $&, 05-01-2027'],
  [false, '', '2027-01-05 10:00:00', 'Somebody, 05-01-2027'],
  [false, 'Nuria', '', 'Verified'],
])('in a competition: %s, verified by "%s" on "%s": "%s"', (competition, by, on, text) => {
  expect(TestBed.inject(CanNotSaveResultsTextPipe).transform(competition, by, on)).toBe(text);
});
