import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { provideCore } from '@app/testing/core';
import { FormService } from './form.service';

const SIZES = [
  { idValue: 0, valueText: 'small', placeholder: 'S' },
  { idValue: 1, valueText: 'large', placeholder: 'L' },
];

function field(idField: number, type: CustomFieldType, name = '', required = false): CustomField {
  return CustomField.of({
    idField,
    required,
    name,
    type,
    isCustomField: true,
    values: type === CustomFieldType.SELECTOR ? SIZES : [],
  });
}

describe('FormService', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: provideCore() }));

  const service = () => TestBed.inject(FormService);

  it.each<[string, CustomField, unknown, string | null]>([
    ['a short phone', field(UserFieldId.MOBILE, CustomFieldType.TEXT), '+3 4', 'pattern'],
    ['a phone with letters', field(UserFieldId.TELEPHONE, CustomFieldType.TEXT), '600123123 ext', 'pattern'],
    ['a phone', field(UserFieldId.MOBILE, CustomFieldType.TEXT), ' (+34) 600 123-123', null],
    ['an optional phone left empty', field(UserFieldId.MOBILE, CustomFieldType.TEXT), '', null],
    ['an identity card with a hyphen', field(UserFieldId.ID_CARD, CustomFieldType.TEXT), '1234567-X', 'pattern'],
    ['an e-mail', field(50, CustomFieldType.EMAIL), 'ana.m-1@mail.centre.test', null],
    ['an e-mail of our time', field(50, CustomFieldType.EMAIL), 'ana+gym@box.fitness', null],
    ['an e-mail without a domain', field(50, CustomFieldType.EMAIL), 'ana@centre', 'pattern'],
    ['an e-mail with something behind it', field(50, CustomFieldType.EMAIL), 'ana@centre.es, b', 'pattern'],
  ])('checks %s in the forms of a user only', (_name, checked, value, error) => {
    const [userForm, bookingForm] = [true, false].map((isUserForm) => service().buildForm([checked], isUserForm));
    userForm.setValue({ [checked.idField]: value });
    bookingForm.setValue({ [checked.idField]: value });
    expect(Object.keys(userForm.controls[checked.idField].errors ?? {})[0] ?? null).toBe(error);
    expect(bookingForm.valid).toBe(true);
  });

  it('names and writes each value as the request wants it', async () => {
    const fields = [
      field(1, CustomFieldType.SECTION, 'title'),
      field(2, CustomFieldType.TEXT, 'notes'),
      field(3, CustomFieldType.SELECTOR, 'size'),
      field(4, CustomFieldType.SELECTOR, 'stale'),
      field(5, CustomFieldType.DATE, 'born'),
      field(6, CustomFieldType.DATE, 'since'),
      field(7, CustomFieldType.DATE, 'until'),
      field(8, CustomFieldType.DOCUMENT, 'papers'),
      field(9, CustomFieldType.DOCUMENT, 'none'),
      field(10, CustomFieldType.PLAIN_TEXT, 'hint'),
    ];
    const form = service().buildForm(fields);
    form.patchValue({
      2: 'hello',
      3: 0,
      4: 99,
      5: '1990-05-20',
      6: new Date(1990, 4, 20, 23, 30),
      8: [new File(['a'], 'one.txt', { type: 'text/plain' }), new File(['b'], 'two.txt', { type: 'text/plain' })],
      9: [],
    });
    const papers = JSON.stringify([
      { title: 'one.txt', value: 'data:text/plain;base64,YQ==' },
      { title: 'two.txt', value: 'data:text/plain;base64,Yg==' },
    ]);

    expect(await service().formatFields(fields, form, 'booking')).toEqual({
      'form_data[notes]': 'hello',
      'form_data[size]': 'small',
      'form_data[stale]': '',
      'form_data[born]': '1990-05-20',
      'form_data[since]': '1990-05-20',
      'form_data[until]': '',
      'form_data[papers]': papers,
    });
    expect(await service().formatFields(fields, form, 'fields')).toMatchObject({ 'fields[3]': 0, 'fields[4]': '' });
    expect(await service().formatFields(fields, form)).toMatchObject({ 2: 'hello', 3: 0, 5: '1990-05-20' });
  });

  it('sends an emptied number, so that the old one goes', async () => {
    const number = field(40, CustomFieldType.NUMBER);
    const form = service().buildForm([number]);
    form.setValue({ 40: null });
    expect(await service().formatFields([number], form, 'fields')).toEqual({ 'fields[40]': '' });
  });

  it.each([
    ['(+34) 600 123-123', '+34600123123'],
    ['+44 (0)20 7946-0958', '+442079460958'],
    ['(0044)(0)20.7946.0958', '00442079460958'],
    ['+39 (0)6 698 123', '+3906698123'],
    ['+44 20 (0)7946 0958', '+4420079460958'],
    ['(0)20 7946 0958', '02079460958'],
  ])('sends of the phone "%s" what can be dialled: %s', async (written, sent) => {
    const phone = field(UserFieldId.MOBILE, CustomFieldType.TEXT);
    const form = service().buildForm([phone], true);
    form.setValue({ [phone.idField]: written });
    expect(await service().formatFields([phone], form, 'fields')).toEqual({ 'fields[7]': sent });
  });

  it('colours a field that must be filled in by whether it is', () => {
    const [required, optional] = [field(1, CustomFieldType.TEXT, '', true), field(2, CustomFieldType.TEXT)];
    const form = service().buildForm([required, optional]);
    expect(service().controlStatusColor(required, form)).toBe('border-wrong__color');
    expect(service().controlStatusColor(optional, form)).toBe('');
    expect(service().controlStatusColor(optional, form, true)).toBe('border-correct__color');
    form.controls[1].setValue('Ana');
    expect(service().controlStatusColor(required, form)).toBe('border-correct__color');
  });
});
