import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { provideTexts } from './provide-texts';

it.each([
  ['%name% books %n%, %name%', { name: 'Ana', n: 0 }, 'Ana books 0, Ana'],
  ['%name% at %center%', { name: '$& %center%', center: '100% %name%' }, '$& %center% at 100% %name%'],
  ['%name% at %center%', { center: 'Ancla' }, '%name% at Ancla'],
  ['save %discount%%, or 5 % and 7 %', { discount: 20 }, 'save 20%, or 5 % and 7 %'],
])('"%s" with %j reads "%s"', (text, values, filled) => {
  TestBed.configureTestingModule({ providers: [provideTexts()] });
  const translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('en', { text });
  translateService.use('en');
  expect(translateService.instant('text', values)).toBe(filled);
});
