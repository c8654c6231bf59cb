import type { Page } from '@playwright/test';
import { expect, tap } from './app.ts';

/** Pays on the open payment page. */
export async function payOnPage(page: Page): Promise<void> {
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
}

/** Closes the open payment page, after paying where `isPaid`, while its message gets lost. */
export async function closeWithoutMessage(page: Page, isPaid: boolean): Promise<void> {
  await page.evaluate(() => addEventListener('message', (event) => event.stopImmediatePropagation(), { capture: true }));
  if (isPaid) await payOnPage(page);
  else await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeEnabled();
  await tap(page, 'Cerrar');
}
