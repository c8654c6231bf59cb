import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { until } from '@app/testing/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { stepsInHistory } from './steps-in-history';

const step = signal(0);
let canGoBack: boolean;

@Component({ selector: 'test-page', template: '' })
class TestPage {
  constructor() {
    stepsInHistory(step, () => {
      if (canGoBack) step.update((current) => current - 1);
    });
  }
}

const onPopState = vi.fn();
/** There and back again. */
const expectReturn = () => until(() => expect(onPopState).toHaveBeenCalledTimes(2));
const reached = () => history.state?.pageStep ?? 0;
const expectAt = (wanted: number) => until(() => expect([step(), reached()]).toEqual([wanted, wanted]));

function goTo(wanted: number): Promise<unknown> {
  step.set(wanted);
  TestBed.tick();
  return expectAt(wanted);
}

beforeEach(async () => {
  canGoBack = true;
  step.set(0);
  history.pushState({ navigationId: 7 }, '', '/wizard');
  TestBed.createComponent(TestPage);
  await goTo(1);
  await goTo(3);
  window.addEventListener('popstate', onPopState.mockReset());
});

afterEach(() => {
  window.removeEventListener('popstate', onPopState);
  history.pushState(null, '', '/');
});

it('takes the page back by as many steps as the browser has gone, and never forward', async () => {
  history.back();
  await expectAt(2);
  history.go(-2);
  await expectAt(0);
  expect(history.state).toEqual({ navigationId: 7 });
  onPopState.mockReset();
  history.forward();
  await expectReturn();
  await expectAt(0);
});

it('follows the arrow of the page, also when the next step comes before the browser is there', async () => {
  step.set(2);
  TestBed.tick();
  step.set(3);
  TestBed.tick();
  await expectAt(3);
  await goTo(0);
  expect(history.state).toEqual({ navigationId: 7 });
});

it.each([
  ['a page that has no way back', () => (canGoBack = false)],
  ['a member who waits for an answer', () => document.body.append(document.createElement('ion-loading'))],
])('stays with %s', async (_, happens) => {
  happens();
  history.go(-2);
  await expectReturn();
  await expectAt(3);
});
