import type { Page } from '@playwright/test';
import { expect, hold, signIn, tap, tell, test } from './app.ts';

const cart = (page: Page) => page.locator('shopping-cart-section');
const openTab = (page: Page, name: string) => page.locator('app-pos .tabs').getByRole('button', { name }).click();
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

test.describe('when the shop answers late or not at all', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('offers nothing again whose payment went through unseen', async ({ page }) => {
    await openShop(page);
    await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
    await page.route(/preparePayments/, async (route) => {
      if (route.request().method() !== 'POST') return route.continue();
      await route.fetch();
      await route.abort();
    });
    await tap(page, 'Añadir al carrito', 'Pagar ahora');
    const payment = page.frameLocator('iframe');
    await payment.getByRole('button', { name: 'Pagar 14,50 €' }).click();
    await expect(payment.getByRole('alert')).toBeVisible();
    await tap(page, 'Cerrar');
    await expect(cart(page)).toContainText('Compra hecha');
    await expect(badge(page)).toHaveCount(0);
  });

  test('keeps the cart, and sells it only at what it costs now', async ({ page }) => {
    await openShop(page);
    const line = { id: 842, name: 'Pala de iniciación', price: 45, quantity: 9, type: 'ITEM' };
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
    await expect(cart(page)).toContainText('161.5€');
  });
});
