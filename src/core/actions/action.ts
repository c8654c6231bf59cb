import { signal, type Signal } from '@angular/core';

/** What a tap starts. It runs once, however often it is tapped: a tap while it runs does nothing. */
export interface Action<Args extends unknown[], Result> {
  (...args: Args): Promise<Result | undefined>;
  readonly isRunning: Signal<boolean>;
}

/** For everything that books, pays, leaves or sends. Several actions that exclude each other share one `busy`. */
export function action<Args extends unknown[], Result>(
  run: (...args: Args) => Promise<Result>,
  busy = signal(false),
): Action<Args, Result> {
  const start = async (...args: Args): Promise<Result | undefined> => {
    if (busy()) return undefined;
    busy.set(true);
    try {
      return await run(...args);
    } finally {
      busy.set(false);
    }
  };
  return Object.assign(start, { isRunning: busy.asReadonly() });
}
