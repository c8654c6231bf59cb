import { TestBed } from '@angular/core/testing';
import { CustomFieldType } from '@app/models/forms/custom-field';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { UserFieldsBuilder } from './user-fields.builder';

it('gives the answer of a selector as the id of its choice, so that the form finds it again', () => {
  TestBed.configureTestingModule({ providers: [{ provide: TranslateService, useValue: { instant: (key: string) => key } }] });
  const builder = TestBed.inject(UserFieldsBuilder);
  const card = { id_field: '9', field_type: String(CustomFieldType.SELECTOR) };
  const [field] = builder.buildFields([{ ...card, values: [{ id_value: 1 }, { id_value: '2' }] }]);
  const answers = builder.buildUserFieldValues({ 1: [{ ...card, user_value: '2' }], 2: [{ id_field: 14, user_value: '03001' }] });
  expect(answers).toEqual([
    { idField: 9, value: field.values[1].idValue },
    { idField: 14, value: '03001' },
  ]);
});

it.each([
  ['12', 12],
  ['0034600123123', '0034600123123'],
  ['600 123 123', '600 123 123'],
])('takes %j from a field of numbers as %j, which the next save does not change', (user_value, value) => {
  TestBed.configureTestingModule({ providers: [{ provide: TranslateService, useValue: {} }] });
  const fields = { 1: [{ id_field: 7, field_type: CustomFieldType.NUMBER, user_value }] };
  expect(TestBed.inject(UserFieldsBuilder).buildUserFieldValues(fields)).toEqual([{ idField: 7, value }]);
});
