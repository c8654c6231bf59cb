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

test('a browser that blocks all site data shows the link and the tickets too', async ({ page }) => {
  await page.addInitScript(() => {
    const get = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { configurable: true, get });
  });
  await page.goto(LINK);
  await tap(page, 'Añadir');
  await fillIn(page);
  await tap(page, 'Siguiente');
  await pay(page);
  await tap(page, 'Cerrar');
  await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
});

test('a maintenance leads back to the link', async ({ page }) => {
  await tell({ status: 503 });
  await page.goto(LINK);
  await expect(page.getByRole('heading', { name: 'Estamos actualizando' })).toBeVisible();
  await tell({ reset: true });
  await tap(page, 'Volver a intentarlo');
  await expect(page.getByRole('heading', { name: 'Entrada de un día' })).toBeVisible();
});

test.describe('with a bad connection', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('a first visit without texts shows no keys in their place', async ({ page }) => {
    // The start of the app asks for them, then the page.
    await tell({ for: 'get/getLanguage.php', http: 500, times: 2 });
    await page.goto(LINK);
    await expect(page.getByText('No hemos podido cargar esta entrada.')).toBeVisible();
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByRole('heading', { name: '¿Cuántas entradas necesitas?' })).toBeVisible();
  });

  test('nobody pays twice, and the tickets are not lost', async ({ page }) => {
    await page.goto(LINK);
    await tap(page, 'Añadir');
    await fillIn(page);
    const toasts = await collectToasts(page);
    await tap(page, 'Siguiente');
    await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
    await tell({ for: 'tickets/guest/501', cut: true, times: 1 });
    await payUnheard(page);
    await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
    await tap(page, 'Comprobar');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    expect(await toasts()).toEqual([]);
    await tell({ for: 'tickets/guest/501', cut: true, times: 1 });
    await page.reload();
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
  });

  test('what a slow bank took is told at the next tap and after a reload; the next guest can buy too', async ({ page }) => {
    const news = page.locator('info-notice');
    const payment = page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ });
    await page.goto(LINK);
    await tap(page, 'Añadir');
    await fillIn(page);
    await tap(page, 'Siguiente');
    const takeMoney = await payUnheard(page, true);
    await expect(page.getByRole('button', { name: 'Siguiente' })).toBeEnabled();
    await takeMoney();
    await tap(page, 'Siguiente');
    await expect(news).toContainText(/Ya pagado desde aquí:\s+2 × Entrada de un día · 18€ · Hoy, \d\d:\d\d/);
    await expect(news).toBeInViewport();
    await expect(payment).toHaveCount(0);

    // At the start of the page, and at the tap.
    await tell({ for: 'tickets/guest/501', cut: true, times: 2 });
    await page.reload();
    await expect(news).toContainText('Ahora no podemos comprobar si esto se pagó.');
    await fillIn(page);
    await tap(page, 'Siguiente');
    await payment.click();
    await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
    await tap(page, 'Cerrar');
    await expect(page.getByRole('heading', { name: 'Entrada de un día' })).toBeVisible();
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(1);

    await page.goto(LINK);
    await expect(news).toHaveCount(1);
    await tap(page, 'Ver las entradas');
    await expect(page.getByRole('img', { name: /^QR: / })).toHaveCount(2);
    await page.goto(LINK);
    await expect(page.getByLabel(/^Nombre/)).toHaveValue('');
    await expect(news).toHaveCount(0);
  });
});
