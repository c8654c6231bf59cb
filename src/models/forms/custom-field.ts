/*
 * Describes the fields of a dynamic form and tells the drawing code which kind of control each one
 * needs. A `CustomField` holds a type code, and most of its methods compare that code with one
 * member of `CustomFieldType`. Two methods serve the one-line inputs: one says whether a field is
 * such an input, the other gives its HTML type.
 */
import type { ValidatorFn } from '@angular/forms';
import { DataRecord } from '../common/data-record';

/**
 * The builder matches the server's `field_type` against these numbers, so a changed number changes
 * how fields are read: "4" becomes DATE.
 */
export enum CustomFieldType {
  SELECTOR = 0,
  TEXT = 1,
  NUMBER = 2,
  EMAIL = 3,
  DATE = 4,
  TEXTAREA = 5,
  SECTION = 6,
  PLAIN_TEXT = 7,
  DOCUMENT = 8,
  PASSWORD = -999,
}

export enum CustomFieldSection {
  USER = 1,
  ADDRESS = 2,
  BANK = 3,
  ONLINE_INFO = -999,
}

/** The fixed ids of user fields. */
export enum UserFieldId {
  FIRST_NAME = 2,
  LAST_NAME = 3,
  BIRTHDAY = 4,
  EMAIL = 5,
  TELEPHONE = 6,
  MOBILE = 7,
  ID_CARD_TYPE = 9,
  ADDRESS = 11,
  CITY = 13,
  CODE = 14,
  ID_CARD = 16,
  IBAN = 155,
  BIC = 156,
}

/** One choice of a selector: `valueText` is sent, `placeholder` is shown. */
export interface CustomFieldOption {
  idValue: number;
  valueText: string;
  placeholder: string;
}

/** One field of a dynamic form as the server defines it. */
export class CustomField extends DataRecord {
  readonly idField: number = 0;
  readonly required: boolean = false;
  readonly name: string = '';
  readonly type: CustomFieldType = CustomFieldType.TEXT;
  readonly isCustomField: boolean = false;
  readonly values: CustomFieldOption[] = [];
  readonly customValidations: ValidatorFn[] = [];
  /**
   * Undefined where the server names no section or sends 0; the fields of a booking form carry 0
   * instead.
   */
  readonly section: number | undefined = undefined;
  readonly placeholder: string = '';
  readonly maxDateToday: boolean = false;
  readonly multipleAnswers: boolean = false;

  isFieldDateType(): boolean {
    return this.type === CustomFieldType.DATE;
  }

  isFieldSelectType(): boolean {
    return this.type === CustomFieldType.SELECTOR;
  }

  isFieldNumberType(): boolean {
    return this.type === CustomFieldType.NUMBER;
  }

  isFieldTextareaType(): boolean {
    return this.type === CustomFieldType.TEXTAREA;
  }

  isFieldSectionType(): boolean {
    return this.type === CustomFieldType.SECTION;
  }

  isFieldPlainTextType(): boolean {
    return this.type === CustomFieldType.PLAIN_TEXT;
  }

  isFieldDocumentType(): boolean {
    return this.type === CustomFieldType.DOCUMENT;
  }

  /** Drawn as a one-line input. */
  isFieldWritable(): boolean {
    // SELECTOR, DATE and TEXTAREA are left out, so a caller has to ask for them through their own
    // methods.
    return [CustomFieldType.TEXT, CustomFieldType.EMAIL, CustomFieldType.NUMBER, CustomFieldType.PASSWORD].includes(this.type);
  }

  /**
   * EMAIL passes both checks and ends up as 'text', so the browser adds no e-mail check of its
   * own.
   */
  geHTMLTypeTag(): 'number' | 'password' | 'text' {
    if (this.type === CustomFieldType.NUMBER) return 'number';
    return this.type === CustomFieldType.PASSWORD ? 'password' : 'text';
  }
}
