import { signal } from '@angular/core';
import { defer, type ObservableInput } from 'rxjs';
import { quietly } from './changes';
import { load, type Load } from './load';

/**
 * For a change of something that no load shows: asks nothing by itself, only what has become of a change without an answer. Put it
 * into a `load-state` while it `isUnclear`.
 */
export function loadAfterChange<T>(ask: () => ObservableInput<T | null>): Load<T> {
  const looked = load<T, unknown>({ params: () => undefined, ask: () => quietly(defer(ask)), once: true });
  // It shows nothing that could be outdated.
  return { ...looked, isCurrent: signal(true) };
}
