import type { Page } from '@playwright/test';
import { collectToasts, expect, payUnheard, signIn, tap, tell, test } from './app.ts';

const LINK = '/50441501/guest-tickets/881';

async function fillIn(page: Page): Promise<void> {
  await page.getByLabel(/^Nombre/).fill('Iria');
  await page.getByLabel(/^Apellidos/).fill('Sanz');
  await page.getByLabel(/^Correo/).fill('iria+talvo@correo.example');
}

async function pay(page: Page): Promise<void> {
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: 'Pagar 18,00 €' }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
}

for (const visitor of [null, 'leo']) {
  test(`a guest buys two tickets from the public link, with ${visitor ?? 'nobody'} signed in`, async ({ page }) => {
    if (visitor) await signIn(page, visitor);
    await page.goto(LINK);
    await tap(page, 'Añadir');
    await fillIn(page);
    await page.getByRole('button', { name: 'Siguiente' }).dblclick();
    await pay(page);
    await tap(page, 'Cerrar');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    const download = page.waitForEvent('download');
    await tap(page, 'Descargar todas');
    expect((await download).suggestedFilename()).toBe('Entradas #501.pdf');

    await page.reload();
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    await page.goto(LINK);
    await expect(page.getByLabel(/^Nombre/)).toHaveValue('');
    await page.goto('/');
    if (visitor) await expect(page.getByRole('navigation').getByText(visitor)).toBeVisible();
    else await expect(page).toHaveURL('/login');
  });
}

test.describe('with a bad connection', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  for (const isBankSlow of [false, true]) {
    test(`nobody pays twice, and the tickets are not lost${isBankSlow ? ', with a slow bank' : ''}`, async ({ page }) => {
      await page.goto(LINK);
      await tap(page, 'Añadir');
      await fillIn(page);
      const toasts = await collectToasts(page);
      await tap(page, 'Siguiente');
      await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
      if (!isBankSlow) await tell({ for: 'tickets/guest/501', cut: true, times: 1 });
      const takeMoney = await payUnheard(page, isBankSlow);
      if (isBankSlow) {
        await expect(page.getByRole('button', { name: 'Siguiente' })).toBeEnabled();
        await takeMoney();
        await tap(page, 'Siguiente');
      } else {
        await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
      expect(await toasts()).toEqual([]);
      await tell({ for: 'tickets/guest/501', cut: true, times: 1 });
      await page.reload();
      await tap(page, 'Volver a intentarlo');
      await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    });
  }
});
