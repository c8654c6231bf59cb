import { collectToasts, expect, payUnheard, signIn, tap, tell, test, typeLogin } from './app.ts';

for (const { name, username, password, told } of [
  { name: 'a wrong password', username: 'marta', password: 'marta-2028', told: 'Revisa tu usuario y tu contraseña.' },
  { name: 'a blocked account', username: 'raul', told: 'Tu acceso está bloqueado. Habla con tu centro para recuperarlo.' },
  { name: 'staff', username: 'elena', told: 'Entra con una cuenta de socio.' },
]) {
  test(`shows a message for ${name} and allows another try`, async ({ page }) => {
    await page.goto('/');
    await typeLogin(page, username, password);
    await expect(page.getByText(told).first()).toBeVisible();
    await expect(page).toHaveURL('/login');
    if (name === 'a blocked account') await tap(page, 'Ok');
    await typeLogin(page, 'marta');
    await expect(page).toHaveURL('/dashboard');
  });
}

test.describe('when requests fail', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('shows that there is no connection, and signs in when it is back', async ({ page, context }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Entrar' }).waitFor();
    await context.setOffline(true);
    await typeLogin(page, 'marta');
    await expect(page.getByRole('alert')).toHaveText('Parece que no tienes conexión a internet');
    await context.setOffline(false);
    await typeLogin(page, 'marta');
    await expect(page).toHaveURL('/dashboard');
  });

  test('opens what a round button stands for, once the connection is back', async ({ page, context }) => {
    await signIn(page);
    await tap(page, 'Mis reservas', 'Cumpleaños con pádel');
    await expect(page.getByRole('button', { name: 'Asistentes' })).toBeVisible();
    await context.setOffline(true);
    await tap(page, 'Asistentes');
    await expect(page.locator('ion-toast')).toHaveCount(1);
    await context.setOffline(false);
    await tap(page, 'Asistentes');
    await expect(page.getByRole('dialog')).toBeVisible();
  });

  test('shows a failed request, not an empty list of bookings', async ({ page }) => {
    // The sign-in asks for them, and then the page, which tells nobody of the first try.
    await page.goto('/');
    const toasts = await collectToasts(page);
    await tell({ for: 'users/getUserFutureBookings.php', http: 500, times: 1 });
    await typeLogin(page, 'marta');
    await expect(page.getByText('Yoga suave').first()).toBeVisible();
    expect(await toasts()).toEqual([]);
    await tell({ for: 'users/getUserFutureBookings.php', http: 500, times: 2 });
    await page.reload();
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByText('Yoga suave').first()).toBeVisible();
  });

  test('keeps the session when a token renewal fails', async ({ page }) => {
    await signIn(page);
    await expect(page.getByText('Yoga suave').first()).toBeVisible();
    await tell({ user: 'marta', tokens: 'expired' });
    await tell({ for: 'authentication/renewToken.php', cut: true });
    await tap(page, 'Mis reservas');
    await expect(page.getByRole('button', { name: 'Volver a intentarlo' })).toBeVisible();
    await tell({ reset: true });
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByText('Sala azul').first()).toBeVisible();
  });
});

test('sends one login request on a double click', async ({ page }) => {
  await page.goto('/');
  await page.waitForLoadState('networkidle');
  await tell({ delay: 500 });
  let checks = 0;
  page.on('request', (request) => {
    if (request.url().endsWith('users/checkUser.php')) checks++;
  });
  await page.getByLabel('Nombre de usuario').fill('marta');
  await page.getByLabel('Contraseña', { exact: true }).fill('marta-2027');
  await page.getByRole('button', { name: 'Entrar' }).dblclick();
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  expect(checks).toBe(1);
});

test('shows the maintenance page, and leaves it afterwards', async ({ page }) => {
  await tell({ status: 503 });
  // A late answer would bring the page back.
  await page.goto('/', { waitUntil: 'networkidle' });
  await expect(page.getByText('Estamos actualizando')).toBeVisible();
  await tell({ reset: true });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await typeLogin(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
});

test('what is changed during maintenance was not done, and the maintenance page alone says so', async ({ page }) => {
  const isMaintained = page.getByText('Estamos actualizando');
  await page.goto('/');
  await typeLogin(page, 'lucia');
  await expect(page.getByText('Condiciones del servicio')).toBeVisible();
  const toasts = await collectToasts(page);
  await tell({ status: 503 });
  await tap(page, 'Aceptar');
  await expect(isMaintained).toBeVisible();
  await expect(page.getByText('Condiciones del servicio')).toBeHidden();
  await tell({ reset: true });
  await tap(page, 'Volver a intentarlo');
  await expect(page.getByText('Condiciones del servicio')).toBeVisible();
  expect(await toasts()).toEqual([]);
});

test.describe('a payment that ends during maintenance', () => {
  test.use({ expectedNoise: /ERR_/ });

  test('is told as soon as somebody knows', async ({ page }) => {
    await signIn(page);
    await page.goto('/center');
    await tap(page, 'Tienda');
    await page.locator('pos-item-card', { hasText: 'Camiseta Talvo' }).click();
    await tap(page, 'Añadir al carrito', 'Pagar ahora');
    await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
    await tell({ status: 503 });
    await payUnheard(page);
    await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
    // Ends the rule before it; the demo data stay.
    await tell({ delay: 0 });
    await tap(page, 'Comprobar');
    await expect(page.locator('ion-toast')).toContainText('Compra hecha');
    await tap(page, 'Volver a intentarlo');
    await expect(page).toHaveURL('/dashboard');
  });
});
