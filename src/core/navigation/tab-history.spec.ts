import { afterEach, expect, it, vi } from 'vitest';
import { sessionIdentity } from '../storage/session-identity';
import { countStepsToPageBefore, isOfThisSession, noteFirstPage } from './tab-history';

/** The member is at the last of these pages. */
function visit(...paths: string[]): void {
  const entries = paths.map((path, index) => ({
    index,
    key: `${index}`,
    url: `https://app.test${path}`,
    sameDocument: path !== '/typed',
  }));
  vi.stubGlobal('navigation', { currentEntry: entries.at(-1), entries: () => entries });
}

afterEach(() => vi.unstubAllGlobals());

it('knows also in a browser that tells nothing of its history which pages were opened in the session', () => {
  const open = () => noteFirstPage({ id: 2, trigger: 'imperative' } as never);
  const goBackTo = (state: unknown) => {
    history.replaceState(state, '');
    noteFirstPage({ id: 9, trigger: 'popstate' } as never);
  };
  sessionIdentity.renew();
  open();
  const ofMarta: unknown = history.state;
  sessionIdentity.renew();
  history.replaceState(null, '');
  open();
  const ofLeo: unknown = history.state;
  goBackTo(ofMarta);
  expect(isOfThisSession()).toBe(false);
  goBackTo(ofLeo);
  expect(isOfThisSession()).toBe(true);
});

it('finds the page before in the history of the tab, and none of the session before', () => {
  visit('/bookings');
  noteFirstPage({ id: 1 } as never);
  expect(countStepsToPageBefore()).toBe(0);
  visit('/bookings', '/session');
  expect(countStepsToPageBefore()).toBe(1);
  visit('/bookings', '/categories', '/categories');
  expect(countStepsToPageBefore(), 'with a step of its own').toBe(2);
  visit('/bookings', '/typed', '/session');
  expect(countStepsToPageBefore(), 'for which the app would start anew').toBe(0);

  sessionIdentity.renew();
  expect([countStepsToPageBefore(), isOfThisSession()]).toEqual([0, false]);
  noteFirstPage({ id: 9, trigger: 'popstate' } as never);
  expect(isOfThisSession(), 'only shown again').toBe(false);
  noteFirstPage({ id: 10, trigger: 'imperative' } as never);
  expect([countStepsToPageBefore(), isOfThisSession()]).toEqual([0, true]);
  visit('/bookings', '/categories', '/dashboard', '/session');
  expect(countStepsToPageBefore()).toBe(1);
  visit('/bookings');
  expect(isOfThisSession()).toBe(false);
});
