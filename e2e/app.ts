import { test as base, expect, type Locator, type Page, type Request } from '@playwright/test';
import type { Command } from '../back-office/control.ts';
import type { ReaderAnswer } from '../back-office/readers.ts';

const BACK_OFFICE = 'http://localhost:4210/';
/** Tests run in parallel. The stand-in keeps separate demo data for each worker. */
const WORLD = { 'X-World': process.env['TEST_PARALLEL_INDEX'] ?? '' };

/** Changes the behaviour of the stand-in back office: see the head of `back-office/server.ts`. */
export async function tell(command: Command | { user: string; reader: ReaderAnswer }): Promise<void> {
  const response = await fetch(`${BACK_OFFICE}__control`, { method: 'POST', headers: WORLD, body: JSON.stringify(command) });
  if (!response.ok) throw new Error(await response.text());
}

/** Fills in and submits the login form. */
export async function typeLogin(page: Page, username: string, password = `${username}-2027`): Promise<void> {
  await page.getByLabel(/^(Nombre de usuario|Username)$/).fill(username);
  await page.getByLabel(/^(Contraseña|Password)$/).fill(password);
  await page.getByRole('button', { name: /^(Entrar|Log in)$/ }).click();
}

export async function signIn(page: Page, username = 'marta'): Promise<void> {
  await page.goto('/');
  await typeLogin(page, username);
  await expect(page).toHaveURL('/dashboard');
}

/** Expects that no modal is open. */
export async function expectNoNotice(page: Page): Promise<void> {
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

/** Clicks the buttons with these names one after another. Of several with one name, the last is the visible one. */
export async function tap(page: Page, ...names: string[]): Promise<void> {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click();
}

/** Picks the time of a result. Once open, the dialog takes the focus: what is typed before may land in the wrong field. */
export async function pickTime(page: Page, minutes: number, seconds: number): Promise<void> {
  await page.getByLabel('Tiempo').last().click();
  const fields = page.locator('duration-picker input');
  await expect(fields.first()).toBeFocused();
  await fields.first().fill(String(minutes));
  await fields.last().fill(String(seconds));
  await tap(page, 'Guardar');
}

/** Scrolls down a list that draws only what is near the screen until it shows this row. */
export async function scrollTo(page: Page, row: Locator): Promise<void> {
  await expect(async () => {
    await page.mouse.move(100, 400);
    await page.mouse.wheel(0, 300);
    await expect(row).toBeVisible({ timeout: 500 });
  }).toPass();
}

/** Counts the requests to an address from now on. */
export function count(page: Page, address: string): () => number {
  let requests = 0;
  page.on('request', (request) => (requests += Number(request.method() !== 'OPTIONS' && request.url().includes(address))));
  return () => requests;
}

/** Gives the texts of all toasts from now on, also of those that have gone. */
export async function collectToasts(page: Page): Promise<() => Promise<string[]>> {
  const texts = await page.evaluateHandle(() => {
    const found: string[] = [];
    const watch = ({ addedNodes }: MutationRecord) => {
      for (const node of addedNodes) if (node instanceof HTMLElement && node.matches('ion-toast')) found.push(textOf(node));
    };
    const textOf = (toast: HTMLElement & { message?: string }) => String(toast.message);
    new MutationObserver((records) => records.forEach(watch)).observe(document.body, { childList: true, subtree: true });
    return found;
  });
  return () => texts.jsonValue();
}

/**
 * Taps "Pagar" on the payment page, which never hears that it was paid, and closes it. A slow bank takes the money only when the
 * returned function is called.
 */
export async function payUnheard(page: Page, isBankSlow = false): Promise<() => Promise<void>> {
  const taken = Promise.withResolvers<() => Promise<void>>();
  const isPayment = (url: URL) => url.pathname.startsWith('/payments/');
  await page.route(isPayment, async (route) => {
    const request = route.request();
    if (request.method() !== 'POST') return route.fallback();
    const take = async () => {
      const headers = { ...WORLD, 'Content-Type': 'application/x-www-form-urlencoded' };
      await fetch(request.url(), { method: 'POST', headers, body: request.postData() });
    };
    if (!isBankSlow) await take();
    taken.resolve(take);
    return route.abort();
  });
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  const take = await taken.promise;
  await expect(payment.getByRole('alert')).toBeVisible();
  await page.unroute(isPayment);
  await tap(page, 'Cerrar');
  return take;
}

/** Waits for the question that stands there while nobody knows how a change ended, and then lets this address answer again. */
export async function endSilence(page: Page, address: string): Promise<void> {
  await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
  await tell({ for: address, delay: 0 });
}

interface HeldRequest {
  isAsked: Promise<unknown>;
  /** Sends the request on and waits for its end. */
  answer(): Promise<unknown>;
}

/** Holds the next request to this address back. */
export async function hold(page: Page, address: string): Promise<HeldRequest> {
  const [asked, released] = [Promise.withResolvers<Request>(), Promise.withResolvers<void>()];
  let isHeld = false;
  // Never taken away: without any route the browser also sends on what is still held back.
  await page.route(address, async (route) => {
    if (isHeld) return route.fallback();
    isHeld = true;
    asked.resolve(route.request());
    await released.promise;
    return route.continue();
  });
  return {
    isAsked: asked.promise,
    answer: async () => {
      const request = await asked.promise;
      released.resolve();
      return request.response();
    },
  };
}

interface Journey {
  /** Errors and warnings that the console may contain. Any other fails the test. */
  expectedNoise: RegExp | null;
}

/** Resets the demo data before each test, and fails a test with errors or warnings in the console. */
export const test = base.extend<Journey & { cleanStart: void }>({
  expectedNoise: [null, { option: true }],
  extraHTTPHeaders: WORLD,
  cleanStart: [
    async ({ page, expectedNoise }, use) => {
      await tell({ reset: true });
      const noise: string[] = [];
      page.on('console', (message) => {
        if (['error', 'warning'].includes(message.type())) noise.push(message.text());
      });
      page.on('pageerror', (error) => noise.push(String(error)));
      await use();
      const faults = noise.filter((text) => !expectedNoise?.test(text));
      // What the test answers itself may still be on its way. What the page asks for from now on, nobody answers.
      if (!page.isClosed()) await page.unrouteAll({ behavior: 'ignoreErrors' });
      expect(faults).toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
