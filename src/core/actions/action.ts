import { signal, type Signal } from '@angular/core';

/** An asynchronous function that does not run twice at a time: a call while it runs does nothing. */
export interface Action<Args extends unknown[], Result> {
  (...args: Args): Promise<Result | undefined>;
  readonly isRunning: Signal<boolean>;
}

/** For buttons that book, pay, cancel or send. Actions that must not run at the same time share one `busy`. */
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
