import { at } from '../dates.ts';

export interface Unit {
  id: number;
  abbreviation: string;
}

export interface Exercise {
  id: number;
  name: string;
  category: string;
  description: string;
  units: Unit[];
}

/** One personal record; a lift also has its repetitions. */
export interface ExerciseResult {
  id: number;
  memberId: number;
  exerciseId: number;
  result: number;
  unitId: number;
  repetitions: number | null;
  date: Date;
}

const KG = { id: 1, abbreviation: 'kg' };
const LBS = { id: 2, abbreviation: 'lbs' };
export const REPETITIONS: Unit = { id: 11, abbreviation: 'reps' };
const SECONDS = { id: 12, abbreviation: 's' };

export function createExercises(): Exercise[] {
  return [
    { id: 601, name: 'Sentadilla trasera', category: 'weightlifting', description: '', units: [KG, LBS, REPETITIONS] },
    { id: 602, name: 'Peso muerto', category: 'weightlifting', description: '', units: [KG, LBS, REPETITIONS] },
    { id: 603, name: 'Remo 500 m', category: 'endurance', description: '', units: [SECONDS] },
  ];
}

export function createExerciseResults(): ExerciseResult[] {
  return [
    { id: 651, memberId: 1201, exerciseId: 601, result: 62.5, unitId: 1, repetitions: 5, date: at(-4) },
    { id: 652, memberId: 1201, exerciseId: 603, result: 112, unitId: 12, repetitions: null, date: at(-11) },
    { id: 653, memberId: 1201, exerciseId: 602, result: 80, unitId: 1, repetitions: 3, date: at(-25) },
  ];
}
