import type { Navigation as RouterNavigation } from '@angular/router';
import { sessionIdentity } from '../storage/session-identity';

/** In the tab's own storage. */
const FIRST_PAGE = 'firstPage';

/** Not every browser tells what lies in the history of its tab. */
function getEntries() {
  const tab = 'navigation' in window ? window.navigation : null;
  return tab?.currentEntry ? { all: tab.entries(), current: tab.currentEntry } : null;
}

export function isEntryBefore(url: string): boolean {
  const entries = getEntries();
  return entries?.all[entries.current.index - 1]?.url === new URL(url, location.origin).href;
}

/** 0 when the page before belongs to another site or another session, or the app would have to start anew for it. */
export function countStepsToPageBefore(): number {
  const entries = getEntries();
  const first = findFirstPage();
  if (!entries || first === null || first < 0) return 0;
  const { index, url } = entries.current;
  const before = entries.all.findLastIndex((entry) => entry.index < index && pathOf(entry.url) !== pathOf(url));
  return before >= first && entries.all[before]?.sameDocument ? index - before : 0;
}

/** Remembers with which page the session began in this tab: what lies before may be another member's. */
export function noteFirstPage(navigation: RouterNavigation | null): void {
  const entries = getEntries();
  const isNoted = sessionStorage.getItem(FIRST_PAGE) !== null;
  if (!entries || (isNoted && (isFromHistory(navigation) || isOfThisSession()))) return;
  sessionStorage.setItem(FIRST_PAGE, JSON.stringify([sessionIdentity.current, entries.current.key]));
}

/** Whether the browser opens a page again, with its old state: after a refresh, and with its back and forward buttons. */
export function isFromHistory(navigation: RouterNavigation | null): boolean {
  return navigation?.id === 1 || navigation?.trigger === 'popstate';
}

/** Whether the page at this place of the history was opened in the current session. */
export function isOfThisSession(): boolean {
  const first = findFirstPage();
  return first === null || (first >= 0 && first <= getEntries()!.current.index);
}

/** Null when nobody knows, -1 when this session has opened no page yet. */
function findFirstPage(): number | null {
  const note = sessionStorage.getItem(FIRST_PAGE);
  const entries = getEntries();
  if (!note || !entries) return null;
  const [session, firstKey] = JSON.parse(note) as [string | null, string];
  return session === sessionIdentity.current ? entries.all.findIndex(({ key }) => key === firstKey) : -1;
}

/** Changes what a refresh of the current page brings back. */
export function keepInHistory(state: object): void {
  history.replaceState({ ...history.state, ...state }, '');
}

function pathOf(url: string | null): string | null {
  return url && new URL(url).pathname;
}
