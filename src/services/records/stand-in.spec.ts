/*
 * Puts three lists of RecordBuilder through the shared check expectSoundRecords; each row pairs a
 * path and the key of its list with the method that builds it.
 */
import { TestBed } from '@angular/core/testing';
import { type BuiltReply, expectSoundRecords, startStandIn } from '@app/testing/stand-in';
import { it } from 'vitest';
import { RecordBuilder } from './record.builder';

startStandIn();

/**
 * Looked up at each use, so it comes from the injector of the running test.
 */
const builder = () => TestBed.inject(RecordBuilder);

it.each<BuiltReply>([
  ['wods/getExercisesForUser.php', {}, 'exercises', (list) => builder().buildExercises(list)],
  ['records/getBodyMeasures.php', {}, 'body_measures', (list) => builder().buildBodyMeasures(list)],
  ['wods/getBenchmarkCategories.php', {}, 'benchmark_categories', (list) => builder().buildBenchmarkCategories(list)],
])('%s gives sound records with any one member missing or odd', expectSoundRecords);
