import type { AvailableUnit } from './units';

export interface BodyResult {
  id: number;
  idUnit: number;
  date: string;
  result: number;
  notes: string;
}

export interface BodyMeasure {
  id: number;
  name: string;
  /** HTML. */
  description: string;
  image: string;
  resultCount: number;
  notes: string;
  units: AvailableUnit[];
}
