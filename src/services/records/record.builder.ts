/*
 * Turns raw replies about exercises, body measures and benchmarks into typed records. The read
 * functions even out what the server sends: '95' becomes the number 95, a missing number 0 and a
 * missing text ''. Larger records are put together from smaller ones, such as categories from
 * benchmarks and exercises from units. Nothing is kept between calls, and sortRecords is the one
 * method that changes the list it is given.
 */
import { inject, Service } from '@angular/core';
import { readFlag, readList, readNumber, readOptionalNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import type { BodyMeasure, BodyResult } from '@app/models/records/body-measure';
import type { Exercise, ExerciseResult, ExerciseWithResults } from '@app/models/records/exercise';
import type { BenchmarkCategory, BenchmarkResult, CustomBenchmark, RecordBenchmark } from '@app/models/records/record-benchmark';
import { RecordHeaderImage } from '@app/models/records/record-header-image';
import { type AvailableUnit, NO_METRIC_ID } from '@app/models/records/units';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import { TranslateService } from '@ngx-translate/core';

@Service()
export class RecordBuilder {
  private readonly translateService = inject(TranslateService);

  /**
   * Takes the raw value, not a checked list, so an exercise whose reply has no units can still be
   * built.
   */
  buildAvailableUnits(units: unknown): AvailableUnit[] {
    return readList(units).map((unit) => ({
      id: readNumber(unit['id_result_unit']),
      abbreviation: readText(unit['abbreviation']),
    }));
  }

  /**
   * The category id is read as text, like the ids that RecordsService reads for the exercise
   * categories, so the two can be compared directly. The `||` puts the standard picture in place
   * of an empty text as well as a missing one.
   */
  buildExercises(exercises: unknown): Exercise[] {
    return readList(exercises).map((exercise) => ({
      id: readNumber(exercise['id_exercise']),
      idCategory: readText(exercise['category']),
      name: readText(exercise['name']),
      description: readText(exercise['description_html']),
      image: readText(exercise['image']) || RecordHeaderImage.EXERCISE,
      resultCount: readNumber(exercise['record_count']),
      units: this.buildAvailableUnits(exercise['availableUnits']),
      isWeightExercise: exercise['result_format'] === ResultFormat.WEIGHT,
    }));
  }

  /**
   * Reads another shape of reply than buildExercises: the name is under name_exercise, the units
   * are under available_unit, and the results come nested. Whether it is a weight exercise follows
   * from the category, not from result_format. The image has no standard picture here and can be
   * ''.
   */
  buildExerciseWithResults(exercise: Reply): ExerciseWithResults {
    return {
      id: readNumber(exercise['id_exercise']),
      name: readText(exercise['name_exercise']),
      description: readText(exercise['description']),
      image: readText(exercise['image']),
      units: this.buildAvailableUnits(exercise['available_unit']),
      results: readList(exercise['results']).map((result) => this.buildExerciseResult(result)),
      isWeightExercise: exercise['category'] === 'weightlifting',
    };
  }

  /**
   * A metric id of 0 or none at all becomes NO_METRIC_ID, which is -1, while 11 stays 11. Code
   * that looks for a result without a metric has to compare with that constant and not with 0.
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

  buildBodyMeasures(measures: unknown): BodyMeasure[] {
    return readList(measures).map((measure) => {
      // Read ahead of the object because it also makes the translation key: id 4 is looked up as
      // body_measure.4. The name is fixed in the language in use at this moment, so a later change
      // of language needs a new build.
      const id = readNumber(measure['id_body_measure']);
      return {
        id,
        name: this.translateService.instant(`body_measure.${id}`),
        description: readText(measure['description_html']),
        image: readText(measure['image']) || RecordHeaderImage.BODY,
        resultCount: readNumber(measure['record_count']),
        notes: readText(measure['notes']),
        units: this.buildAvailableUnits(measure['available_units']),
      };
    });
  }

  /**
   * The unit lands in idUnit here, but in idResultUnit for an exercise, though both come from
   * id_result_unit.
   */
  buildBodyResults(results: unknown): BodyResult[] {
    return readList(results).map((result) => ({
      id: readNumber(result['id_body_result']),
      idUnit: readNumber(result['id_result_unit']),
      date: readText(result['date']),
      result: readNumber(result['result']),
      notes: readText(result['notes']),
    }));
  }

  /**
   * Keeps the order of the reply; RecordsService sorts the benchmarks and then the categories.
   */
  buildBenchmarkCategories(categories: unknown): BenchmarkCategory[] {
    return readList(categories).map((category) => ({
      id: readNumber(category['id_category']),
      name: readText(category['name']),
      benchmarks: this.buildBenchmarks(category['benchmarks']),
    }));
  }

  /**
   * A format that ResultFormat does not know counts as TEXT, the one format under which
   * buildBenchmarkResults leaves a result unconverted.
   */
  buildBenchmarks(benchmarks: unknown): RecordBenchmark[] {
    return readList(benchmarks).map((benchmark) => ({
      id: readNumber(benchmark['id_benchmark']),
      description: readText(benchmark['description_html']),
      image: readText(benchmark['image']) || RecordHeaderImage.BENCHMARK,
      name: readText(benchmark['name']),
      format: readOneOf(ResultFormat, benchmark['result_format'], ResultFormat.TEXT),
      resultCount: readNumber(benchmark['record_count']),
      hasTieBreakCriterion: readFlag(benchmark['has_tie_break_criterion']),
    }));
  }

  buildCustomBenchmark(benchmark: Reply): CustomBenchmark {
    // Wrapping the benchmark in a list of one lets buildBenchmarks read the shared fields, and the
    // first item is taken out again. The count has to follow the spread, or the number read from
    // the reply would replace the 0.
    return {
      ...this.buildBenchmarks([benchmark])[0]!,
      resultCount: 0,
      wodName: readText(benchmark['wod_name']),
      date: readText(benchmark['date']),
    };
  }

  /**
   * The format is passed in because the result is read by it: '95' stays '95' under TEXT and
   * becomes 95 under the others. A unit outside WeightUnit gives null, and an unknown intensity
   * falls back to OP.
   */
  buildBenchmarkResults(results: unknown, format: ResultFormat): BenchmarkResult[] {
    return readList(results).map((result) => ({
      id: readNumber(result['id_benchmark_result']),
      idWod: readOptionalNumber(result['id_wod']),
      unit: readOneOf(WeightUnit, result['result_unit'], null),
      result: format === ResultFormat.TEXT ? readText(result['result']) : readNumber(result['result']),
      date: readText(result['date']),
      intensity: readOneOf(BenchmarkIntensity, result['intensity'], BenchmarkIntensity.OP),
      completed: readFlag(result['completed']),
      verifiedBy: readText(result['verified_by']),
      verifiedByTimestamp: readText(result['verified_timestamp']),
      belongsToCompetition: readFlag(result['belongs_to_competition']),
      privacy: readFlag(result['privacy']),
      notes: readText(result['notes']),
      tieBreak: readNumber(result['tie_break']),
    }));
  }

  /** What the member does most first; what has no results yet by name. */
  sortRecords<T extends { name: string; resultCount: number }>(records: T[]): T[] {
    // Sorts the given array itself and returns that same array. A difference of 0 is falsy, so
    // equal counts go on to the name: Clean 10, Bench 3, Squat 3, Row 0. The counts must be
    // numbers by now, which the build methods see to.
    return records.sort((one, other) => other.resultCount - one.resultCount || one.name.localeCompare(other.name));
  }
}

/**
 * Finds a code by its value, not by its name in the enumeration. The fallback has a type of its
 * own, so null is part of the result's type just where a caller passes null.
 */
function readOneOf<Code extends string, Fallback extends Code | null>(
  codes: Record<string, Code>,
  value: unknown,
  fallback: Fallback,
): Code | Fallback {
  // The comparison is strict, so a number does not match a code of the same digits.
  return Object.values(codes).find((code) => code === value) ?? fallback;
}
