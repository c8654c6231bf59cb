/*
 * Checks that markup becomes plain lines: the entity is decoded, the script's content disappears,
 * and the paragraph and each list entry get their own line.
 */
import { TestBed } from '@angular/core/testing';
import { provideCore } from '@app/testing/core';
import { expect, it } from 'vitest';
import { PdfService } from './pdf.service';

it('writes the notes of a centre as plain text', () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const html = '<p>Bring a <b>towel</b> &amp; a lock.</p><script>alert(1)</script><ul><li>Gym</li><li>Pool</li></ul>';
  expect(TestBed.inject(PdfService).convertHtmlToPlainText(html)).toBe('Bring a towel & a lock.\nGym\nPool');
});
