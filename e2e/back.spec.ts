import type { Page } from '@playwright/test';
import { goToProfile } from './accounts.ts';
import { expect, hold, signIn, tap, test, typeLogin } from './app.ts';

const shown = (page: Page, selector: string) => page.locator(`${selector}:not(.ion-page-hidden)`);
const goBackByArrow = (page: Page, selector: string) => shown(page, selector).locator('custom-back-button').first().click();
/** Faster than the page follows. */
const pressBackTwice = (page: Page) =>
  page.evaluate(() => {
    history.back();
    history.back();
  });

/** For a press that only closes something: there is no new page to wait for. */
const pressBack = (page: Page) => void page.goBack().catch(() => undefined);

test('closes a list of choices, and the form below keeps what was typed', async ({ page }) => {
  await signIn(page, 'leo');
  await tap(page, 'Mis reservas');
  await page.locator('ion-segment-button', { hasText: 'Pasadas' }).click();
  await page.getByRole('button', { name: 'Apuntar mi resultado' }).first().click();
  await page.getByLabel('Notas').fill('Buena sesión');
  await page.locator('ion-select', { hasText: 'Nivel' }).click();
  const choices = page.locator('ion-select-modal');
  await expect(choices.getByText('Rx')).toBeVisible();
  pressBack(page);
  await expect(choices).toHaveCount(0);
  await expect(page.getByLabel('Notas')).toHaveValue('Buena sesión');
});

test('closes what is open on the first page of the tab, and with nothing open it leaves', async ({ page }) => {
  await page.goto('about:blank');
  await signIn(page);
  await page.getByRole('navigation').getByRole('button', { name: 'marta' }).click();
  await page.getByRole('button', { name: /^Saldo/ }).click();
  const credit = page.getByRole('dialog');
  await expect(credit).toBeVisible();
  pressBack(page);
  await expect(credit).toHaveCount(0);
  await expect(page).toHaveURL('/user-profile');
  pressBack(page);
  await expect(page).toHaveURL('about:blank');
});

test('whoever leaves and comes back stays in the app, also where the browser tells little of its history', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'));
  await page.goto('http://localhost:4210/');
  await signIn(page);
  await page.goBack();
  await expect(page).toHaveURL('http://localhost:4210/');
  await page.goForward();
  await tap(page, 'Mis reservas');
  await expect(page).toHaveURL('/user-profile/bookings');
  await page.goBack();
  await expect(page).toHaveURL('/dashboard');
});

test('leads from step to step of a pack, and closing it leads out at once', async ({ page }) => {
  const question = (text: string) => page.getByRole('heading', { name: text });
  await signIn(page);
  await tap(page, 'Nueva reserva', 'Celebraciones');
  await page.getByRole('button', { name: 'Cumpleaños con pádel' }).click();
  await tap(page, 'Reservar');
  await page.getByLabel('Asistentes').fill('5');
  await tap(page, 'Siguiente');
  await expect(question('¿Qué día venís?')).toBeVisible();
  await tap(page, 'Siguiente');
  await expect(question('Elige a qué hora empieza cada cosa')).toBeVisible();
  await page.goBack();
  await expect(question('¿Qué día venís?')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('Asistentes')).toHaveValue('5');
  await tap(page, 'Siguiente');
  await expect(question('¿Qué día venís?')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(page).toHaveURL(/pack$/);
  await page.goBack();
  await expect(page).toHaveURL(/category$/);
});

test.describe('in a sign-up', () => {
  const name = (page: Page) => page.getByLabel('Nombre *', { exact: true });
  const town = (page: Page) => page.getByLabel('Población');

  async function fillIn(page: Page): Promise<void> {
    const values = { Nombre: 'Lucía', Apellidos: 'Nueva', Móvil: '600112233', 'Correo electrónico': 'lucia@nueva.example' };
    for (const [label, value] of Object.entries(values)) await page.getByLabel(`${label} *`, { exact: true }).fill(value);
    await page.getByLabel('Fecha de nacimiento *', { exact: true }).click();
    for (const part of ['1990', 'MAR', '10'])
      await page.locator('.mat-calendar-body-cell').getByText(part, { exact: true }).click();
    await tap(page, 'Siguiente');
  }

  test("the browser's back button leads to the part before, and nobody registers twice", async ({ page }) => {
    await page.goto('http://localhost:4210/sign-up');
    await page.getByRole('link', { name: 'with something to buy' }).click();
    await fillIn(page);
    await town(page).fill('Valencia');
    await page.goBack();
    await expect(name(page)).toHaveValue('Lucía');
    await page.goForward();
    await expect(name(page)).toBeVisible();
    await tap(page, 'Siguiente');
    await expect(town(page)).toHaveValue('Valencia');

    const held = await hold(page, '**/users/express');
    await tap(page, 'Registrarme');
    await held.isAsked;
    await page.goBack();
    await expect(town(page)).toBeVisible();
    await held.answer();
    const documents = page.locator('express-signup-document');
    await expect(documents.locator('signature-component')).toBeVisible();
    await page.goBack();
    await pressBackTwice(page);
    await expect(documents.locator('signature-component')).toBeVisible();

    await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
    await page.locator('signature-component input').fill('Lucía Nueva');
    await tap(page, 'Firmar todos');
    const shop = page.locator('shop-express-signup');
    await shop.getByRole('button', { name: 'Bono de 10 clases' }).click();
    await expect(shop.getByRole('button', { name: 'Comprar', exact: true })).toBeVisible();
    await page.goBack();
    await expect(shop.getByRole('heading', { name: 'Elige' })).toBeVisible();
    await page.goBack();
    await expect(documents.locator('document-info')).toBeVisible();
    await expect(documents.locator('signature-component')).toHaveCount(0);
    await tap(page, 'Siguiente', 'Salir sin comprar');
    await expect(page.locator('finish-signup')).toBeVisible();
    await pressBackTwice(page);
    await expect(page.locator('finish-signup')).toBeVisible();

    await tap(page, 'Ir al inicio');
    await expect(name(page)).toHaveValue('');
    await page.goBack();
    await expect(page).toHaveURL('http://localhost:4210/sign-up');
  });

  test('a link of a centre that does not exist leads to the error page', async ({ page }) => {
    await page.goto('/1/user-express-signup?signature=signed');
    await expect(page).toHaveURL('/error');
  });
});

test.describe('after a refresh', () => {
  test('the arrow leads to the page before, once for a double tap, and to the dashboard from the first', async ({ page }) => {
    await signIn(page);
    await tap(page, 'Mis reservas');
    await shown(page, 'app-user-bookings').getByRole('button', { name: 'Yoga suave' }).first().click();
    await expect(page).toHaveURL(/session/);
    await page.reload();
    await expect(shown(page, 'app-session-view').getByRole('heading', { name: 'Yoga suave' })).toBeVisible();
    await shown(page, 'app-session-view').locator('custom-back-button').first().dblclick();
    await expect(page).toHaveURL('/user-profile/bookings');
    await expect(shown(page, 'app-user-bookings').getByRole('button', { name: 'Yoga suave' }).first()).toBeVisible();
    await page.goto('about:blank');
    await page.goto('/user-profile/bookings');
    await goBackByArrow(page, 'app-user-bookings');
    await expect(page).toHaveURL('/dashboard');
  });

  test('a new court keeps its slot and its guests', async ({ page }) => {
    await signIn(page);
    await page.getByRole('button', { name: 'Nueva reserva' }).click();
    await page.getByRole('button', { name: 'Pádel', exact: true }).click();
    for (let day = 0; day < 3; day++) await tap(page, 'Día siguiente');
    await page.getByRole('button', { name: /^12:30/ }).click();
    await page.getByRole('button', { name: /^Pádel 1/ }).click();
    await tap(page, 'Jugadores', 'Añadir jugadores', 'Añadir un invitado · 5€');
    await expect(page.getByText('2/4')).toBeVisible();
    await page.reload();
    await expect(page.getByText('2/4')).toBeVisible();
    await tap(page, 'Añadir un invitado · 5€');
    await expect(page.getByText('3/4')).toBeVisible();
    await goBackByArrow(page, 'app-modify-users-in-booking-view');
    await tap(page, 'Jugadores');
    await expect(shown(page, 'app-resource-booking-view').locator('player-row')).toContainText([
      'Marta',
      'Invitado 1',
      'Invitado 2',
    ]);
    await tap(page, 'Reserva');
    await expect(shown(page, 'app-resource-booking-view')).toContainText('12:30');
  });

  test('nobody finds a page of the member before, also when another tab has signed in', async ({ page, context }) => {
    await signIn(page);
    await tap(page, 'Mis reservas');
    await shown(page, 'app-user-bookings').getByRole('button', { name: 'Yoga suave' }).first().click();
    await expect(page).toHaveURL(/session/);
    await page.goto('/user-profile/bookings');
    const other = await context.newPage();
    await other.goto('/');
    await goToProfile(other);
    await tap(other, 'Cerrar sesión', 'Sí');
    await expect(page).toHaveURL('/login');
    await typeLogin(other, 'leo');
    await expect(other).toHaveURL('/dashboard');
    await expect(page.getByText('Fuerza total').first()).toBeVisible();
    await expect(page).toHaveURL('/dashboard');

    await page.goBack();
    await expect(page.getByText('Algo ha fallado.')).toBeVisible();
    await expect(page).toHaveURL('/dashboard');
    await expect(page.locator('app-session-view')).toHaveCount(0);
  });
});

test('a list of years stays where it was when an old booking is closed', async ({ page }) => {
  test.slow();
  const asked: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().includes('getAllTypePastBookings')) asked.push(request.postData()!);
  });
  await signIn(page, 'emma');
  await tap(page, 'My bookings');
  await page.locator('ion-segment-button', { hasText: 'Past' }).click();
  const cards = page.locator('past-booking-card:visible');
  await expect(cards.first()).toBeVisible();
  const scrollToEnd = () => page.locator('list-end:visible').evaluate((end) => end.scrollIntoView(false));
  await expect.poll(() => scrollToEnd().then(() => asked.length)).toBeGreaterThan(7);
  let old = cards.last();
  // While older ones arrive, the list still moves.
  await expect(async () => {
    const date = await cards.nth(-3).locator('li').first().innerText({ timeout: 1000 });
    old = cards.filter({ hasText: date.trim() }).last();
    await old.scrollIntoViewIfNeeded({ timeout: 1000 });
  }).toPass();
  asked.length = 0;
  await old.getByRole('button').first().click();
  await expect(page).toHaveURL(/booking|course/);
  await page.goBack();
  await expect(page).toHaveURL('/user-profile/bookings');
  await expect(old).toBeInViewport();
  // The newest, those around the old one, and at the end of the list perhaps the next.
  expect(asked.length).toBeLessThanOrEqual(3);
});
