import { routes } from './app.routes';

const FIRST_WAIT = 3000;
const STEP = 300;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/**
 * Fetches the code of the other pages once the first one has had its time, one after another: a tap then finds its page at
 * once, also when the connection is lost.
 */
export async function fetchOtherPages(): Promise<void> {
  await wait(FIRST_WAIT);
  for (const { loadChildren } of routes) {
    await Promise.allSettled([loadChildren?.(), wait(STEP)]);
  }
}
