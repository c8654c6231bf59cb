import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideCore, settle, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { sessionIdentity } from '../storage/session-identity';
import { loadPages } from './load-pages';

interface Row {
  id: number;
  text: string;
}

const SIZE = 3;

describe('a list that was loaded page by page, when it is loaded again', () => {
  /** The newest first. */
  let rows: Row[];
  let asked: string[];
  let isDown: boolean;

  @Component({ selector: 'test-page', template: '' })
  class TestPage {
    readonly list = loadPages<Row>({
      ask: async (next) => {
        asked.push(next);
        if (isDown) return null;
        const from = next ? rows.findIndex(({ id }) => id < Number(next)) : 0;
        const page = rows.slice(from, from + SIZE);
        return { rows: page, next: page.length < SIZE ? null : String(page.at(-1)!.id) };
      },
      keyOf: ({ id }) => id,
    });
  }

  let list: TestPage['list'];
  const texts = () =>
    list
      .value()
      ?.rows.map(({ text }) => text)
      .join('');
  const change = (wanted: number, text: string) => (rows = rows.map((row) => (row.id === wanted ? { ...row, text } : row)));
  const loaded = async () => {
    TestBed.tick();
    await settle();
    await until(() => expect(list.isLoading()).toBe(false));
  };

  beforeEach(async () => {
    rows = [...'jihgfedcba'].map((text, index) => ({ id: 10 - index, text }));
    [asked, isDown] = [[], false];
    TestBed.configureTestingModule({ providers: [provideCore()] });
    ({ list } = TestBed.createComponent(TestPage).componentInstance);
    await loaded();
    await list.more();
    await list.more();
    expect(texts()).toBe('jihgfedcb');
    asked = [];
  });

  it.each<{ name: string; happens: () => void; shown: string; requests: number }>([
    { name: 'keeps what was shown', happens: () => undefined, shown: 'jihgfedcb', requests: 1 },
    { name: 'puts new rows in front', happens: () => rows.unshift({ id: 11, text: 'k' }), shown: 'kjihgfedcb', requests: 1 },
    { name: 'leaves out what is gone', happens: () => rows.splice(1, 1), shown: 'jhgfedcb', requests: 1 },
    {
      name: 'begins anew when rows between would be missing',
      happens: () => rows.unshift(...[15, 14, 13, 12, 11].map((id) => ({ id, text: String(id) }))),
      shown: '151413',
      requests: 1,
    },
    {
      name: 'brings the part of an opened row',
      happens: () => {
        list.opened(rows[7]!);
        change(3, 'C');
      },
      shown: 'jihgfedCb',
      requests: 2,
    },
    { name: 'stays without an answer', happens: () => (isDown = true), shown: 'jihgfedcb', requests: 1 },
  ])('$name', async ({ happens, requests, shown }) => {
    happens();
    list.reload();
    await loaded();
    expect([texts(), asked.length]).toEqual([shown, requests]);
    isDown = false;
    if (shown.endsWith('b')) await list.more();
    if (shown.endsWith('b')) expect(texts()).toBe(`${shown}a`);
  });

  it('brings an opened row also when a new one has moved it to the second page', async () => {
    rows.unshift({ id: 11, text: 'k' });
    list.reload();
    await loaded();
    list.opened(rows[3]!);
    change(8, 'H');
    list.reload();
    await loaded();
    expect(texts()).toBe('kjiHgfedcb');
  });

  it('keeps a page that comes while the list is loaded again', async () => {
    rows.push({ id: 0, text: '-' });
    const more = list.more();
    list.reload();
    TestBed.tick();
    await more;
    await loaded();
    expect(texts()).toBe('jihgfedcba-');
  });

  it('keeps no row in another language, nor for another member', async () => {
    TestBed.inject(TranslateService).setTranslation('en', {});
    TestBed.inject(TranslateService).use('en');
    await loaded();
    expect(texts()).toBe('jih');
    await list.more();
    sessionIdentity.renew();
    list.reload();
    await loaded();
    expect(texts()).toBe('jih');
  });
});
