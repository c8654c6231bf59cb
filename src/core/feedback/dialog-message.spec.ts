import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { provideTexts } from '../language/provide-texts';
import type { TextKey } from '../language/text-key';
import { dialogMessage } from './dialog-message';

it('writes a message of markup in which values and rows are plain text', () => {
  TestBed.configureTestingModule({ providers: [provideTexts()] });
  const translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('en', { join: 'Join <b>%center%</b>?', price: 'Price' });
  translateService.use('en');
  const message = (...parts: [TextKey, Record<string, string>?, [TextKey, string | number][]?]) =>
    dialogMessage(translateService, ...parts);
  expect(message('join', { center: 'Box <Norte>' })).toBe('Join <b>Box &lt;Norte&gt;</b>?');
  expect(message('join', { center: 'Ancla' }, [['price', '<5']])).toBe('Join <b>Ancla</b>?<br>Price: &lt;5');
  expect(
    message('', {}, [
      ['', 'Sun & Sea'],
      ['price', 5],
    ]),
  ).toBe('Sun &amp; Sea<br>Price: 5');
});
