import { test as base, expect, type Page } from '@playwright/test';
import type { Command } from '../back-office/control.ts';
import type { ReaderAnswer } from '../back-office/readers.ts';

const BACK_OFFICE = 'http://localhost:4210/';

/** Tells the stand-in what to do instead of answering as usual; see the head of `back-office/server.ts`. */
export async function tell(command: Command | { user: string; reader: ReaderAnswer }): Promise<void> {
  const response = await fetch(`${BACK_OFFICE}__control`, { method: 'POST', body: JSON.stringify(command) });
  if (!response.ok) throw new Error(await response.text());
}

/** Types the demo member's name and password on the login page. */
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

/** Every notice is a modal over the page. */
export async function expectNoNotice(page: Page): Promise<void> {
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

/** Taps the buttons one after another, each where it is on top. */
export async function tap(page: Page, ...names: string[]): Promise<void> {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click();
}

interface Journey {
  /** What the browser's console may say in this journey; anything else fails it. */
  expectedNoise: RegExp | null;
}

/** Each journey begins with the demo data as it was, and ends with a clean console. */
export const test = base.extend<Journey & { cleanStart: void }>({
  expectedNoise: [null, { option: true }],
  cleanStart: [
    async ({ page, expectedNoise }, use) => {
      await tell({ reset: true });
      const noise: string[] = [];
      page.on('console', (message) => {
        if (['error', 'warning'].includes(message.type())) noise.push(message.text());
      });
      page.on('pageerror', (error) => noise.push(String(error)));
      await use();
      expect(noise.filter((text) => !expectedNoise?.test(text))).toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
