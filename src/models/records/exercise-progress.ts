import type { ExerciseResult, SelectedMetricAndResultUnit } from './exercise';
import { KG_PER_LB, NO_METRIC_ID, RecordUnitId, SECONDS_UNIT_ID } from './units';

export interface MetricResultEntry {
  /** In weight mode the estimated maximum for one repetition. */
  value: number;
  date: string;
  /** In weight mode what was lifted, and how often. */
  weightMetricValue?: number;
  weightResultValue?: number;
}

/** Results that can be compared, the newest first. */
export interface MetricWithResults {
  idMetric: number;
  idUnit: number;
  metricValue: number;
  results: MetricResultEntry[];
}

export interface TableValue {
  header: string;
  value: number;
}

const WEIGHT_UNITS: readonly number[] = [RecordUnitId.KG, RecordUnitId.LBS];
const WEIGHT_PERCENTAGES = [95, 90, 85, 80, 75, 70, 60, 50];
const PERCENTAGES = [...WEIGHT_PERCENTAGES, 40, 30];
const REPETITIONS = [2, 3, 4, 5, 6, 7, 8];

export function fixToTwoDecimals(value: number): number {
  return Number(value.toFixed(2));
}

export function estimateMaximum(weight: number, repetitions: number): number {
  return repetitions === 1 ? weight : Math.round(0.033 * weight * repetitions + weight);
}

/** `nameOf` writes a unit, for the order. */
export function groupByMetric(results: readonly ExerciseResult[], nameOf: (idUnit: number) => string): MetricWithResults[] {
  const groups = new Map<string, MetricWithResults>();
  for (const { date, idMetricUnit: idMetric, idResultUnit: idUnit, metricValue, result } of results) {
    const key = [idMetric, metricValue, idUnit].join();
    const group = groups.get(key) ?? { idMetric, idUnit, metricValue, results: [] };
    group.results.push({ value: result, date });
    groups.set(key, group);
  }
  return [...groups.values()].sort(
    (one, other) =>
      other.results.length - one.results.length ||
      nameOf(one.idUnit).localeCompare(nameOf(other.idUnit)) ||
      Number(other.idMetric === NO_METRIC_ID) - Number(one.idMetric === NO_METRIC_ID) ||
      nameOf(one.idMetric).localeCompare(nameOf(other.idMetric)) ||
      other.metricValue - one.metricValue,
  );
}

/** All lifts as one group, in the unit of the newest. What is no weight can't be compared with them. */
export function groupLifts(results: readonly ExerciseResult[]): MetricWithResults[] {
  const lifts = results.filter(({ idResultUnit }) => WEIGHT_UNITS.includes(idResultUnit));
  const [newest] = lifts;
  if (!newest) return [];
  const idUnit = newest.idResultUnit;
  return [
    {
      idMetric: newest.idMetricUnit,
      idUnit,
      metricValue: 1,
      results: lifts.map(({ date, idMetricUnit, idResultUnit, metricValue, result }) => {
        const weight = convertWeight(result, idResultUnit, idUnit);
        const isCounted = idMetricUnit === RecordUnitId.REPS;
        return {
          date,
          value: isCounted ? estimateMaximum(weight, metricValue) : weight,
          weightMetricValue: isCounted ? metricValue : undefined,
          weightResultValue: weight,
        };
      }),
    },
  ];
}

function convertWeight(weight: number, from: number, to: number): number {
  if (from === to) return weight;
  return fixToTwoDecimals(from === RecordUnitId.LBS ? weight * KG_PER_LB : weight / KG_PER_LB);
}

export function isSameGroup(group: MetricWithResults, key: SelectedMetricAndResultUnit): boolean {
  return (
    group.idMetric === (key.idMetric ?? NO_METRIC_ID) && group.idUnit === key.idUnit && group.metricValue === key.metricValue
  );
}

/** Of times the shortest. */
export function bestOf({ idUnit, results }: MetricWithResults): number {
  return results
    .map(({ value }) => value)
    .reduce((best, value) => (idUnit === SECONDS_UNIT_ID ? Math.min : Math.max)(best, value));
}

export function averageOf({ idUnit, results }: MetricWithResults): number {
  const average = results.reduce((sum, { value }) => sum + value, 0) / results.length;
  return idUnit === SECONDS_UNIT_ID ? Math.round(average) : fixToTwoDecimals(average);
}

/** What is to be put on the bar; a slower time is one with a share added. */
export function percentagesOf(value: number, idUnit: number, isWeightMode: boolean): TableValue[] {
  return (isWeightMode ? WEIGHT_PERCENTAGES : PERCENTAGES).map((percentage) => {
    const isTime = idUnit === SECONDS_UNIT_ID;
    // Multiplied first: 0.7 × 85 would be rounded down.
    const share = (value * (isTime ? 200 - percentage : percentage)) / 100;
    return { header: `${percentage}%`, value: isTime || isWeightMode ? Math.round(share) : fixToTwoDecimals(share) };
  });
}

/** The weights that go with so many repetitions. */
export function loadsOf(maximum: number, repetitionsText: string): TableValue[] {
  return REPETITIONS.map((count) => ({
    header: `${count} ${repetitionsText}`,
    value: Math.round(maximum / (1 + count / 30)),
  }));
}
