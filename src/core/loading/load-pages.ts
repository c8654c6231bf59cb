import { linkedSignal, type Signal, untracked } from '@angular/core';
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
}

export interface PagedLoadOptions<Row> {
  /** A change starts anew. Undefined sends no request. */
  params?: () => unknown;
  /** The first page is asked for with an empty text. Null means that the request failed. */
  ask: (next: string) => Promise<Page<Row> | null>;
  /** Pages may overlap. */
  keyOf: (row: Row) => unknown;
}

/** A member who comes back finds their place again, as long as that takes few requests. */
const KEPT_ON_RETURN = 60;

export function loadPages<Row>({ params, ask, keyOf }: PagedLoadOptions<Row>): PagedLoad<Row> {
  const addPage = async ({ rows, next }: Page<Row>): Promise<Page<Row> | null> => {
    const page = await ask(next!);
    if (!page) return null;
    const all = new Map([...rows, ...page.rows].map((row) => [keyOf(row), row]));
    return { rows: [...all.values()], next: page.next === next ? null : page.next };
  };

  const list = load({
    params,
    ask: async () => {
      const wanted = Math.min(untracked(list.value)?.rows.length ?? 0, KEPT_ON_RETURN);
      let loaded = await addPage({ rows: [], next: '' });
      while (loaded?.next && loaded.rows.length < wanted) loaded = await addPage(loaded);
      return loaded;
    },
  }) as Load<Page<Row>>;

  const hasMoreFailed = linkedSignal({ source: list.value, computation: () => false });
  const more = action(async () => {
    const shown = list.value();
    if (!shown?.next) return;
    hasMoreFailed.set(false);
    const longer = await addPage(shown);
    // Meanwhile the list may have been loaded again.
    if (list.value() !== shown) return;
    if (longer) list.set(longer);
    else hasMoreFailed.set(true);
  });
  return { ...list, more, hasMoreFailed };
}
