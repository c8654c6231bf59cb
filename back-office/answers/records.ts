import { signedIn, type Route } from '../api.ts';
import { REPETITIONS } from '../data/records.ts';
import { dayText } from '../dates.ts';

export const routes: Route[] = [
  signedIn('GET', 'records/user/{idUser}', (call) => {
    const latest = call.world.exerciseResults
      .filter(({ memberId }) => memberId === call.sender.id)
      .sort((one, other) => other.date.getTime() - one.date.getTime())
      .slice(0, call.number('limit') || undefined);
    return {
      exercises: call.world.exercises
        .filter(({ id }) => latest.some(({ exerciseId }) => exerciseId === id))
        .map(({ id, name, category, description, units }) => ({
          id_exercise: id,
          name_exercise: name,
          category,
          description,
          image: '',
          available_unit: units.map((unit) => ({ id_result_unit: unit.id, abbreviation: unit.abbreviation })),
          results: latest
            .filter(({ exerciseId }) => exerciseId === id)
            .map(({ id: idRecord, result, unitId, repetitions, date }) => ({
              id_record: idRecord,
              id_result_unit: unitId,
              result: String(result),
              date: dayText(date),
              notes: null,
              ...(repetitions !== null && { id_type_of_metric: REPETITIONS.id, type_of_metric_value: String(repetitions) }),
            })),
        })),
    };
  }),
];
