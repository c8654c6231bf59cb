import type { Navigation as RouterNavigation } from '@angular/router';
import { sessionIdentity } from '../storage/session-identity';

/** In the tab's own storage. */
const FIRST_PAGE = 'firstPage';
/** In the state of a history entry, where the browser doesn't tell which entry that is: the session that opened its page. */
const SESSION = 'session';

/** Not every browser tells what lies in the history of its tab. */
function getEntries() {
  const tab = 'navigation' in window ? window.navigation : null;
  return tab?.currentEntry ? { all: tab.entries(), current: tab.currentEntry } : null;
}

/** 0 when the page before is another one. The steps of the current page are entries too. */
export function countStepsTo(url: string): number {
  const entries = getEntries();
  if (!entries) return 0;
  const before = findPageBefore(entries);
  const isBeforeFirst = before < (findFirstPage() ?? 0);
  return !isBeforeFirst && entries.all[before]?.url === new URL(url, location.origin).href ? entries.current.index - before : 0;
}

/** 0 when the page before belongs to another site or another session, or the app would have to start anew for it. */
export function countStepsToPageBefore(): number {
  const entries = getEntries();
  const first = findFirstPage();
  if (!entries || first === null || first < 0) return 0;
  const before = findPageBefore(entries);
  return before >= first && entries.all[before]?.sameDocument ? entries.current.index - before : 0;
}

function findPageBefore({ all, current }: NonNullable<ReturnType<typeof getEntries>>): number {
  return all.findLastIndex(({ index, url }) => index < current.index && pathOf(url) !== pathOf(current.url));
}

/** Remembers with which page the session began in this tab: what lies before may be another member's. */
export function noteFirstPage(navigation: RouterNavigation | null): void {
  const entries = getEntries();
  if (!entries) {
    if (!isFromHistory(navigation) || !history.state?.[SESSION]) keepInHistory({ [SESSION]: sessionIdentity.current });
    return;
  }
  const isNoted = sessionStorage.getItem(FIRST_PAGE) !== null;
  if (isNoted && (isFromHistory(navigation) || isOfThisSession())) return;
  sessionStorage.setItem(FIRST_PAGE, JSON.stringify([sessionIdentity.current, entries.current.key]));
}

/** Whether the browser opens a page again, with its old state: after a refresh, and with its back and forward buttons. */
export function isFromHistory(navigation: RouterNavigation | null): boolean {
  return navigation?.id === 1 || navigation?.trigger === 'popstate';
}

/** Whether the page at this place of the history was opened in the current session. */
export function isOfThisSession(): boolean {
  const entries = getEntries();
  if (!entries) return (history.state?.[SESSION] ?? sessionIdentity.current) === sessionIdentity.current;
  const first = findFirstPage();
  return first === null || (first >= 0 && first <= entries.current.index);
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
