/*
 * Checks the note under a field, the latest date of a date field and the text of the document
 * button. Translations return their key, except for 'required'.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { UserFieldId } from '@app/models/forms/custom-field';
import { DocumentButtonTextPipe } from './document-button-text.pipe';
import { FieldMaxDatePipe } from './field-max-date.pipe';
import { FormNoteTextPipe } from './form-note-text.pipe';

describe('texts around forms', () => {
  beforeEach(() => {
    // The capital in 'Required' tells the error text from the reminder, which is lower-cased.
    const texts = { instant: (key: string) => (key === 'required' ? 'Required' : key) };
    TestBed.configureTestingModule({
      providers: [DocumentButtonTextPipe, FormNoteTextPipe, { provide: TranslateService, useValue: texts }],
    });
  });

  // The first row has two errors and shows the first one's text. An untouched required field gets
  // the reminder although it has an error, and `minlength`, which has no text of its own, falls
  // back to 'error.24'.
  it.each([
    [{ required: true, pattern: {} }, true, true, 'Required'],
    [{ required: true }, false, true, '* required'],
    [null, true, true, '* required'],
    [{ min: {} }, true, false, 'error.incorrect_range_value'],
    [{ max: {} }, true, false, 'error.incorrect_range_value'],
    [{ minlength: {} }, true, true, 'error.24'],
  ])('notes %j (touched %s, required %s) as "%s"', (errors, touched, required, text) => {
    expect(TestBed.inject(FormNoteTextPipe).transform(errors, touched, required)).toBe(text);
  });

  it('takes no birthday to come, and any other day unless told', () => {
    const pipe = new FieldMaxDatePipe();
    expect(pipe.transform(UserFieldId.BIRTHDAY, false)).toBeInstanceOf(Date);
    expect(pipe.transform(50, true)).toBeInstanceOf(Date);
    expect(pipe.transform(50, false)).toBeNull();
  });

  it('says on the button what is done with how many documents', () => {
    const pipe = TestBed.inject(DocumentButtonTextPipe);
    // The inner loop runs over `several`, so the expected texts come in pairs: all documents, then
    // one, first signed and then accepted.
    expect([true, false].flatMap((signed) => [true, false].map((several) => pipe.transform(signed, several)))).toEqual([
      'sign_all_documents',
      'accept_and_sign',
      'accept_all_documents',
      'accept',
    ]);
  });
});
