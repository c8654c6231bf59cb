import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { provideCore, settle } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { sessionIdentity } from '../storage/session-identity';
import { isSentQuietly, recordChange } from './changes';
import { type Load, load } from './load';

describe('load', () => {
  let answers: Subject<string | null>[];
  const date = signal({ month: 1 });

  @Component({ selector: 'test-page', template: '' })
  class TestPage {
    readonly classes = load({
      params: () => date().month,
      ask: () => {
        answers.push(new Subject());
        return answers.at(-1)!;
      },
    });
  }

  const setUp = () => {
    TestBed.configureTestingModule({ providers: [provideCore()] });
    const fixture = TestBed.createComponent(TestPage);
    fixture.detectChanges();
    const { classes } = fixture.componentInstance;
    const state = () => {
      TestBed.tick();
      return [classes.value(), classes.hasFailed()];
    };
    const reply = async (index: number, answer: string | null) => {
      answers[index]!.next(answer);
      await settle();
      return state();
    };
    return { classes, fixture, element: fixture.nativeElement as HTMLElement, reply, state };
  };

  beforeEach(() => {
    answers = [];
    date.set({ month: 1 });
  });

  it('keeps the value during reloads and failures, and clears it when the params change', async () => {
    const { classes, reply, state } = setUp();
    expect(state()).toEqual([undefined, false]);
    expect(await reply(0, null)).toEqual([undefined, true]);
    classes.reload();
    expect(state()).toEqual([undefined, false]);
    expect(await reply(1, 'Yoga')).toEqual(['Yoga', false]);
    classes.reload();
    expect(state()).toEqual(['Yoga', false]);
    expect(await reply(2, null)).toEqual(['Yoga', true]);
    date.set({ month: 1 });
    expect(state()).toEqual(['Yoga', true]);
    expect(answers).toHaveLength(3);
    date.set({ month: 2 });
    expect(state()).toEqual([undefined, false]);
  });

  it('keeps nothing for the next member, also when their own request fails', async () => {
    const { classes, reply, state } = setUp();
    state();
    await reply(0, 'of Marta');
    sessionIdentity.renew();
    classes.reload();
    expect(state()).toEqual([undefined, false]);
    expect(await reply(1, null)).toEqual([undefined, true]);
  });

  it('ignores the reply of an outdated request', async () => {
    const { classes, reply, state } = setUp();
    state();
    classes.reload();
    state();
    expect(await reply(0, 'old')).toEqual([undefined, false]);
    expect(await reply(1, 'new')).toEqual(['new', false]);
  });

  it('reloads when its page is entered again, also in a child component, and when the language changes', () => {
    const { element, state } = setUp();
    const happens = (event: string) => {
      element.parentElement!.dispatchEvent(new Event(event));
      state();
    };
    happens('ionViewWillEnter');
    expect(answers).toHaveLength(1);
    happens('ionViewWillLeave');
    happens('ionViewWillEnter');
    expect(answers).toHaveLength(2);
    TestBed.inject(TranslateService).setTranslation('en', {});
    TestBed.inject(TranslateService).use('en');
    state();
    expect(answers).toHaveLength(3);
  });

  describe('after a change', () => {
    const [lost, done, refused] = [
      NO_ANSWER,
      { success: ResponseStatus.SUCCESS, message: 'Booked' },
      { success: ResponseStatus.API_ERROR, message: 'Full' },
    ];
    const found = (now: string, before: string) => (now === before ? null : done);
    const changed = (classes: Load<string>, answer: Sent) => {
      const result = { told: undefined as UseCaseResult | undefined };
      void classes.change(() => Promise.resolve(answer), found).then((told) => (result.told = told));
      return result;
    };

    it.each([
      ['a success', done, 'Yoga', done],
      ['a refusal', refused, 'Yoga', refused],
      ['no answer, but it was done', lost, 'Yoga, booked', done],
    ])('says what came of it, and is current only with a later answer: %s', async (_, answer, now, told) => {
      const { classes, reply, state } = setUp();
      state();
      expect(classes.isCurrent()).toBe(false);
      await reply(0, 'Yoga');
      expect(classes.isCurrent()).toBe(true);
      const result = changed(classes, answer);
      expect(classes.isCurrent()).toBe(false);
      await settle();
      state();
      expect([classes.isCurrent(), answers.length, result.told]).toEqual([false, 2, answer === lost ? undefined : answer]);
      await reply(1, now);
      expect([classes.isCurrent(), answers.length, result.told, classes.value()]).toEqual([true, 2, told, now]);
    });

    it('shows what a page below another one asks for now, not what was changed before', async () => {
      const { classes, reply, state } = setUp();
      state();
      await reply(0, 'Yoga');
      const result = changed(classes, lost);
      await settle();
      date.set({ month: 2 });
      state();
      await reply(1, 'Yoga, booked');
      expect([result.told, classes.value()]).toEqual([done, undefined]);
      await reply(answers.length - 1, 'Spinning');
      expect([classes.value(), classes.isCurrent()]).toEqual(['Spinning', true]);
    });

    it('sends nothing for another member than the one who saw it', async () => {
      const { classes, reply, state } = setUp();
      state();
      await reply(0, 'Yoga');
      sessionIdentity.renew();
      const send = vi.fn(() => Promise.resolve(done));
      expect(await classes.change(send, found)).toEqual({ success: ResponseStatus.PROCESS_CANCELLED });
      expect(send).not.toHaveBeenCalled();
    });

    it('loads again after a change made elsewhere', async () => {
      const { classes, reply, state } = setUp();
      state();
      await reply(0, 'Yoga');
      await recordChange(() => Promise.resolve());
      state();
      expect([classes.isCurrent(), answers.length]).toEqual([false, 2]);
      await reply(1, 'Yoga');
      expect(classes.isCurrent()).toBe(true);
    });
  });

  it('reloads the page on the screen when the member returns to the app after a while', () => {
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 9), toFake: ['Date'] });
    const { element, state } = setUp();
    const returnAfter = (minutes: number) => {
      vi.setSystemTime(Date.now() + minutes * 60_000);
      document.dispatchEvent(new Event('visibilitychange'));
      state();
      return answers.length;
    };
    state();
    expect([returnAfter(20), returnAfter(20), returnAfter(20)]).toEqual([1, 2, 2]);
    element.dispatchEvent(new Event('ionViewWillLeave'));
    expect(returnAfter(600)).toBe(2);
  });

  it('asks again at the next return for what failed, without losing what it shows', async () => {
    const { classes, reply, state } = setUp();
    state();
    await reply(0, 'Yoga');
    classes.reload();
    state();
    await reply(1, null);
    document.dispatchEvent(new Event('visibilitychange'));
    expect([state(), answers.length]).toEqual([['Yoga', false], 3]);
  });

  it.each([
    ['of this day', false, new Date(2027, 2, 10, 23, 40), []],
    ['of yesterday', false, new Date(2027, 2, 10, 23, 55), ['quietly']],
    ['that others change', true, new Date(2027, 2, 10, 23, 40), ['quietly']],
  ])('young data %s, live %s: what a return to the app asks for', (_, live, now, requests) => {
    vi.useFakeTimers({ now, toFake: ['Date'] });
    TestBed.configureTestingModule({ providers: [provideCore()] });
    const asked: string[] = [];
    const ask = () => {
      asked.push(isSentQuietly() ? 'quietly' : 'aloud');
      return of('Yoga');
    };
    TestBed.runInInjectionContext(() => load({ ask, live }));
    TestBed.tick();
    vi.setSystemTime(now.getTime() + 10 * 60_000);
    document.dispatchEvent(new Event('visibilitychange'));
    TestBed.tick();
    expect(asked).toEqual(['aloud', ...requests]);
  });
});
