/*
 * Flattens exercises and their results into one list of cards, then has it sorted by date. An
 * exercise with three results gives three cards, and one without results gives none.
 */
import type { SortService } from '@app/core/time/sort.service';
import type { ExerciseWithResults } from '@app/models/records/exercise';
import { NO_METRIC_ID } from '@app/models/records/units';
import type { InfoCardItem } from '@app/shared/components/cards/info-card-item';
import type { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';

/**
 * `date` stands beside `item` because the sorting needs it and the card does not carry it.
 */
export interface ExerciseCard {
  /** The result's id. */
  id: number;
  exercise: ExerciseWithResults;
  item: InfoCardItem;
  date: string;
}

/** One card for each result, the newest first. */
export function buildExerciseCards(
  exercises: readonly ExerciseWithResults[],
  resultWithUnit: ResultWithUnitPipe,
  sortService: SortService,
): ExerciseCard[] {
  // Both numbers are formatted with the units of their exercise. A result without a metric leaves
  // `endText` empty.
  const cards = exercises.flatMap((exercise) =>
    exercise.results.map(({ id, date, result, idResultUnit, metricValue, idMetricUnit }) => ({
      id,
      exercise,
      date,
      item: {
        title: exercise.name,
        texts: [resultWithUnit.transform(result, idResultUnit, exercise.units)],
        endText: idMetricUnit === NO_METRIC_ID ? '' : resultWithUnit.transform(metricValue, idMetricUnit, exercise.units),
        badgeText: '',
        badgeColor: '',
        boxColor: '',
        blueStyling: true,
      },
    })),
  );
  // Sorted after flattening, so that results of different exercises mix by date.
  return sortService.sortByDescendingDate(cards);
}
