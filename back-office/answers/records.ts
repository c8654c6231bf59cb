import { signedIn, type Call, type MemberCall, type Route } from '../api.ts';
import { STRENGTH, type BodyResult, type ExerciseResult, type Unit } from '../data/records.ts';
import { at, dayText } from '../dates.ts';
import { refuse } from '../reply.ts';
import { find } from '../world.ts';

const MAX_NOTES = 1500;

/** As the app's texts number them; a lift has numbers of its own. */
const Refused = { GONE: 4, NOT_VALID: 24 } as const;
const RefusedLift = { NOT_VALID: 1, NOT_YET: 2, GONE: 3 } as const;

const unitsReply = (units: Unit[]) => units.map(({ id, abbreviation }) => ({ id_result_unit: id, abbreviation }));

const exerciseResultReply = ({ id, result, unitId, metric, date, notes }: ExerciseResult) => ({
  id_record: id,
  id_result_unit: unitId,
  result: String(result),
  date: dayText(date),
  notes: notes || null,
  ...(metric && { id_type_of_metric: metric.unitId, type_of_metric_value: String(metric.value) }),
});

const bodyResultReply = ({ id, result, unitId, date, notes }: BodyResult) => ({
  id_body_result: id,
  id_result_unit: unitId,
  result: String(result),
  date: dayText(date),
  notes: notes || null,
});

/** What was entered last comes first. */
const exerciseResultsOf = ({ world, sender }: MemberCall, exerciseId: number): ExerciseResult[] =>
  world.exerciseResults.filter((entry) => entry.memberId === sender.id && entry.exerciseId === exerciseId).reverse();

const bodyResultsOf = ({ world, sender }: MemberCall, measureId: number): BodyResult[] =>
  world.bodyResults.filter((entry) => entry.memberId === sender.id && entry.measureId === measureId).reverse();

/** The member's own entry of that id. */
function own<T extends { id: number; memberId: number }>({ sender }: MemberCall, list: T[], id: number, code: number): T {
  const entry = find(list, id);
  return entry?.memberId === sender.id ? entry : refuse(code);
}

/** A value in one of these units, or nothing. */
function readValue(call: Call, name: string, unitName: string, units: Unit[]): { value: number; unitId: number } | null {
  const [value, unit] = [call.number(name), find(units, call.number(unitName))];
  return value >= 0 && Number.isFinite(value) && unit ? { value, unitId: unit.id } : null;
}

const nextId = (list: readonly { id: number }[]): number => Math.max(...list.map(({ id }) => id)) + 1;

export const routes: Route[] = [
  signedIn('GET', 'records/user/{idUser}', (call) => {
    const latest = call.world.exerciseResults
      .filter(({ memberId }) => memberId === call.sender.id)
      .sort((one, other) => other.date.getTime() - one.date.getTime())
      .slice(0, call.number('limit') || undefined);
    return {
      exercises: call.world.exercises
        .filter(({ id }) => latest.some(({ exerciseId }) => exerciseId === id))
        .map(({ id, name, categoryId, description, units }) => ({
          id_exercise: id,
          name_exercise: name,
          category: categoryId === STRENGTH ? 'weightlifting' : 'other',
          description,
          image: '',
          available_unit: unitsReply(units),
          results: latest.filter(({ exerciseId }) => exerciseId === id).map(exerciseResultReply),
        })),
    };
  }),

  signedIn('POST', 'wods/getExercisesForUser.php', (call) => ({
    exercises: call.world.exercises.map(({ id, name, categoryId, description, units }) => ({
      id_exercise: id,
      name,
      category: categoryId,
      description_html: description,
      image: null,
      record_count: exerciseResultsOf(call, id).length,
      availableUnits: unitsReply(units),
      result_format: categoryId === STRENGTH ? 'weight' : 'other',
    })),
  })),

  signedIn('POST', 'wods/getExercisesCategories.php', ({ world }) => ({ categories: world.exerciseCategories })),

  signedIn('POST', 'wods/getUserPersonalRecordsByExercise.php', (call) => ({
    personal_records: exerciseResultsOf(call, call.number('id_exercise')).map(exerciseResultReply),
  })),

  signedIn('POST', 'wods/savePersonalRecord.php', (call) => {
    const { exercises, exerciseResults } = call.world;
    const exercise = find(exercises, call.number('id_exercise')) ?? refuse(RefusedLift.GONE);
    const old = call.has('id_record') ? own(call, exerciseResults, call.number('id_record'), RefusedLift.GONE) : null;
    const reached = readValue(call, 'result', 'id_result_unit', exercise.units) ?? refuse(RefusedLift.NOT_VALID);
    const hasMetric = call.has('id_type_of_metric');
    const metric = hasMetric ? readValue(call, 'type_of_metric_value', 'id_type_of_metric', exercise.units) : null;
    const [date, notes] = [new Date(`${call.text('date')}T00:00`), call.text('notes')];
    if ((hasMetric && !metric) || Number.isNaN(date.getTime()) || notes.length > MAX_NOTES) refuse(RefusedLift.NOT_VALID);
    if (date > at(0)) refuse(RefusedLift.NOT_YET);
    const told = { result: reached.value, unitId: reached.unitId, metric, date, notes };
    if (old) Object.assign(old, told);
    else exerciseResults.push({ id: nextId(exerciseResults), memberId: call.sender.id, exerciseId: exercise.id, ...told });
  }),

  signedIn('POST', 'records/deletePersonalRecord.php', (call) => {
    const { exerciseResults } = call.world;
    exerciseResults.splice(exerciseResults.indexOf(own(call, exerciseResults, call.number('id_record'), Refused.GONE)), 1);
  }),

  signedIn('POST', 'records/getBodyMeasures.php', (call) => ({
    body_measures: call.world.bodyMeasures.map(({ id, name, description, units }) => ({
      id_body_measure: id,
      name,
      description_html: description,
      image: null,
      record_count: bodyResultsOf(call, id).length,
      notes: null,
      available_units: unitsReply(units),
    })),
  })),

  signedIn('POST', 'records/getBodyResults.php', (call) => ({
    body_results: bodyResultsOf(call, call.number('id_body_measure')).map(bodyResultReply),
  })),

  signedIn('POST', 'records/saveBodyResult.php', (call) => {
    const { bodyMeasures, bodyResults } = call.world;
    const measure = find(bodyMeasures, call.number('id_body_measure')) ?? refuse(Refused.GONE);
    const old = call.has('id_body_result') ? own(call, bodyResults, call.number('id_body_result'), Refused.GONE) : null;
    const reached = readValue(call, 'result', 'id_result_unit', measure.units) ?? refuse(Refused.NOT_VALID);
    const [date, notes] = [new Date(`${call.text('date')}T00:00`), call.text('notes')];
    if (!(date <= at(0)) || notes.length > MAX_NOTES) refuse(Refused.NOT_VALID);
    const told = { result: reached.value, unitId: reached.unitId, date, notes };
    if (old) Object.assign(old, told);
    else bodyResults.push({ id: nextId(bodyResults), memberId: call.sender.id, measureId: measure.id, ...told });
  }),

  signedIn('POST', 'records/deleteBodyResult.php', (call) => {
    const { bodyResults } = call.world;
    bodyResults.splice(bodyResults.indexOf(own(call, bodyResults, call.number('id_body_result'), Refused.GONE)), 1);
  }),
];
