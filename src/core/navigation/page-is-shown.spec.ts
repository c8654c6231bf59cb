import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { pageIsShown } from './page-is-shown';

const onLeave = vi.fn();
const onReturn = vi.fn();

@Component({ selector: 'part-of-page', template: '' })
class PartOfPage {
  readonly isShown = pageIsShown({ onLeave, onReturn });
}

const ENTERED = ['ionViewWillEnter', 'ionViewDidEnter', 'ionNavDidChange'];
const LEFT = ['ionViewWillLeave', 'ionViewDidLeave', 'ionNavDidChange'];

it.each([
  ['entered', ENTERED, true, 0, 0],
  ['being left', ['ionViewWillLeave'], false, 1, 0],
  ['left', LEFT, false, 1, 0],
  ['entered again', [...LEFT, ...ENTERED], true, 1, 1],
  ['left by half a swipe back', [...ENTERED, 'ionViewWillLeave', 'ionNavDidChange'], true, 1, 0],
  ['returned to by half a swipe back', [...LEFT, 'ionViewWillEnter', 'ionNavDidChange'], false, 1, 1],
  ['created while its page was being left', ['ionViewDidLeave', 'ionNavDidChange'], false, 0, 0],
])('knows whether a page is shown that was %s', (_, events, isShown, left, returned) => {
  vi.clearAllMocks();
  const { componentInstance, nativeElement } = TestBed.createComponent(PartOfPage);
  for (const event of events) (nativeElement as HTMLElement).parentElement!.dispatchEvent(new Event(event));
  expect(componentInstance.isShown()).toBe(isShown);
  expect([onLeave, onReturn].map(({ mock }) => mock.calls.length)).toEqual([left, returned]);
});
