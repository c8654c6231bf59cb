const LONGEST_WAIT = 1000;

/** Resolves when the browser has nothing else to do. Safari has no idle callbacks: there it waits a moment. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: LONGEST_WAIT });
    else setTimeout(resolve, LONGEST_WAIT);
  });
}
