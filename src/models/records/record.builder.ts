/*
 * Turns an exercise and its results from a reply with snake_case keys into the app's own records.
 * Nothing is kept between calls, and buildExerciseResult can also be used alone, for a single
 * result.
 */
import { Service } from '@angular/core';
import { readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { NO_METRIC_ID, type ExerciseResult, type ExerciseWithResults } from './exercise-with-results';

@Service()
export class RecordBuilder {
  /**
   * Units and results keep the order of the reply. Only the exact text 'weightlifting' makes a
   * weight exercise; a missing category gives false.
   */
  buildExerciseWithResults(exercise: Reply): ExerciseWithResults {
    return {
      id: readNumber(exercise['id_exercise']),
      name: readText(exercise['name_exercise']),
      description: readText(exercise['description']),
      image: readText(exercise['image']),
      units: readList(exercise['available_unit']).map((unit) => ({
        id: readNumber(unit['id_result_unit']),
        abbreviation: readText(unit['abbreviation']),
      })),
      results: readList(exercise['results']).map((result) => this.buildExerciseResult(result)),
      isWeightExercise: exercise['category'] === 'weightlifting',
    };
  }

  /**
   * A metric id that reads as 0 is falsy and becomes NO_METRIC_ID: 0 turns into -1, while 7 stays
   * 7.
   */
  buildExerciseResult(result: Reply): ExerciseResult {
    return {
      id: readNumber(result['id_record']),
      idResultUnit: readNumber(result['id_result_unit']),
      idMetricUnit: readNumber(result['id_type_of_metric']) || NO_METRIC_ID,
      date: readText(result['date']),
      result: readNumber(result['result']),
      metricValue: readNumber(result['type_of_metric_value']),
      notes: readText(result['notes']),
    };
  }
}
