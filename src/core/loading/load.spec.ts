import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideCore, settle } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { sessionIdentity } from '../storage/session-identity';
import { load } from './load';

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
    return { classes, element: fixture.nativeElement as HTMLElement, reply, state };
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

  it('reloads the page on the screen when the member returns to the app after a while', () => {
    vi.useFakeTimers({ toFake: ['Date'] });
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
});
