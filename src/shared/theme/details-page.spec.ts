import { Component, CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { ActionBarDirective, DetailsDirective } from './details-page';

@Component({
  imports: [ActionBarDirective, DetailsDirective],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: '<ion-content><div class="details"><div class="action-bar"></div></div></ion-content>',
})
class DetailsPage {}

afterEach(() => vi.unstubAllGlobals());

it('brings its styles once, and keeps as much room as the action bar takes while the page is seen', async () => {
  let resize = (): void => undefined;
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe = vi.fn();
      disconnect = vi.fn();
      constructor(callback: () => void) {
        resize = callback;
      }
    },
  );
  TestBed.createComponent(DetailsPage);
  const page: HTMLElement = TestBed.createComponent(DetailsPage).nativeElement;
  expect([...document.querySelectorAll('style')].filter(({ textContent }) => textContent.includes('.action-bar'))).toHaveLength(
    1,
  );

  const bar = page.querySelector('.action-bar')!;
  const room = () => page.querySelector<HTMLElement>('ion-content')!.style.getPropertyValue('--action-bar-height');
  for (const height of [105, 0]) {
    Object.defineProperty(bar, 'offsetHeight', { configurable: true, value: height });
    resize();
    expect(room()).toBe('105px');
  }
});
