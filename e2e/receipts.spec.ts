import type { Page } from '@playwright/test';
import { collectToasts, expect, payUnheard, signIn, tap, tell, test } from './app.ts';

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

test.describe('when the payment page says nothing', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const { what, address, payButton, list } of [
    { what: 'a fee', address: '/user-profile/financial', payButton: /^Pagar$/, list: 'users/getUserScheduledPayments.php' },
    { what: 'a penalty', address: '/user-profile/penalties', payButton: /^Pagar [\d.]+€$/, list: 'users/1230/penalties' },
  ]) {
    for (const [way, isPaid, isLookCut] of [
      ['paid with its message lost', true, false],
      ['closed unpaid', false, false],
      ['paid with its message and the next look lost', true, true],
    ] as const) {
      test(`shows how ${what} stands: ${way}`, async ({ page }) => {
        await signIn(page, 'olga');
        await tap(page, 'Entendido');
        await page.goto(address);
        if (what === 'a fee') await tab(page, 'Pendientes y próximos').click();
        const button = page.getByRole('button', { name: payButton });
        await expect(button.first()).toBeEnabled();
        const due = await button.count();
        const toasts = await collectToasts(page);
        await button.first().click();
        await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
        if (isLookCut) await tell({ for: list, cut: true, times: 1 });
        if (isPaid) await payUnheard(page);
        else await tap(page, 'Cerrar');
        if (isLookCut) {
          await tap(page, 'Comprobar');
        }
        await expect(button).toHaveCount(isPaid ? due - 1 : due);
        if (!isPaid) await expect(button.first()).toBeEnabled();
        expect(await toasts()).toEqual([]);
      });
    }
  }
});

test('pays with credit, which is then offered no more', async ({ page }) => {
  await signIn(page);
  const credit = () => page.evaluate(() => JSON.parse(localStorage.getItem('userDetails')!).data.credit);
  expect(await credit()).toBe(15);
  await tap(page, 'Talvo', 'Tienda');
  await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
  await tap(page, 'Añadir al carrito', 'Pagar ahora');
  await page.frameLocator('iframe').getByRole('button', { name: 'Usar mi saldo' }).click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect.poll(credit).toBe(0.5);
});
