/** What came of a purchase whose end nobody knew is told where it would be made again. */
import type { Page } from '@playwright/test';
import { addDays, format } from 'date-fns';
import { collectToasts, expect, hold, payUnheard, signIn, tap, tell, test, typeLogin } from './app.ts';

test.use({ expectedNoise: /.*/ });

const WORLD = { 'X-World': process.env['TEST_PARALLEL_INDEX'] ?? '' };
const cart = (page: Page) => page.locator('shopping-cart-section');
const lines = (page: Page) => cart(page).locator('.panel li');
const news = (page: Page) => page.locator('since-last-try').filter({ visible: true });
const openTab = (page: Page, name: string) => page.locator('app-pos .tabs').getByRole('button', { name }).click();
const payNow = (page: Page) => page.getByRole('button', { name: 'Pagar ahora' });
const payment = (page: Page) => page.frameLocator('iframe');
const pay = (page: Page) => payment(page).getByRole('button', { name: /^Pagar/ });

async function openShop(page: Page, user = 'marta'): Promise<void> {
  await signIn(page, user);
  await reopenShop(page);
}
async function reopenShop(page: Page): Promise<void> {
  await page.goto('/center');
  await tap(page, 'Tienda');
  await expect(page.getByRole('heading', { name: 'Todos los productos' })).toBeVisible();
}
async function put(page: Page, name: string): Promise<void> {
  if (!(await page.getByRole('heading', { name: 'Todos los productos' }).isVisible())) await openTab(page, 'Inicio');
  await page.locator('pos-items').getByRole('button', { name }).first().click();
  await tap(page, 'Añadir al carrito');
}
async function abandon(page: Page, name = 'Camiseta Talvo'): Promise<void> {
  await put(page, name);
  await tap(page, 'Pagar ahora');
  await pay(page).waitFor();
  await tap(page, 'Cerrar');
  await expect(payNow(page)).toBeEnabled();
}
async function payHeard(page: Page): Promise<void> {
  await pay(page).click();
  await expect(payment(page).getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
}
async function atCounter(item: string): Promise<void> {
  await fetch(`http://localhost:4210/payments/preparePayments.php?id_application=50441501&id_user=1201&${item}`, {
    method: 'POST',
    headers: { ...WORLD, 'Content-Type': 'application/x-www-form-urlencoded' },
    body: `page=${Math.random()}&means=`,
  });
}
/** The block counts as read after a second. */
const readNews = async (page: Page, text: string) => {
  await expect(news(page)).toContainText(text);
  await page.waitForTimeout(1500);
};
const stored = (page: Page) => page.evaluate(() => localStorage.getItem('unfinished'));

test('a class paid after an abandoned cart: told, nothing leaves', async ({ page }) => {
  await openShop(page);
  await abandon(page);
  await page.goto('/dashboard');
  await page.locator('booking-card', { hasText: 'Yoga suave' }).getByRole('button').first().click();
  await tap(page, 'Pagar ahora');
  await payHeard(page);
  await reopenShop(page);
  await openTab(page, 'Carrito');
  await readNews(page, 'Yoga suave');
  await expect(lines(page)).toHaveCount(1);
  await tap(page, 'Pagar ahora');
  await expect(pay(page)).toBeVisible();
});

test('paid late, the line taken out by hand, put in again', async ({ page }) => {
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  const take = await payUnheard(page, true);
  await expect(payNow(page)).toBeEnabled();
  await page
    .getByRole('button', { name: /^Quitar|^Eliminar|^Borrar/ })
    .first()
    .click();
  await take();
  await reopenShop(page);
  await openTab(page, 'Carrito');
  await expect(news(page)).toContainText('Camiseta Talvo');
  await put(page, 'Camiseta Talvo');
  await expect(news(page)).toContainText('Camiseta Talvo');
  await expect(lines(page)).toHaveCount(1);
});

test('signed out, the empty cart opened', async ({ page }) => {
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  await pay(page).waitFor();
  await tell({ for: 'users/getUserReceipts.php', cut: true, times: 2 });
  await payUnheard(page);
  await page.getByText('Aún no sabemos si ha quedado hecho.').waitFor();
  await page.getByRole('button', { name: 'Cerrar' }).last().click();
  await page.goto('/user-profile');
  await tap(page, 'Cerrar sesión', 'Sí');
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'leo');
  await expect(page).toHaveURL('/dashboard');
  await reopenShop(page);
  await put(page, 'Camiseta Talvo');
  await expect(payNow(page)).toBeEnabled();
  await expect(news(page)).toHaveCount(0);
  await page.goto('/user-profile');
  await tap(page, 'Cerrar sesión', 'Sí');
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  await reopenShop(page);
  await openTab(page, 'Carrito');
  await expect(news(page)).toContainText('Camiseta Talvo');
  await put(page, 'Camiseta Talvo');
  await expect(news(page)).toContainText('Camiseta Talvo');
});

test('a second try that is paid ends it', async ({ page }) => {
  await openShop(page);
  await abandon(page);
  await tap(page, 'Pagar ahora');
  await payHeard(page);
  await expect(cart(page)).toContainText('Compra hecha');
  await expect(news(page)).toHaveCount(0);
  expect(await stored(page)).toContain('"data":{}');
});

test('one paid, three in the cart, balls from the counter: both are told, nothing leaves', async ({ page }) => {
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  const take = await payUnheard(page, true);
  await expect(payNow(page)).toBeEnabled();
  await put(page, 'Camiseta Talvo');
  await put(page, 'Camiseta Talvo');
  await take();
  await atCounter('pos_items[0][id]=841&pos_items[0][quantity]=1');
  await tap(page, 'Pagar ahora');
  await expect(news(page)).toContainText('Camiseta Talvo');
  await expect(news(page)).toContainText('Bote de pelotas');
  await expect(lines(page)).toHaveText([/x3/]);
  await expect(page.locator('iframe')).toHaveCount(0);
  await readNews(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  await expect(pay(page)).toBeVisible();
  // What was passed over once is still there.
  await tap(page, 'Cerrar');
  await expect(news(page)).toContainText('Camiseta Talvo');
});

test('what another tab reads closes no payment page', async ({ context, page }) => {
  await openShop(page);
  await abandon(page);
  const other = await context.newPage();
  await reopenShop(other);
  await tap(page, 'Pagar ahora');
  await pay(page).waitFor();
  const toasts = await collectToasts(page);
  await atCounter('pos_items[0][id]=844&pos_items[0][quantity]=1');
  await openTab(other, 'Carrito');
  await expect(news(other)).toContainText('Botella de acero');
  await page.waitForTimeout(2000);
  expect(await toasts()).toEqual([]);
  await expect(pay(page)).toBeVisible();
});

test('the receipts are closed: one can buy, with an open try after one word', async ({ page }) => {
  await tell({ for: 'users/getUserReceipts.php', http: 500 });
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  await payHeard(page);
  await expect(cart(page)).toContainText('Compra hecha');
});

test('the receipts close after a try', async ({ page }) => {
  await openShop(page);
  await abandon(page);
  await tell({ for: 'users/getUserReceipts.php', http: 500 });
  const toasts = await collectToasts(page);
  await tap(page, 'Pagar ahora');
  await expect(news(page)).toContainText('Ahora no podemos comprobar');
  await tap(page, 'Pagar ahora');
  await payHeard(page);
  await expect(cart(page)).toContainText('Compra hecha');
  expect(await toasts()).toEqual([]);
});

test('a full storage', async ({ page }) => {
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await page.evaluate(() => {
    const set = Storage.prototype.setItem;
    Storage.prototype.setItem = function (key, value) {
      if (key === 'unfinished') throw new DOMException('full', 'QuotaExceededError');
      set.call(this, key, value);
    };
  });
  await tap(page, 'Pagar ahora');
  const take = await payUnheard(page, true);
  await expect(payNow(page)).toBeEnabled();
  await take();
  await tap(page, 'Pagar ahora');
  await expect(news(page)).toContainText('Camiseta Talvo');
  await expect(page.locator('iframe')).toHaveCount(0);
});

async function choose(page: Page, name: string, profile: string): Promise<void> {
  await page.goto('/user-profile/memberships');
  await tap(page, 'Comprar abono');
  await page.locator('item-sheet').getByText(name).click();
  await page.locator('membership-profile-list').getByText(profile).click();
}

test('a membership from the counter', async ({ page }) => {
  await signIn(page, 'leo');
  await choose(page, 'Cuota completa', 'Sin compromiso');
  await tap(page, 'Comprar', 'Confirmar');
  await pay(page).waitFor();
  const address = (await page.locator('iframe').getAttribute('src'))!;
  await tap(page, 'Cerrar');
  const headers = { ...WORLD, 'Content-Type': 'application/x-www-form-urlencoded' };
  await expect(page.getByRole('button', { name: 'Comprar', exact: true })).toBeEnabled();
  await fetch(new URL(address, 'http://localhost:4210'), { method: 'POST', headers, body: 'page=1&means=' });
  await choose(page, 'Cuota de mañanas', 'Todo el año');
  await readNews(page, 'Ya comprado desde tu intento anterior: Cuota completa');
  await tap(page, 'Comprar');
  await expect(page.locator('confirmation-dialog')).toContainText('Nombre: Cuota de mañanas');
});

async function startPack(page: Page): Promise<void> {
  await page.goto('/dashboard');
  await page.locator('add-button').first().getByRole('button').click();
  await tap(page, 'Equipos y empresas');
  await page.getByRole('button', { name: 'Mañana en equipo' }).click();
  await tap(page, 'Reservar');
  await expect(page.getByRole('heading', { name: '¿Cuántas personas venís?' })).toBeVisible();
}
async function planPack(page: Page, daysAhead: number): Promise<void> {
  await startPack(page);
  await tap(page, 'Siguiente');
  await page.getByLabel('Día', { exact: true }).click();
  await expect(page.locator('.mat-calendar-body-cell').first()).toBeVisible();
  const day = page.getByRole('button', { name: format(addDays(new Date(), daysAhead), 'dd-MM-yyyy') });
  if (!(await day.isVisible())) await page.locator('.mat-calendar-next-button').click();
  await day.click();
  await tap(page, 'Siguiente');
  await expect(page.getByLabel('Hora de inicio')).toHaveCount(2);
  await tap(page, 'Siguiente');
}
const book = (page: Page) => page.getByRole('button', { name: 'Reservar' }).last().click();

test('a pack that was never sent, and one booked on another device', async ({ browser, page }) => {
  await signIn(page);
  await planPack(page, 2);
  await tell({ for: 'packs/booking', cut: true, times: 1 });
  await book(page);
  await expect(page.getByText('Algo ha fallado')).toBeVisible();
  const computer = await browser.newPage({ extraHTTPHeaders: WORLD, viewport: { width: 390, height: 844 }, locale: 'es-ES' });
  await signIn(computer);
  await planPack(computer, 5);
  await book(computer);
  await expect(computer).toHaveURL('/bookings/booking-view/pack');
  await planPack(page, 3);
  await readNews(page, 'Ya reservado desde tu intento anterior: Mañana en equipo');
  await book(page);
  await expect(page).toHaveURL('/bookings/booking-view/pack');
});

test('a pack whose wizard was reloaded', async ({ page }) => {
  await signIn(page);
  await planPack(page, 3);
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith('packs/booking'));
  await tell({ for: 'packs/booking', delay: 2500, times: 1 });
  await book(page);
  await sent;
  await page.reload();
  await page.waitForTimeout(3000);
  await planPack(page, 3);
  await expect(news(page)).toContainText('Mañana en equipo');
});

test('the last ones, paid in a page that was reloaded, are not sold out', async ({ page }) => {
  await openShop(page);
  await page.getByRole('button', { name: /^Categoría/ }).click();
  await tap(page, 'Ver las categorías de Material', 'Pádel');
  await page.locator('pos-item-card', { hasText: 'Pala de iniciación' }).click();
  await tap(page, 'Uno más', 'Uno más', 'Añadir al carrito', 'Pagar ahora');
  await pay(page).waitFor();
  await pay(page).evaluate(() => fetch(location.href, { method: 'POST' }));
  await reopenShop(page);
  await openTab(page, 'Carrito');
  await expect(news(page)).toContainText('3 × Pala de iniciación · 147€');
  await expect(lines(page)).toHaveCount(0);
  await expect(cart(page)).not.toContainText('agotado');
});

test('nothing is offered before the first look has come', async ({ page }) => {
  await openShop(page);
  await abandon(page);
  await reopenShop(page);
  const receipts = await hold(page, '**/users/getUserReceipts.php');
  await openTab(page, 'Carrito');
  await receipts.isAsked;
  await expect(payNow(page)).toBeDisabled();
  await receipts.answer();
  await expect(payNow(page)).toBeEnabled();
});
