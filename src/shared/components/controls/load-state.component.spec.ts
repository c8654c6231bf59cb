import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideCore } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { LoadStateComponent } from './load-state.component';

const fakeLoad = () => ({
  value: signal<string | undefined>(undefined),
  isLoading: signal(false),
  hasFailed: signal(false),
  isCurrent: signal(true),
  busy: signal(false),
  reload: vi.fn(),
  set: vi.fn(),
  look: vi.fn(),
  change: vi.fn(),
});
const [bookings, posts] = [fakeLoad(), fakeLoad()];

@Component({
  selector: 'test-page',
  imports: [LoadStateComponent],
  template: '<load-state failure="load_failed.bookings" [of]="loads">{{ loads[0].value() }}, {{ loads[1].value() }}</load-state>',
})
class TestPage {
  protected readonly loads = [bookings, posts];
}

it('shows several loads together, without what failed, and keeps them while one is tried again', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const fixture = TestBed.createComponent(TestPage);
  const element: HTMLElement = fixture.nativeElement;
  const shown = async () => {
    await fixture.whenStable();
    const parts = ['.skeleton', '.failure'].filter((selector) => element.querySelector(selector));
    return [...parts, ...(element.textContent!.match(/Yoga.*/) ?? [])];
  };
  expect(await shown()).toEqual(['.skeleton']);
  bookings.value.set('Yoga');
  expect(await shown()).toEqual(['.skeleton']);
  posts.hasFailed.set(true);
  expect(await shown()).toEqual(['.failure', 'Yoga, ']);
  const failure = () => element.querySelector('.failure p')!.textContent;
  expect(failure()).toBe('load_failed.bookings');

  element.querySelector('ion-button')!.click();
  expect([bookings.reload.mock.calls.length, posts.reload.mock.calls.length]).toEqual([0, 1]);
  posts.hasFailed.set(false);
  expect(await shown()).toEqual(['Yoga, ']);
  posts.value.set('News');
  expect(await shown()).toEqual(['Yoga, News']);
  bookings.value.set(undefined);
  posts.value.set(undefined);
  expect(await shown()).toEqual(['.skeleton']);
});
