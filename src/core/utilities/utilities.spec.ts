import { TestBed } from '@angular/core/testing';
import { provideCore } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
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
  ])('parses the list parameter %s', (text, list) => {
    expect(utilities.validateAndProcessUrlParam(text)).toEqual(list);
  });

  it.each([
    ['', 'Talvo - Yoga'],
    ['Teskfit', 'Teskfit - Yoga'],
  ])('starts the browser title with the name of the edition "%s"', (edition, title) => {
    vi.spyOn(utilities, 'getGenericApplicationName').mockReturnValue(edition);
    utilities.setBrowserTitle('Yoga', false);
    TestBed.tick();
    expect(document.title).toBe(title);
  });

  it('removes case and accents', () => {
    expect(utilities.normalizeText('ÁÇÑ Über')).toBe('acn uber');
    expect(['Pádel', 'PADEL 2', 'Yoga'].filter(utilities.searchFor('pàdel'))).toEqual(['Pádel', 'PADEL 2']);
  });

  it.each([
    ['  HTTPS://centre.test ', 'HTTPS://centre.test'],
    ['centre.test', 'https://centre.test'],
    [undefined, 'https://'],
  ])('normalises the URL %s', (text, address) => {
    expect(UtilitiesService.normalizeUrl(text)).toBe(address);
  });
});

describe('server markup', () => {
  it('keeps formatting and removes scripts', () => {
    const html = TestBed.inject(ServerHtmlService).clean(`
      <p style="color: red" onclick="steal()">Hola</p><script>steal()</script><img src="a.png" onerror="steal()">
      <a href="javascript:steal()">x</a><iframe src="https://evil.test/page"></iframe><iframe srcdoc="<script>steal()</script>"></iframe>
      <style>ion-footer { display: none }</style><form action="https://evil.test"><input name="steal"><button>Send</button></form>`);
    expect(html).toContain('<p style="color: red">Hola</p>');
    expect(html).toContain('<img src="a.png">');
    expect(html).not.toMatch(/steal|script|iframe|footer|form|input/);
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
