import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { provideCore, settle, until } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { makeOnce, type MakeResult } from './make-once';

describe('makeOnce', () => {
  const find = vi.fn<(wish: string) => Promise<number | false | null>>();
  const request = vi.fn<() => Promise<MakeResult<number>>>();
  const made = { success: ResponseStatus.SUCCESS, made: 7 };
  const notMade = { ...NO_ANSWER, message: 'error.8' };

  @Component({ selector: 'test-page', template: '' })
  class TestPage {
    readonly book = makeOnce(find);
  }

  const open = () => TestBed.createComponent(TestPage).componentInstance.book;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    find.mockReset();
    request.mockReset().mockResolvedValue(NO_ANSWER);
  });

  it('finds what was made although its answer got lost', async () => {
    find.mockResolvedValue(7);
    const book = open();
    expect(await book('court', request)).toEqual(made);
    // That one is done: nothing keeps the next wish.
    request.mockResolvedValue({ success: ResponseStatus.SUCCESS, made: 8 });
    expect((await book('another', request)).made).toBe(8);
    expect(find).toHaveBeenCalledExactlyOnceWith('court');
  });

  it('looks once more before it tries again, for what was wanted first', async () => {
    find.mockResolvedValueOnce(false);
    const book = open();
    expect(await book('court', request)).toEqual(notMade);
    find.mockResolvedValueOnce(7);
    expect(await book('another', request)).toEqual(made);
    expect([request.mock.calls.length, find.mock.lastCall]).toEqual([1, ['court']]);
  });

  it('sends nothing as long as nobody knows, and waits for the member to look again', async () => {
    find.mockResolvedValueOnce(false).mockResolvedValueOnce(null).mockResolvedValueOnce(null).mockResolvedValueOnce(false);
    const book = open();
    await book('court', request);
    const told = vi.fn();
    void book('court', request).then(told);
    await until(() => expect(book.look.isUnclear()).toBe(true));
    expect([told.mock.calls.length, request.mock.calls.length]).toEqual([0, 1]);
    book.look.reload();
    await until(() => expect(told).toHaveBeenCalledWith(notMade));
    await settle();
    expect([book.look.isUnclear(), request.mock.calls.length]).toEqual([false, 1]);
  });
});
