/** Keeps the screen from locking itself while the app is in front. Call the returned function to end it. */
export function keepScreenOn(): () => void {
  const end = new AbortController();
  const ask = async () => {
    // Refused while the battery is low, and where the browser can't.
    const lock = await navigator.wakeLock?.request('screen').catch(() => null);
    if (end.signal.aborted) void lock?.release();
    else end.signal.addEventListener('abort', () => void lock?.release());
  };
  // The browser lets go whenever the page is hidden.
  document.addEventListener('visibilitychange', ask, { signal: end.signal });
  void ask();
  return () => end.abort();
}
