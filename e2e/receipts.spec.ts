import type { Page } from '@playwright/test';
import { expect, signIn, tap, test } from './app.ts';

const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const payment = (page: Page, name: string) => page.locator('finance-item:visible', { hasText: name });

async function pay(page: Page): Promise<void> {
  const form = page.frameLocator('iframe');
  await form.getByRole('button', { name: /^Pagar/ }).click();
  await expect(form.getByText('Pago hecho')).toBeVisible();
}

test('pays a due fee, whose receipt can be opened and kept', async ({ page }) => {
  await signIn(page);
  await page.goto('/user-profile/financial');
  await expect(tab(page, 'Pendientes y próximos')).toContainText('1');
  await tab(page, 'Pendientes y próximos').click();
  await page.getByRole('button', { name: 'Pagar', exact: true }).dblclick();
  await pay(page);
  await tap(page, 'Cerrar');
  await expect(page.getByText('Pagos pendientes')).toHaveCount(0);
  await expect(payment(page, 'Cuota completa')).toHaveCount(2);

  await tab(page, 'Recibos').click();
  const receipt = payment(page, 'Cuota completa').first();
  await expect(receipt).toContainText('21€');
  await receipt.getByRole('button', { name: 'Recibo' }).click();
  await expect(page.frameLocator('iframe').getByText('Cuota completa')).toBeVisible();
  await tap(page, 'Cerrar');
  const download = page.waitForEvent('download');
  await receipt.getByRole('button', { name: 'Descargar' }).click();
  expect((await download).suggestedFilename()).toMatch(/^Recibo #\d+\.pdf$/);
});

test('pays one penalty, then all others of the tab', async ({ page }) => {
  await signIn(page, 'olga');
  await tap(page, 'Pagar penalización');
  await expect(page).toHaveURL('/user-profile/penalties');
  await expect(page.getByRole('button', { name: 'Pagar 32.4€' })).toBeVisible();
  await page.getByRole('button', { name: 'Pagar penalización' }).first().click();
  await pay(page);
  await tap(page, 'Cerrar', 'Pagar 20€');
  await pay(page);
  await tap(page, 'Cerrar');
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
  await page.goto('/user-profile/financial');
  await expect(payment(page, 'Tres clases sin avisar')).toContainText('12.4€');
});
