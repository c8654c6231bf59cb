import type { Call } from '../../api.ts';
import type { FormField } from '../../data/booking/sessions.ts';

/** Whether a booking answers all that the centre's form must know. */
export function isFilledIn(call: Call, form: readonly FormField[]): boolean {
  const answers = new Map(call.entries('form_data'));
  return form.every(({ name, required }) => !required || Boolean(answers.get(name)?.trim()));
}
