import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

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

  test('nobody pays twice, and the tickets are not lost', async ({ page }) => {
    await page.goto(LINK);
    await tap(page, 'Añadir');
    await fillIn(page);
    await tap(page, 'Siguiente');
    await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
    // Paid, but neither the payment page nor the app hears of it.
    await page.route('**/payments/guestTickets.php*', async (route) => {
      await route.fetch();
      await route.abort();
    });
    await tell({ for: 'tickets/guest/501', cut: true, times: 2 });
    await page
      .frameLocator('iframe')
      .getByRole('button', { name: /^Pagar/ })
      .click();
    await tap(page, 'Cerrar', 'Siguiente');
    await expect(page.getByLabel(/^Nombre/)).toHaveValue('Iria');
    await tap(page, 'Siguiente');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    await tell({ for: 'tickets/guest/501', cut: true, times: 1 });
    await page.reload();
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
  });
});
