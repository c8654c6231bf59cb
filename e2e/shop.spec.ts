import type { Page } from '@playwright/test';
import { collectToasts, endSilence, expect, expectNoNotice, hold, payUnheard, signIn, tap, tell, test } from './app.ts';

const cart = (page: Page) => page.locator('shopping-cart-section');
const openTab = (page: Page, name: string) => page.locator('app-pos .tabs').getByRole('button', { name }).click();
/** They tell whether a cart was paid. */
const RECEIPTS = 'users/getUserReceipts.php';
const badge = (page: Page) => page.locator('app-pos .tabs .badge');

async function openShop(page: Page): Promise<void> {
  await signIn(page);
  await tap(page, 'Talvo', 'Tienda');
  await expect(page.getByRole('heading', { name: 'Todos los productos' })).toBeVisible();
}

async function chooseCategory(page: Page, ...names: string[]): Promise<void> {
  await page.getByRole('button', { name: /^Categoría/ }).click();
  await tap(page, ...names);
}

test('fills a cart with two kinds of things and pays them at once, only once', async ({ context, page }) => {
  await openShop(page);
  await chooseCategory(page, 'Ver las categorías de Material', 'Pádel');
  await page.locator('pos-item-card', { hasText: 'Pala de iniciación' }).click();
  for (let more = 0; more < 3; more++) await tap(page, 'Uno más');
  await expect(page.getByRole('button', { name: 'Añadir al carrito' })).toBeDisabled();
  await tap(page, 'Uno menos', 'Uno menos');
  await page.getByRole('button', { name: 'Añadir al carrito' }).dblclick();
  await expect(cart(page).getByRole('listitem')).toHaveText(/Pala de iniciación\s*x2\s*49€/);

  await openTab(page, 'Inicio');
  await page.locator('app-pos').getByRole('button', { name: 'Bonos', exact: true }).click();
  await page.getByRole('button', { name: /^Bono de 10 clases/ }).click();
  await expect(page.getByText('Vale para estas actividades')).toBeVisible();
  await tap(page, 'Añadir al carrito');
  await expect(cart(page).getByRole('listitem')).toHaveCount(2);

  // The cart survives a restart, and another tab has the same one.
  await page.reload();
  await expect(badge(page)).toHaveText('3');
  const other = await context.newPage();
  await other.goto('/center');
  await tap(other, 'Tienda');
  await openTab(other, 'Carrito');
  await expect(other.getByRole('button', { name: 'Pagar ahora' })).toBeEnabled();

  await page
    .locator('app-pos')
    .getByRole('button', { name: /Carrito/ })
    .click();
  await expect(cart(page)).toContainText('153€');
  await page.getByRole('button', { name: 'Pagar ahora' }).dblclick();
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: 'Pagar 153,00 €' }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await expect(cart(other)).toContainText('Tu carrito está vacío');
  await tap(page, 'Cerrar');
  await expect(cart(page)).toContainText('Compra hecha');
  await expect(badge(page)).toHaveCount(0);
  await tap(page, 'Mis pedidos');
  await expect(page.locator('my-orders-list')).toContainText('2 x Pala de iniciación');
});

test('closes the payment page when the cart is paid in another tab', async ({ context, page }) => {
  await openShop(page);
  await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
  await tap(page, 'Añadir al carrito');
  const other = await context.newPage();
  await other.goto('/center');
  await tap(other, 'Tienda');
  await openTab(other, 'Carrito');
  const payments = [page, other].map((tab) => tab.frameLocator('iframe').getByRole('button', { name: 'Pagar 14,50 €' }));
  await tap(page, 'Pagar ahora');
  await expect(payments[0]!).toBeVisible();
  await tap(other, 'Pagar ahora');
  await payments[1]!.click();
  await expect(page.locator('ion-toast')).toContainText('Has pagado en otra pestaña');
  await expectNoNotice(page);
  await expect(cart(page)).toContainText('Compra hecha');
});

test.describe('when the shop answers late or not at all', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  for (const [way, isPaid, isLookCut, isListLate] of [
    ['paid with its message lost', true, false, false],
    ['paid with its message lost, after receipts that failed', true, false, true],
    ['closed unpaid', false, false, false],
    ['paid with its message and the next look lost', true, true, false],
  ] as const) {
    test(`says of a payment how it ended: ${way}`, async ({ page }) => {
      await openShop(page);
      await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
      await tap(page, 'Añadir al carrito');
      const toasts = await collectToasts(page);
      if (isListLate) await tell({ for: RECEIPTS, http: 500, times: 1 });
      await tap(page, 'Pagar ahora');
      await expect(page.frameLocator('iframe').getByRole('button', { name: 'Pagar 14,50 €' })).toBeVisible();
      if (isLookCut) await tell({ for: RECEIPTS, cut: true });
      if (isPaid) await payUnheard(page);
      else await tap(page, 'Cerrar');
      if (isLookCut) {
        await endSilence(page, RECEIPTS);
        await tap(page, 'Comprobar');
      }
      if (isPaid) await expect(cart(page)).toContainText('Compra hecha');
      else await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeEnabled();
      await expect(badge(page)).toHaveCount(isPaid ? 0 : 1);
      expect(await toasts()).toEqual([]);
    });
  }

  test('asks for no more money when the bank was slow', async ({ page }) => {
    await openShop(page);
    await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
    await tap(page, 'Añadir al carrito', 'Pagar ahora');
    const takeMoney = await payUnheard(page, true);
    await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeEnabled();
    await takeMoney();
    await tap(page, 'Pagar ahora');
    await expect(page.getByText('Ya pagado desde tu intento anterior')).toContainText('Camiseta Talvo · 14.5€');
    await expect(badge(page)).toHaveCount(0);
    await expectNoNotice(page);
  });

  test('sells no cart for a fee over the same amount, paid after a reload', async ({ page }) => {
    await openShop(page);
    const line = (id: number, name: string, price: number, type: string) => ({ id, name, price, quantity: 1, type });
    const data = [line(867, 'Entrada de un día', 9, 'TICKET'), line(844, 'Botella de acero', 12, 'ITEM')];
    const text = JSON.stringify({ data, timestamp: new Date().toISOString() });
    await page.evaluate((stored) => localStorage.setItem('cartItems', stored), text);
    await page.reload();
    await openTab(page, 'Carrito');
    await tap(page, 'Pagar ahora');
    const payment = page.frameLocator('iframe');
    await expect(payment.getByRole('button', { name: 'Pagar 21,00 €' })).toBeVisible();
    await page.reload();

    await page.goto('/user-profile/financial');
    await page.locator('ion-segment-button', { hasText: 'Pendientes y próximos' }).click();
    await tap(page, 'Pagar');
    await payment.getByRole('button', { name: 'Pagar 21,00 €' }).click();
    await expect(payment.getByText('Pago hecho')).toBeVisible();
    await tap(page, 'Cerrar');
    await expect(page.getByText('Pagos pendientes')).toHaveCount(0);
    await page.goto('/center');
    await tap(page, 'Tienda');
    await openTab(page, 'Carrito');
    await tap(page, 'Pagar ahora');
    await expect(payment.getByText('Botella de acero')).toBeVisible();
  });

  test('keeps the cart, and sells it only at what it costs now', async ({ page }) => {
    await openShop(page);
    const line = { id: 842, name: 'Pala de iniciación', price: 45, quantity: 3, type: 'ITEM' };
    const text = JSON.stringify({ data: [line, { ...line, id: 999, name: 'Mochila' }], timestamp: new Date().toISOString() });
    await page.evaluate((stored) => localStorage.setItem('cartItems', stored), text);
    await page.reload();
    await expect(page.getByRole('heading', { name: 'Todos los productos' })).toBeVisible();

    await tell({ for: 'pos/items', http: 500 });
    await page
      .locator('app-pos')
      .getByRole('button', { name: /Carrito/ })
      .click();
    await expect(cart(page).getByRole('button', { name: 'Volver a intentarlo' })).toBeVisible();
    await expect(cart(page).getByRole('listitem')).toHaveCount(2);
    await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeDisabled();

    // The answer comes after another thing was put into the cart.
    await tell({ reset: true });
    const products = await hold(page, '**/pos/items*');
    await tap(page, 'Volver a intentarlo');
    await openTab(page, 'Inicio');
    await page.locator('pos-items').getByRole('button', { name: 'Camiseta Talvo' }).first().click();
    await tap(page, 'Añadir al carrito');
    await products.answer();
    await expect(cart(page)).toContainText('Revísalo antes de pagar');
    await expect(cart(page).getByRole('listitem')).toHaveText([/Pala.*x3\s*49€/s, /Mochila.*x0/s, /Camiseta Talvo\s*x1/]);
    await expect(cart(page).getByRole('img', { name: 'Ha cambiado' })).toHaveCount(2);
    await expect(cart(page)).toContainText('161.5€');
  });
});
