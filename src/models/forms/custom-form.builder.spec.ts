/*
 * Checks how the two kinds of form definitions become fields: booking forms, whose types are
 * words, and required user fields, whose types are numeric codes sent as text.
 */
import { describe, expect, it } from 'vitest';
import { CustomFieldType } from './custom-field';
import { CustomFormBuilder } from './custom-form.builder';

describe('CustomFormBuilder', () => {
  const builder = new CustomFormBuilder();

  it('numbers the fields of a booking form and the choices of its selectors', () => {
    // The type 'constructor' is a name that every plain object inherits, so it shows that the type
    // lookup accepts only the table's own keys.
    const fields = builder.buildBookingFields([
      { id: 40, name: 'goal', label: 'Goal', type: 'select', required: 1, values: [{ value: 'a', label: 'Energy' }] },
      { name: 'note', type: 'constructor', values: [{ value: 'b' }] },
      { name: 'file', type: 'document', multiple_answers: true },
    ]);
    // The server's id 40 is dropped: ids follow the position in the list and start at 1.
    expect(fields.map(({ idField, type, required, multipleAnswers }) => [idField, type, required, multipleAnswers])).toEqual([
      [1, CustomFieldType.SELECTOR, true, false],
      [2, CustomFieldType.PLAIN_TEXT, false, false],
      [3, CustomFieldType.DOCUMENT, false, true],
    ]);
    // Choices count from 0, and a field that isn't a selector loses the values it was sent.
    expect(fields.map(({ values }) => values)).toEqual([[{ idValue: 0, valueText: 'a', placeholder: 'Energy' }], [], []]);
  });

  it('lets a member type in what a newer server asks for', () => {
    const fields = builder.createRequiredFields([
      { id_field: '4', field_type: '4', section: '1' },
      { id_field: '12', field_type: '57' },
    ]);
    // Code 57 is in no enum member and falls back to TEXT; a missing section stays undefined.
    expect(fields.map(({ idField, type, section }) => [idField, type, section])).toEqual([
      [4, CustomFieldType.DATE, 1],
      [12, CustomFieldType.TEXT, undefined],
    ]);
  });
});
