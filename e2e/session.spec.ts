import type { Page, Request } from '@playwright/test';
import type { Command } from '../back-office/control.ts';
import { changeTo, expectAccounts, expectToldAccount, goToProfile, LEO, MARTA, signInBoth } from './accounts.ts';
import { expect, hold, signIn, tap, tell, test, typeLogin } from './app.ts';
import { payOnPage } from './online-payment.ts';

const showsMarta = (page: Page) => expect(page.getByText('Yoga suave').first()).toBeVisible();
const showsLeo = (page: Page) => expect(page.getByText('Fuerza total').first()).toBeVisible();

test.describe('when the first requests fail', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('keeps the session and all stored accounts', async ({ page }) => {
    test.slow();
    await signInBoth(page);
    const hiccups: Command[] = [
      { http: 500 },
      { body: '<html>' },
      { body: '' },
      { body: { status: 200, data: {} } },
      { cut: true },
    ];
    for (const hiccup of hiccups) {
      for (const endpoint of ['users/getUser.php', 'application/getApplication.php']) await tell({ for: endpoint, ...hiccup });
      await page.goto('/');
      await showsMarta(page);
    }
    await tell({ reset: true });
    // The member returns to the app. A headless browser never hides a page.
    const askedAgain = page.waitForResponse(/getUser\.php/);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await askedAgain;
    await goToProfile(page);
    await changeTo(page, LEO);
    await showsLeo(page);
    await goToProfile(page);
    await expectAccounts(page, LEO, MARTA);
  });
});

test('shows on the login page that the server refused the session, and keeps the other accounts', async ({ page }) => {
  await signInBoth(page);
  // A page that is left while it is refused tells nobody: the next one enters with the other account.
  await page.goto('about:blank');
  await tell({ user: 'marta', tokens: 'invalid' });
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await expect(page.getByText('Tu sesión ha caducado. Vuelve a entrar.')).toBeVisible();
  await tell({ reset: true });
  await typeLogin(page, 'marta');
  await showsMarta(page);
  await goToProfile(page);
  await expectAccounts(page, LEO, MARTA);
});

test('tells whose account it enters by itself, unless it is that of before', async ({ page }) => {
  await signInBoth(page);
  await page.goto('about:blank');
  await tell({ user: 'marta', tokens: 'invalid' });
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await page.reload();
  await expectToldAccount(page, 'leo');
  await showsLeo(page);

  // The device has lost a part of the session.
  await page.evaluate(() => localStorage.removeItem('recoveryToken'));
  const signIn = page.waitForResponse(/checkUser\.php/);
  await page.reload();
  await signIn;
  await showsLeo(page);
  await goToProfile(page);
  await expectAccounts(page, LEO);
});

for (const { name, endpoint } of [
  { name: "a member's record", endpoint: 'users/getUser.php' },
  { name: 'a new token', endpoint: 'authentication/renewToken.php' },
]) {
  test(`ignores ${name} that arrives after another member has signed in`, async ({ page }) => {
    await signIn(page);
    await showsMarta(page);
    // Nothing else asks there.
    await page.goto('about:blank');
    if (endpoint === 'authentication/renewToken.php') await tell({ user: 'marta', tokens: 'expired' });
    const held = await hold(page, `**/${endpoint}`);
    await page.goto('/user-profile');
    await held.isAsked;
    await tap(page, 'Cerrar sesión', 'Sí');
    await expect(page).toHaveURL('/login');
    await typeLogin(page, 'leo');
    await showsLeo(page);
    await held.answer();
    await page.reload();
    await showsLeo(page);
    await goToProfile(page);
    await expectAccounts(page, LEO);
  });
}

test('books and pays a class, a court and a cart once each, although the token runs out before the last tap', async ({
  page,
}) => {
  const tapLate = async (name: string) => {
    await tell({ user: 'marta', tokens: 'expired' });
    await tap(page, name);
  };
  const book = async () => {
    await tap(page, 'Reservar');
    await tapLate('Confirmar');
    await tap(page, 'Ok');
  };
  const pay = async () => {
    await tapLate('Pagar ahora');
    await payOnPage(page);
    await tapLate('Cerrar');
  };
  await signIn(page);
  await tap(page, 'Nueva reserva', 'Clases dirigidas', 'Día siguiente', 'Día siguiente');
  await page.getByRole('button', { name: /17:30.*Yoga suave/ }).click();
  await book();
  await pay();
  await expect(page.getByRole('button', { name: 'Entradas' })).toBeVisible();

  await page.goto('/dashboard');
  await tap(page, 'Nueva reserva', 'Pádel', 'Día siguiente', 'Día siguiente', 'Día siguiente');
  await page
    .getByRole('button', { name: /^12:30/ })
    .first()
    .click();
  await page.getByRole('button', { name: /^Pádel 1/ }).click();
  await book();
  await pay();
  await expect(page.getByText('Pagado 20€')).toBeVisible();

  await page.goto('/center');
  await tap(page, 'Tienda');
  await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
  await tap(page, 'Añadir al carrito');
  await pay();
  await expect(page.getByText('Compra hecha')).toBeVisible();
  await tap(page, 'Mis pedidos');
  // She had one of each before.
  await expect(page.locator('my-orders-list').getByText('Camiseta Talvo')).toHaveCount(2);
  await page.goto('/user-profile/bookings');
  for (const name of ['Yoga suave', 'Pádel 1'])
    await expect(page.locator('upcoming-booking-card', { has: page.getByText(name, { exact: true }) })).toHaveCount(2);
});

test('shows the next member no page of the one before', async ({ page }) => {
  await signIn(page);
  await showsMarta(page);
  // The first page of this start: later ones are opened on top of it.
  await page.goto('/user-profile/bookings');
  await page.getByRole('button', { name: 'Yoga suave' }).first().click();
  await expect(page).toHaveURL(/session/);
  await goToProfile(page);
  await tap(page, 'Cerrar sesión', 'Sí');
  await typeLogin(page, 'leo');
  await expect(page).toHaveURL('/dashboard');
  await showsLeo(page);
  await expect(page.locator('app-user-bookings')).toHaveCount(0);
});

test('leads nobody to a page of the member before, in a browser that tells nothing of its history', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'));
  await signIn(page);
  await tap(page, 'Mis reservas');
  await page.locator('app-user-bookings').getByRole('button', { name: 'Yoga suave' }).first().click();
  await expect(page).toHaveURL(/session/);
  // The list asks again on the return: refused, it would end the session before the tap.
  const unanswered = new Set<Request>();
  page.on('request', (request) => unanswered.add(request));
  page.on('requestfinished', (request) => unanswered.delete(request));
  page.on('requestfailed', (request) => unanswered.delete(request));
  const isAsked = page.waitForRequest('**/users/getActivities.php');
  await page.goBack();
  await isAsked;
  await expect.poll(() => unanswered.size).toBe(0);
  await expect(page).toHaveURL('/user-profile/bookings');
  await tell({ user: 'marta', tokens: 'invalid' });
  // The profile, the login page and the dashboard take the place of this page, and the class stays behind them.
  await page.locator('footer-menu').getByRole('button').nth(1).click();
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'leo');
  await showsLeo(page);
  await page.evaluate(() => history.forward());
  await expect(page.getByText('Algo ha fallado.')).toBeVisible();
  await expect(page).toHaveURL('/dashboard');
  await expect(page.locator('app-session-view')).toHaveCount(0);
});

for (const username of ['marta', 'lucia', 'diego']) {
  test(`keeps the session and password of ${username} after reloads right after the login`, async ({ page }) => {
    await page.goto('/');
    await typeLogin(page, username);
    await expect(page).toHaveURL('/dashboard');
    await page.reload({ waitUntil: 'domcontentloaded' });
    await page.reload();
    await expect(page.getByText(username).first()).toBeVisible();
    // Without a recovery token the app signs in again with the stored password.
    await page.evaluate(() => localStorage.removeItem('recoveryToken'));
    await page.reload();
    await expect(page).toHaveURL('/dashboard');
    await expect(page.getByText(username).first()).toBeVisible();
  });
}

test.describe('another tab', () => {
  let other: Page;

  test.beforeEach(async ({ page, context }) => {
    await signInBoth(page);
    other = await context.newPage();
    await other.goto('/user-profile/bookings');
    await showsMarta(other);
    await page.bringToFront();
  });

  test('follows an account change at once, but does not reload when a token is renewed', async ({ page }) => {
    await changeTo(page, LEO);
    await showsLeo(other);
    await expect(other.getByText('Yoga suave')).toHaveCount(0);

    await showsLeo(page);
    await other.evaluate(() => Object.assign(window, { isSamePage: true }));
    await tell({ user: 'leo', tokens: 'expired' });
    await page.reload();
    await showsLeo(page);
    expect(await other.evaluate(() => 'isSamePage' in window)).toBe(true);
  });

  test('keeps the session when both renew a token that counts once', async ({ page, context }) => {
    const { promise: isReleased, resolve: release } = Promise.withResolvers<void>();
    const used: (string | null)[] = [];
    await context.route('**/renewToken.php', async (route) => {
      const token = new URLSearchParams(route.request().postData()!).get('recovery_token');
      if (used.includes(token)) return route.fulfill({ json: { status: 451 } });
      used.push(token);
      await isReleased;
      return route.continue();
    });
    // A renewal that breaks off with its page would count too.
    for (const tab of [page, other]) await tab.goto('about:blank');
    await tell({ user: 'marta', tokens: 'expired' });
    for (const tab of [page, other]) await tab.goto('/user-profile/bookings');
    const waiting = () => page.evaluate(async () => (await navigator.locks.query()).pending!.length);
    await expect.poll(waiting).toBe(1);
    release();
    await showsMarta(page);
    await showsMarta(other);
  });

  test('follows a logout', async ({ page }) => {
    await tap(page, 'Cerrar sesión', 'Sí');
    await showsLeo(other);
    await expectToldAccount(page, 'leo');
    await showsLeo(page);
    await goToProfile(page);
    await tap(page, 'Cerrar sesión', 'Sí');
    await expect(other).toHaveURL('/login');
  });
});
