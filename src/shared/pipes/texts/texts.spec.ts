/*
 * Checks the text pipes at the edges of their input: missing address parts, lists of unequal
 * length, the step from 99 to 100, and zero or null. Pipes without dependencies are made with new.
 * Those that inject services come from TestBed, with real translations in one test and small stubs
 * in another.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { describe, expect, it } from 'vitest';
import { LanguageService } from '@app/core/language/language.service';
import { provideTexts } from '@app/core/language/provide-texts';
import { AddressPipe } from './address.pipe';
import { ConcatTextPipe } from './concat-text.pipe';
import { LanguageNamePipe } from './language-name.pipe';
import { MoreThanOneHundredPipe } from './more-than-one-hundred.pipe';
import { NumberToStringPipe } from './number-to-string.pipe';
import { TranslateWithReplacePipe } from './translate-with-replace.pipe';

describe('text pipes', () => {
  it('writes an address from the parts there are', () => {
    const address = new AddressPipe();
    expect(address.transform('Calle Mayor 1', 'Soria', '42001', 'España')).toBe('Calle Mayor 1, Soria 42001, España');
    // An empty postcode takes its space with it, so the city is followed directly by the comma.
    expect(address.transform('Calle Mayor 1', 'Soria', '', 'España')).toBe('Calle Mayor 1, Soria, España');
    // With the street alone the separator after it stays, whereas a postcode without street and
    // city gives the empty text.
    expect(address.transform('Calle Mayor 1')).toBe('Calle Mayor 1, ');
    expect(address.transform('', '', '42001')).toBe('');
  });

  it('fills placeholders from two lists of the same length', () => {
    TestBed.configureTestingModule({ providers: [provideTexts()] });
    // ngx-translate reads double braces by default, so the percent form relies on what
    // provideTexts sets up.
    TestBed.inject(TranslateService).setTranslation('en', { key: '%name% books %n%' });
    TestBed.inject(TranslateService).use('en');
    const pipe = TestBed.inject(TranslateWithReplacePipe);
    expect(pipe.transform('key', ['%name%', '%n%'], ['Ana', 2])).toBe('Ana books 2');
    // Two placeholders and one value do not pair up, so the text comes back with both placeholders
    // still in it.
    expect(pipe.transform('key', ['%name%', '%n%'], ['Ana'])).toBe('%name% books %n%');
  });

  it('joins texts and writes counts', () => {
    expect(new ConcatTextPipe().transform(['a', 'b'])).toBe('ab');
    expect(new ConcatTextPipe().transform(['a', 'b'], 'hyphens')).toBe('a - b');
    // 99 is the last count written out in full.
    expect([99, 100].map((count) => new MoreThanOneHundredPipe().transform(count))).toEqual(['99', '+99']);
    expect([0, null, 7].map((count) => new NumberToStringPipe().transform(count))).toEqual(['', '', '7']);
  });

  it('names a language that the centre offers', async () => {
    TestBed.configureTestingModule({
      providers: [
        LanguageNamePipe,
        { provide: TranslateService, useValue: { instant: (key: string) => `the ${key}` } },
        { provide: LanguageService, useValue: { getLanguages: () => of([{ id: 2, name: 'spanish' }]) } },
      ],
    });
    // The stub puts "the" before a key, which proves that the name found for id 2 went through the
    // translation. Id 9 is not offered and gives the empty text.
    expect(await TestBed.inject(LanguageNamePipe).transform(2)).toBe('the spanish');
    expect(await TestBed.inject(LanguageNamePipe).transform(9)).toBe('');
  });
});
