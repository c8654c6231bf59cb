import { defer, from, type ObservableInput } from 'rxjs';
import { quietly } from './changes';
import { load, type Load } from './load';

/**
 * For a change of what no load on the page shows: asks only after a change without an answer. As long as its outcome is unclear,
 * show it in a `load-state`.
 */
export function lookAfterChange<T>(ask: () => ObservableInput<T | null>): Load<T> {
  return load<T, never>({ params: () => undefined, ask: () => quietly(defer(() => from(ask()))) });
}
