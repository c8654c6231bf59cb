const WITHOUT_IDLE_CALLBACKS = 500;

/** Resolves when the browser has nothing else to do. Safari has no idle callbacks: there it waits a moment. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve());
    else setTimeout(resolve, WITHOUT_IDLE_CALLBACKS);
  });
}
