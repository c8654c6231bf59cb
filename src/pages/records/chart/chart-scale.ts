import type { ChartFormat, ChartMark, ChartValue } from './chart-item';

export interface ChartScale {
  min: number;
  max: number;
  interval: number;
}

const STEPS = 5;
/** Room above and below the lines, for the written value. */
const ROOM = 0.12;
const MINUTE = 60;
const HOUR = 3600;
const TIME_STEPS = [1, 2, 5, 10, 15, 30, MINUTE, 2 * MINUTE, 5 * MINUTE, 10 * MINUTE, 15 * MINUTE, 30 * MINUTE, HOUR];

/** A value axis in round steps, those of a clock for times. */
export function scaleOf(values: readonly number[], format: ChartFormat): ChartScale {
  // One by one: thousands of arguments are too many for a call.
  const [lowest, highest] = values.reduce(
    ([least, most], value) => [Math.min(least, value), Math.max(most, value)],
    [Infinity, -Infinity],
  );
  if (highest < lowest) return { min: 0, max: STEPS, interval: 1 };
  const room = (highest - lowest || Math.abs(highest) || 1) * ROOM;
  const step = (highest - lowest + 2 * room) / STEPS;
  const interval = (format === 'time' && TIME_STEPS.find((candidate) => candidate >= step)) || roundStep(step);
  const min = Math.floor((lowest - room) / interval) * interval;
  return {
    min: lowest >= 0 ? Math.max(0, min) : min,
    max: Math.ceil((highest + room) / interval) * interval,
    interval,
  };
}

/** The next of 1, 2, 5, 10, 20, 50 and so on. */
function roundStep(step: number): number {
  const power = 10 ** Math.floor(Math.log10(step));
  return [1, 2, 5, 10].map((factor) => factor * power).find((candidate) => candidate >= step)!;
}

/** Of equal points the newest; of those of one day the first, as in the lists. */
export function markedValue(values: readonly ChartValue[], mark: ChartMark): ChartValue | undefined {
  const sign = { newest: 0, highest: 1, lowest: -1 }[mark];
  return values.reduce<ChartValue | undefined>((best, value) => {
    const difference = sign * (value.value - (best?.value ?? 0)) || value.date - (best?.date ?? 0);
    return best && difference <= 0 ? best : value;
  }, undefined);
}
