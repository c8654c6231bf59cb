/** Field types and sections as the app's forms number them. */
export const FieldType = { SELECTOR: 0, TEXT: 1, EMAIL: 3, DATE: 4 } as const;
const USER = 1;
const ADDRESS = 2;

export const FieldId = { FIRST_NAME: 2, LAST_NAME: 3, BIRTHDAY: 4, EMAIL: 5, MOBILE: 7 } as const;

export interface Field {
  id: number;
  /** A translation key, or the centre's own question. */
  text: string;
  type: number;
  section: number;
  /** Asked by the centre, beyond the fixed fields. */
  custom: boolean;
  values: { id: number; text: string }[];
}

const field = (id: number, text: string, type: number, section = USER, values: Field['values'] = [], custom = false): Field => ({
  id,
  text,
  type,
  section,
  custom,
  values,
});

/** Everything that a centre can ask of a member. */
export const FIELDS: readonly Field[] = [
  field(FieldId.FIRST_NAME, 'first_name', FieldType.TEXT),
  field(FieldId.LAST_NAME, 'last_name', FieldType.TEXT),
  field(FieldId.BIRTHDAY, 'dob', FieldType.DATE),
  field(FieldId.EMAIL, 'email', FieldType.EMAIL),
  field(FieldId.MOBILE, 'mobile', FieldType.TEXT),
  field(9, 'id_card_type', FieldType.SELECTOR, USER, [
    { id: 1, text: 'DNI' },
    { id: 2, text: 'NIE' },
    { id: 3, text: 'Pasaporte' },
  ]),
  field(16, 'id_card', FieldType.TEXT),
  field(11, 'address', FieldType.TEXT, ADDRESS),
  field(13, 'city', FieldType.TEXT, ADDRESS),
  field(14, 'postal_code', FieldType.TEXT, ADDRESS),
  field(
    301,
    '¿Qué te trae al centro?',
    FieldType.SELECTOR,
    USER,
    [
      { id: 1, text: 'Ponerme en forma' },
      { id: 2, text: 'Competir' },
      { id: 3, text: 'Pasarlo bien' },
    ],
    true,
  ),
];

const MISSING = 3;
/** What the app's texts call an invalid value, by field. */
const INVALID: Record<number, number> = {
  [FieldId.BIRTHDAY]: 9,
  [FieldId.EMAIL]: 11,
  [FieldId.MOBILE]: 10,
};

/** The error code of a value that a field doesn't take; null when it does. */
export function errorOf({ id, type, values }: Field, value: string): number | null {
  if (!value.trim()) return MISSING;
  const isValid =
    type === FieldType.SELECTOR
      ? values.some((choice) => String(choice.id) === value)
      : type === FieldType.EMAIL
        ? /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value)
        : type === FieldType.DATE
          ? /^\d{4}-\d{2}-\d{2}$/.test(value) && Date.parse(value) < Date.now()
          : id !== FieldId.MOBILE || /^\+?\d{9,}$/.test(value);
  return isValid ? null : (INVALID[id] ?? MISSING);
}
