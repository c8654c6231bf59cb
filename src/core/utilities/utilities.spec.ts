import { TestBed } from '@angular/core/testing';
import { provideCore } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { ServerHtmlService } from './server-html.service';
import { UtilitiesService } from './utilities.service';

describe('UtilitiesService', () => {
  let utilities: UtilitiesService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    utilities = TestBed.inject(UtilitiesService);
  });

  it.each<[string | null, (number | string)[] | null]>([
    [null, []],
    ['', []],
    ['[]', []],
    ['[ ]', null],
    ['[0]', null],
    ['[0, 5]', [0, 5]],
    [`["3",'x y' , 2]`, ['3', 'x y', 2]],
    ['[1,]', null],
    ['[1', null],
    ['5', null],
    ['[alert(1)]', null],
    ['[1+1]', null],
  ])('reads the list parameter %s', (text, list) => {
    expect(utilities.validateAndProcessUrlParam(text)).toEqual(list);
  });

  it('compares texts without case and accents', () => {
    expect(utilities.normalizeText('ÁÇÑ Über')).toBe('acn uber');
  });

  it.each([
    ['  HTTPS://centre.test ', 'HTTPS://centre.test'],
    ['centre.test', 'https://centre.test'],
    [undefined, 'https://'],
  ])('completes the address %s', (text, address) => {
    expect(UtilitiesService.normalizeUrl(text)).toBe(address);
  });
});

describe('server markup', () => {
  it('keeps what a centre writes, and nothing that runs', () => {
    const html = TestBed.inject(ServerHtmlService).clean(`
      <p style="color: red" onclick="steal()">Hola</p><script>steal()</script><img src="a.png" onerror="steal()">
      <a href="javascript:steal()">x</a><iframe src="https://evil.test/page"></iframe><iframe srcdoc="<script>steal()</script>"></iframe>`);
    expect(html).toContain('<p style="color: red">Hola</p>');
    expect(html).toContain('<img src="a.png">');
    expect(html).not.toMatch(/steal|script|iframe/);
  });

  it.each(['https://www.youtube.com/watch?v=abc', 'https://youtu.be/abc', 'https://www.youtube.com/embed/abc'])(
    'plays %s',
    (address) => {
      expect(TestBed.inject(ServerHtmlService).clean(`<iframe src="${address}"></iframe>`)).toContain(
        'src="https://www.youtube.com/embed/abc"',
      );
    },
  );
});
