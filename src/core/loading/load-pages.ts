import { inject, linkedSignal, type Signal, untracked } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Action, action } from '../actions/action';
import { type Load, load } from './load';

export interface Page<Row> {
  rows: Row[];
  /** Asks for the page that follows; null after the last. */
  next: string | null;
}

/** A list that comes page by page; its value holds all rows so far. `list-end` shows where more can follow. */
export interface PagedLoad<Row> extends Load<Page<Row>> {
  /** Adds the next page. */
  readonly more: Action<[], void>;
  readonly hasMoreFailed: Signal<boolean>;
  /** Call it for the row that the member opens: it may change there, so the next reload also brings its part of the list. */
  opened(row: Row): void;
}

export interface PagedLoadOptions<Row> {
  /** A change starts anew. Undefined sends no request. */
  params?: () => unknown;
  /** The first page is asked for with an empty text. Null means that the request failed. */
  ask: (next: string) => Promise<Page<Row> | null>;
  /** Pages may overlap. */
  keyOf: (row: Row) => unknown;
}

export function loadPages<Row>({ params, ask, keyOf }: PagedLoadOptions<Row>): PagedLoad<Row> {
  const byKey = (rows: Row[]) => new Map(rows.map((row) => [keyOf(row), row]));
  /** What each row came with. */
  const sources = new Map<unknown, string>();
  const askFor = async (next: string): Promise<Page<Row> | null> => {
    const page = await ask(next);
    for (const row of page?.rows ?? []) sources.set(keyOf(row), next);
    return page;
  };

  const language = inject(TranslateService).currentLang;
  let shownLanguage = untracked(language);
  let openedRow: Row | null = null;

  const list = load({
    params,
    ask: async () => {
      const [languageBefore, languageNow] = [shownLanguage, untracked(language)];
      const getShown = () => (languageBefore === languageNow ? untracked(list.value) : undefined);
      const source = getShown() && openedRow && sources.get(keyOf(openedRow));
      const [first, around] = await Promise.all([askFor(''), source ? askFor(source) : null]);
      if (!first) return null;
      shownLanguage = languageNow;
      // More rows may have come meanwhile.
      const shown = getShown();
      return shown ? putInFront(first, shown, byKey(around?.rows ?? [])) : first;
    },
  }) as Load<Page<Row>>;

  /** The rest of the list stays where the member has left it. */
  const putInFront = (first: Page<Row>, shown: Page<Row>, changed: Map<unknown, Row>): Page<Row> => {
    const renewed = byKey(first.rows);
    const end = shown.rows.findLastIndex((row) => renewed.has(keyOf(row)));
    // Nothing follows, or so much is new that rows between would be missing.
    if (!first.next || end < 0) return first;
    const rest = shown.rows.slice(end + 1).map((row) => changed.get(keyOf(row)) ?? row);
    // New rows have moved these from the first page to the second.
    for (const row of rest) if (!sources.get(keyOf(row))) sources.set(keyOf(row), first.next);
    return { rows: [...renewed.values(), ...rest], next: rest.length ? shown.next : first.next };
  };

  const hasMoreFailed = linkedSignal({ source: list.value, computation: () => false });
  const more = action(async () => {
    const shown = list.value();
    if (!shown?.next) return;
    hasMoreFailed.set(false);
    const page = await askFor(shown.next);
    // Meanwhile the list may have been loaded again.
    if (list.value() !== shown) return;
    if (!page) {
      hasMoreFailed.set(true);
      return;
    }
    const rows = [...byKey([...shown.rows, ...page.rows]).values()];
    list.set({ rows, next: page.next === shown.next ? null : page.next });
  });
  return { ...list, more, hasMoreFailed, opened: (row) => (openedRow = row) };
}
