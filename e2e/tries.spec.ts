/** A purchase whose end nobody knows: what came of it is told where it would be made again. */
import type { Locator, Page, Route } from '@playwright/test';
import { addDays, format } from 'date-fns';
import { expect, payUnheard, signIn, tap, tell, test, typeLogin } from './app.ts';

test.use({ expectedNoise: /ERR_|status of 500/ });

const RECEIPTS = 'users/getUserReceipts.php';
const news = (page: Page) => page.locator('since-last-try').filter({ visible: true });
const lines = (page: Page) => page.locator('shopping-cart-section .panel li');
const payNow = (page: Page) => page.getByRole('button', { name: 'Pagar ahora' });
const pay = (page: Page) => page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ });

async function openShop(page: Page): Promise<void> {
  await page.goto('/center');
  await tap(page, 'Tienda');
  await expect(page.getByRole('heading', { name: 'Todos los productos' })).toBeVisible();
}

const openTab = (page: Page, name: string) => page.locator('app-pos .tabs').getByRole('button', { name }).click();

async function put(page: Page, name: string): Promise<void> {
  await openTab(page, 'Inicio');
  await page.locator('pos-items').getByRole('button', { name }).first().click();
  await tap(page, 'Añadir al carrito');
  await expect(payNow(page)).toBeEnabled();
}

async function closeUnpaid(page: Page): Promise<void> {
  await tap(page, 'Pagar ahora');
  await expect(pay(page)).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(payNow(page)).toBeEnabled();
}

async function payHeard(page: Page): Promise<void> {
  await pay(page).click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
}

/** The first tap may only show what is new: it counts once it can have been read. */
async function tapUntilItOpens(page: Page, button: string, next: Locator): Promise<void> {
  await expect(async () => {
    if (!(await next.isVisible()))
      await page.getByRole('button', { name: button, exact: true }).last().click({ timeout: 10_000 });
    await expect(next).toBeVisible({ timeout: 3000 });
  }).toPass();
}

/** Marta pays it at the counter or on another device. */
async function buyElsewhere(page: Page, item: string): Promise<void> {
  const address = `http://localhost:4210/payments/preparePayments.php?id_application=50441501&id_user=1201&${item}`;
  await page.request.post(address, { form: { page: Math.random(), means: '' } });
}

test('money that comes late is told to who paid it, and to nobody else', async ({ page }) => {
  await signIn(page);
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  const takeMoney = await payUnheard(page, true);
  await expect(payNow(page)).toBeEnabled();
  await takeMoney();
  for (const user of ['leo', 'marta']) {
    await page.goto('/user-profile');
    await tap(page, 'Cerrar sesión', 'Sí');
    await typeLogin(page, user);
    await expect(page).toHaveURL('/dashboard');
    await openShop(page);
    await put(page, 'Camiseta Talvo');
    if (user === 'leo') await expect(news(page)).toHaveCount(0);
    else await expect(news(page)).toContainText(/Ya pagado desde tu intento anterior:\s*Camiseta Talvo · 14.5€ · Hoy/);
  }
  // Who wants another one buys it, and then there is nothing left to tell.
  await tapUntilItOpens(page, 'Pagar ahora', pay(page));
  await payHeard(page);
  await expect(page.getByText('Compra hecha')).toBeVisible();
  await expect(news(page)).toHaveCount(0);
});

test('what was paid while the session ended is told after the next sign-in', async ({ page }) => {
  await signIn(page);
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await tap(page, 'Pagar ahora');
  await expect(pay(page)).toBeVisible();
  await tell({ user: 'marta', tokens: 'invalid' });
  await payUnheard(page);
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  await openShop(page);
  await openTab(page, 'Carrito');
  await expect(news(page)).toContainText(/Ya pagado desde tu intento anterior:\s*Camiseta Talvo · 14.5€ · Hoy/);
  await expect(payNow(page)).toHaveCount(0);
});

test('what was bought elsewhere is told too, and takes nothing out of the cart', async ({ context, page }) => {
  await signIn(page);
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await closeUnpaid(page);
  await put(page, 'Camiseta Talvo');
  const other = await context.newPage();
  await openShop(other);
  await buyElsewhere(page, 'pos_items[0][id]=841&pos_items[0][quantity]=1');
  // A tab in the background draws too seldom to be tapped.
  await page.bringToFront();
  await tap(page, 'Pagar ahora');
  await expect(news(page)).toContainText('Bote de pelotas');
  await expect(lines(page)).toHaveText([/Camiseta Talvo\s*x2/]);
  await tapUntilItOpens(page, 'Pagar ahora', pay(page));
  // Another tab that reads the news leaves the payment page open.
  await other.bringToFront();
  await openTab(other, 'Carrito');
  await expect(news(other)).toContainText('Bote de pelotas');
  await page.bringToFront();
  await payHeard(page);
  await expect(page.getByText('Compra hecha')).toBeVisible();
});

test('receipts that do not load keep nobody from buying', async ({ page }) => {
  await signIn(page);
  await openShop(page);
  await put(page, 'Camiseta Talvo');
  await closeUnpaid(page);
  await tell({ for: RECEIPTS, http: 500 });
  await tap(page, 'Pagar ahora');
  await expect(news(page)).toContainText('Ahora no podemos comprobar');
  await tap(page, 'Pagar ahora');
  await payHeard(page);
  await expect(page.getByText('Compra hecha')).toBeVisible();
});

test('the last ones of their kind, paid in a page that was reloaded, are not called sold out', async ({ page }) => {
  await signIn(page);
  await openShop(page);
  await page.getByRole('button', { name: /^Categoría/ }).click();
  await tap(page, 'Ver las categorías de Material', 'Pádel');
  await page.locator('pos-item-card', { hasText: 'Pala de iniciación' }).click();
  await tap(page, 'Uno más', 'Uno más', 'Añadir al carrito', 'Pagar ahora');
  await expect(pay(page)).toBeVisible();
  await pay(page).evaluate(() => fetch(location.href, { method: 'POST' }));
  await openShop(page);
  await openTab(page, 'Carrito');
  await expect(news(page)).toContainText('3 × Pala de iniciación · 147€');
  await expect(lines(page)).toHaveCount(0);
  await expect(page.getByText(/agotado/)).toHaveCount(0);
});

test('a membership that is paid late is no other one', async ({ page }) => {
  await signIn(page, 'leo');
  const choose = async (name: string, profile: string) => {
    await page.goto('/user-profile/memberships');
    await tap(page, 'Comprar abono');
    await page.locator('item-sheet').getByText(name).click();
    await page.locator('membership-profile-list').getByText(profile).click();
  };
  await choose('Cuota completa', 'Sin compromiso');
  await tap(page, 'Comprar', 'Confirmar');
  await expect(pay(page)).toBeVisible();
  const looked = page.waitForResponse('**/users/getUserMemberships.php');
  const takeMoney = await payUnheard(page, true);
  await looked;
  await takeMoney();
  await choose('Cuota de mañanas', 'Todo el año');
  await expect(news(page)).toContainText(/Ya comprado desde tu intento anterior:\s*Cuota completa/);
  await tapUntilItOpens(page, 'Comprar', page.locator('confirmation-dialog'));
  await expect(page.locator('confirmation-dialog')).toContainText('Nombre: Cuota de mañanas');
});

test('a pack whose wizard was reloaded while it was booked', async ({ page }) => {
  const plan = async (daysAhead: number) => {
    await page.goto('/dashboard');
    await page.getByRole('button', { name: 'Nueva reserva' }).click();
    await tap(page, 'Equipos y empresas');
    await page.getByRole('button', { name: 'Mañana en equipo' }).click();
    await tap(page, 'Reservar', 'Siguiente');
    await page.getByLabel('Día', { exact: true }).click();
    await expect(page.locator('.mat-calendar-body-cell').first()).toBeVisible();
    const day = page.getByRole('button', { name: format(addDays(new Date(), daysAhead), 'dd-MM-yyyy') });
    if (!(await day.isVisible())) await page.locator('.mat-calendar-next-button').click();
    await day.click();
    await tap(page, 'Siguiente');
    await expect(page.getByLabel('Hora de inicio')).toHaveCount(2);
    await tap(page, 'Siguiente');
  };
  await signIn(page);
  await plan(3);
  const booked = Promise.withResolvers<void>();
  const keepAnswer = async (route: Route) => {
    await route.fetch();
    booked.resolve();
  };
  await page.route('**/packs/booking', keepAnswer, { times: 1 });
  await tap(page, 'Reservar');
  await booked.promise;
  await page.reload();
  await plan(4);
  await expect(news(page)).toContainText(/Ya reservado desde tu intento anterior:\s*Mañana en equipo/);
  await tapUntilItOpens(page, 'Reservar', page.locator('app-pack-details h1'));
});
