/** How far the device's time runs ahead of `performance.now()`. It grows while the device sleeps and that clock stands still. */
const lead = () => Date.now() - performance.now();

let slept = 0;
let leadWhenHidden: number | null = null;

document.addEventListener('visibilitychange', () => {
  if (document.visibilityState === 'hidden') {
    leadWhenHidden = lead();
  } else if (leadWhenHidden !== null) {
    slept += Math.max(0, lead() - leadWhenHidden);
    leadWhenHidden = null;
  }
});

/**
 * The clock of everything that counts, in ms: `performance.now()` and the time in which the device slept. Setting the device's
 * time while the app is on the screen doesn't change it.
 */
export function steadyNow(): number {
  return performance.now() + slept;
}
