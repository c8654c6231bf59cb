import { computed, signal, type Signal, type WritableSignal } from '@angular/core';
import type { Load } from '../loading/load';

/** An asynchronous function that does not run twice at a time: a call while it runs does nothing. */
export interface Action<Args extends unknown[], Result> {
  (...args: Args): Promise<Result | undefined>;
  readonly isRunning: Signal<boolean>;
  /** A call would start it: for `disabled`. */
  readonly isReady: Signal<boolean>;
}

/**
 * For buttons that book, pay, cancel or send. What an action changes is given as `of`: it starts only while that load shows how
 * things stand, and no other action on it runs. Without a load, actions that must not run at the same time share one `busy` signal.
 */
export function action<Args extends unknown[], Result>(
  run: (...args: Args) => Promise<Result>,
  of: WritableSignal<boolean> | (() => Load<unknown>) = signal(false),
): Action<Args, Result> {
  const load = 'set' in of ? null : of;
  const busy = () => ('set' in of ? of : of().busy);
  const isRunning = computed(() => busy()());
  const isReady = computed(() => !isRunning() && (load?.().isCurrent() ?? true));
  const start = async (...args: Args): Promise<Result | undefined> => {
    if (!isReady()) return undefined;
    const mine = busy();
    mine.set(true);
    try {
      return await run(...args);
    } finally {
      mine.set(false);
    }
  };
  return Object.assign(start, { isRunning, isReady });
}
