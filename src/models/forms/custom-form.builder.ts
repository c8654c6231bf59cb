/*
 * Builds `CustomField` records from three sources: arguments given by the app, the server's list
 * of required user fields, and the server's definition of a booking form. The two server formats
 * differ in their keys and in how they name a type, so each has its own method, and both end in
 * `CustomField.of`. The builder keeps no state, so its methods can be called in any order.
 */
import type { ValidatorFn } from '@angular/forms';
import { readCode, readFlag, readList, readNumber, readText } from '../common/read';
import { CustomField, CustomFieldType, type CustomFieldOption } from './custom-field';

/**
 * The type words of booking forms. A word that isn't listed here is shown as plain text, which
 * takes no input.
 */
const BOOKING_FIELD_TYPES: Readonly<Record<string, CustomFieldType>> = {
  select: CustomFieldType.SELECTOR,
  text: CustomFieldType.TEXT,
  number: CustomFieldType.NUMBER,
  email: CustomFieldType.EMAIL,
  date: CustomFieldType.DATE,
  textarea: CustomFieldType.TEXTAREA,
  section: CustomFieldType.SECTION,
  document: CustomFieldType.DOCUMENT,
};

/** Turns the server's two kinds of form definitions into fields. */
export class CustomFormBuilder {
  static getBookingFieldType(text?: string | null): CustomFieldType {
    // `Object.hasOwn` keeps inherited names such as 'constructor' from being taken for a type. It
    // also makes `text!` sound, since null and undefined never get past it.
    return Object.hasOwn(BOOKING_FIELD_TYPES, text ?? '') ? BOOKING_FIELD_TYPES[text!] : CustomFieldType.PLAIN_TEXT;
  }

  buildUserField(
    idField: number,
    name: string,
    type: CustomFieldType,
    section: number,
    customValidations: ValidatorFn[] = [],
    placeholder = '',
  ): CustomField {
    return CustomField.of({ idField, required: true, name, type, customValidations, section, placeholder });
  }

  /** The user fields that still have to be filled in. A kind that this version of the app doesn't know is typed in. */
  createRequiredFields(list: unknown): CustomField[] {
    return readList(list).map((field) => {
      // `value_text` fills both the text that is sent and the text that is shown, as this format
      // has no separate label.
      const values = readList(field['values']).map((value): CustomFieldOption => ({
        idValue: readNumber(value['id_value']),
        valueText: readText(value['value_text']),
        placeholder: readText(value['value_text']),
      }));
      return CustomField.of({
        idField: readNumber(field['id_field']),
        required: readFlag(field['required']),
        name: readText(field['text']),
        type: readCode(CustomFieldType, field['field_type'], CustomFieldType.TEXT),
        isCustomField: readFlag(field['custom_field']),
        values,
        section: readNumber(field['section']) || undefined,
      });
    });
  }

  /** The form that a session, a course or a resource category asks for on booking. */
  buildBookingFields(list: unknown): CustomField[] {
    // Answers are tied to position: the first field gets id 1 and its first choice id 0, whatever
    // ids the server sends. The same list in another order therefore gives the same field another
    // id.
    return readList(list).map((field, index) => {
      const type = CustomFormBuilder.getBookingFieldType(field['type']);
      // Values are read for selectors only; any other type gets an empty list even if the server
      // sends some.
      const values =
        type === CustomFieldType.SELECTOR
          ? readList(field['values']).map((value, position) => ({
              idValue: position,
              valueText: readText(value['value']),
              placeholder: readText(value['label']),
            }))
          : [];
      return CustomField.of({
        idField: index + 1,
        required: readFlag(field['required']),
        name: readText(field['name']),
        type,
        values,
        section: 0,
        placeholder: readText(field['label']),
        multipleAnswers: readFlag(field['multiple_answers']),
      });
    });
  }
}
