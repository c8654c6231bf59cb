export interface ChartValue {
  /** In ms since 1970. */
  date: number;
  value: number;
  /** The entry of the value select that the point belongs to. */
  idValue?: number | string;
}

/** One line of the chart. */
export interface ChartItem {
  /** Not the number 0, which stands for all lines. */
  id: number | string;
  name: string;
  color: string;
  values: ChartValue[];
}

export interface ChartSelectItem {
  id: number | string;
  name: string;
}

/** The point whose value is written in the chart. */
export type ChartMark = 'newest' | 'highest' | 'lowest';

/** How values are written; times are seconds, written as m:ss. */
export type ChartFormat = 'number' | 'time';
