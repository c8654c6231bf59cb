import { defineCustomElement as defineApp } from '@ionic/core/components/ion-app.js';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { provideCore, settle, toaster, until } from '@app/testing/core';
import { provideCalendarDates } from '../dates/custom-date-adapter';
import { CustomFormComponent } from './custom-form.component';

const NAME = 20;
const NOTES = 21;
const SIZE = 22;
const PAPERS = 23;
const CARD_TYPE = UserFieldId.ID_CARD_TYPE;
const CARD = UserFieldId.ID_CARD;

function field(idField: number, type: CustomFieldType, required: boolean): CustomField {
  const values = [2, 3].map((idValue) => ({ idValue, valueText: `${idValue}`, placeholder: `Option ${idValue}` }));
  return CustomField.of({ idField, required, type, isCustomField: true, values, section: 0, placeholder: `Field ${idField}` });
}

describe('CustomFormComponent', () => {
  let submissions: Record<string, unknown>[];

  beforeEach(() => {
    submissions = [];
    TestBed.configureTestingModule({ providers: provideCore({}, provideCalendarDates()) });
  });

  async function open(fields: CustomField[], fieldValues: { idField: number; value: unknown }[] = []) {
    const fixture = TestBed.createComponent(CustomFormComponent);
    fixture.componentRef.setInput('fields', fields);
    fixture.componentRef.setInput('fieldValues', fieldValues);
    fixture.componentRef.setInput('isUserForm', true);
    fixture.componentRef.setInput('subscriptionType', 'records');
    fixture.componentInstance.formOnSubmit.subscribe((body) => submissions.push(body));
    await fixture.whenStable();
    return fixture;
  }

  /** Submits, and waits for the result or the error toast. */
  async function submit(fixture: ComponentFixture<unknown>): Promise<void> {
    const countAnswers = () => submissions.length + toaster.showErrorMessage.mock.calls.length;
    const before = countAnswers();
    CustomFormComponent.recordsFormSubject.next();
    await until(() => expect(countAnswers()).toBeGreaterThan(before));
    await settle();
    await fixture.whenStable();
  }

  const rows = (fixture: ComponentFixture<unknown>, selector: string) => [
    ...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement & Record<string, unknown>>(selector),
  ];

  it('sends a filled-in form once, however often one was opened before', async () => {
    const fields = [field(NAME, CustomFieldType.TEXT, true), field(NOTES, CustomFieldType.TEXT, false)];
    for (let visit = 0; visit < 2; visit++) (await open(fields)).destroy();
    const fixture = await open(fields, [
      { idField: NAME, value: 'Ana' },
      { idField: NOTES, value: '   ' },
      { idField: 999, value: 'of no field' },
    ]);
    CustomFormComponent.editProfileSubject.next();
    CustomFormComponent.recordsFormSubject.next();
    await submit(fixture);
    expect(submissions).toEqual([{ [NAME]: 'Ana', [NOTES]: '   ' }]);
  });

  it.each<[string, CustomField, unknown]>([
    ['blanks in a text', field(NAME, CustomFieldType.TEXT, true), '   '],
    ['an option that is offered no more', field(SIZE, CustomFieldType.SELECTOR, true), 9],
    ['an id of the wrong type', field(SIZE, CustomFieldType.SELECTOR, true), '2'],
  ])('takes %s for no answer', async (_name, required, value) => {
    const fixture = await open([required], [{ idField: required.idField, value }]);
    const [row] = rows(fixture, 'ion-input, ion-select');
    expect(row['helperText']).toBe('* required');
    expect(row['errorText']).toBeUndefined();

    await submit(fixture);
    expect(submissions).toEqual([]);
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13');
    expect(row['errorText']).toBe('required');
  });

  it('empties a choice by the button that says so, and keeps one that is closed otherwise', async () => {
    const size = field(SIZE, CustomFieldType.SELECTOR, false);
    const fixture = await open([size], [{ idField: SIZE, value: 2 }]);
    // Ionic's modal needs both; jsdom has neither.
    defineApp();
    document.body.append(document.createElement('ion-app'));
    Element.prototype.scrollIntoView = vi.fn();
    const [select] = rows(fixture, 'ion-select');
    for (const [tapped, name, left] of [
      ['ion-select-modal ion-radio', 'Option 2', 2],
      ['ion-select-modal ion-toolbar ion-button', 'remove', ''],
    ] as const) {
      select.click();
      await expect.poll(() => document.querySelector(tapped)?.textContent?.trim()).toBe(name);
      document.querySelector<HTMLElement>(tapped)!.click();
      await expect.poll(() => document.querySelector('ion-modal')).toBeNull();
      expect(select['value']).toBe(left);
    }
  });

  it.each([
    ['62,5', 62.5, undefined],
    ['62.5', 62.5, undefined],
    [',5', 0.5, undefined],
    ['6kg', Number.NaN, 'error.24'],
    ['1.000,5', Number.NaN, 'error.24'],
    ['2.650', Number.NaN, 'error.24'],
    ['42,195', 42.195, undefined],
    ['0,125', 0.125, undefined],
  ])('reads "%s" as a number, whichever decimal sign the device writes', async (typed, value, errorText) => {
    document.documentElement.lang = 'es';
    const fixture = await open([field(SIZE, CustomFieldType.NUMBER, false)]);
    const [row] = rows(fixture, 'ion-input');
    row['value'] = typed;
    row.dispatchEvent(new CustomEvent('ionInput', { bubbles: true }));
    fixture.componentInstance['form'].markAllAsTouched();
    await fixture.whenStable();
    expect([row['type'], row['inputmode'], row['errorText']]).toEqual(['text', 'decimal', errorText]);
    expect(fixture.componentInstance['form'].getRawValue()).toEqual({ [SIZE]: value });
  });

  it('submits only what was changed here, and shows what was changed elsewhere', async () => {
    const fields = [NAME, NOTES].map((id) => field(id, CustomFieldType.TEXT, false));
    const fixture = await open(fields, [{ idField: NAME, value: 'Ana' }]);
    fixture.componentRef.setInput('onlyChanges', true);
    const { controls } = fixture.componentInstance['form'];
    const answer = async (name: string, notes: string) => {
      const fieldValues = Object.entries({ [NAME]: name, [NOTES]: notes }).map(([id, value]) => ({ idField: Number(id), value }));
      fixture.componentRef.setInput('fieldValues', fieldValues);
      await fixture.whenStable();
      return [controls[NAME].value, controls[NOTES].value];
    };
    await submit(fixture);
    controls[NOTES].setValue('knee');
    await submit(fixture);
    // It is not saved yet.
    expect(await answer('Eva', '')).toEqual(['Eva', 'knee']);
    await submit(fixture);
    expect(submissions).toEqual([{}, { [NOTES]: 'knee' }, { [NOTES]: 'knee' }]);
    fixture.componentInstance.markAsSaved();
    expect(await answer('Eva', 'Knee')).toEqual(['Eva', 'Knee']);
  });

  it('labels the identity card after the kind chosen beside it', async () => {
    const fixture = await open([field(CARD_TYPE, CustomFieldType.NUMBER, false), field(CARD, CustomFieldType.TEXT, false)]);
    const [type, card] = rows(fixture, 'ion-input');
    const label = card.querySelector('[slot=label]')!;
    expect(label.textContent).toBe(`Field ${CARD}`);
    type['value'] = '2';
    type.dispatchEvent(new CustomEvent('ionInput', { bubbles: true }));
    await fixture.whenStable();
    expect(label.textContent).toBe('number (aidCardType.2)');
  });

  it('leaves the Enter key of a text to the form, which it sends', async () => {
    const [name] = rows(await open([field(NAME, CustomFieldType.TEXT, true)]), 'ion-input');
    expect(name.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true }))).toBe(true);
  });

  it('takes one file at a time, removes it, and sends what is left', async () => {
    const fixture = await open([field(PAPERS, CustomFieldType.DOCUMENT, true)]);
    const [fileInput] = rows(fixture, 'input[type=file]');
    const [uploadButton] = rows(fixture, 'ion-button');
    const choose = async (...names: string[]) => {
      const files = names.map((name) => new File(['x'], name, { type: 'text/plain' }));
      Object.defineProperty(fileInput, 'files', { value: files, configurable: true });
      fileInput.dispatchEvent(new Event('change'));
      await fixture.whenStable();
    };

    await choose('first.txt', 'second.txt');
    expect(rows(fixture, '.files__name').map((row) => row.textContent)).toEqual(['first.txt']);
    expect(uploadButton['disabled']).toBe(true);

    rows(fixture, '.files__list button')[0].click();
    await fixture.whenStable();
    expect(uploadButton['disabled']).toBe(false);
    await submit(fixture);
    expect(submissions).toEqual([]);

    await choose('third.txt');
    await submit(fixture);
    expect(submissions).toEqual([{ [PAPERS]: '[{"title":"third.txt","value":"data:text/plain;base64,eA=="}]' }]);
  });
});
