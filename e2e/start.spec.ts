import { expect, expectNoNotice, signIn, tap, tell, test, typeLogin } from './app.ts';

test('signs in, shows the next bookings, and keeps the session after a reload', async ({ page }) => {
  const asked: string[] = [];
  page.on('request', (request) => {
    const [, endpoint] = /\/api\/([^?]+)/.exec(request.url()) ?? [];
    if (endpoint) asked.push(endpoint);
  });
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await page.waitForLoadState('networkidle');
  asked.length = 0;
  await typeLogin(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  for (const booking of ['Yoga suave', 'Pádel 1', 'Spinning']) {
    await expect(page.getByRole('button', { name: booking }).first()).toBeVisible();
  }
  await expectNoNotice(page);

  const timeToPay = page.locator('booking-card', { hasText: 'Yoga suave' }).getByText(/^\d+:\d\d$/);
  const before = await timeToPay.textContent();
  await expect(timeToPay).not.toHaveText(before!);
  expect(new Set(asked).size, `asked twice: ${asked}`).toBe(asked.length);

  // The last step of a sign-in.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('appVersion'))).not.toBeNull();
  asked.length = 0;
  await page.reload();
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await page.waitForLoadState('networkidle');
  expect(new Set(asked).size, `asked twice: ${asked}`).toBe(asked.length);
  expect(asked[0], 'while the page is being loaded').toBe('users/getUserFutureBookings.php');
  await expectNoNotice(page);
});

for (const { device, username, size, login, home } of [
  { device: 'es-ES', username: 'marta', size: { width: 1280, height: 800 }, login: 'Entrar', home: 'Reservas' },
  { device: 'en-GB', username: 'emma', size: { width: 390, height: 844 }, login: 'Log in', home: 'Bookings' },
  { device: 'en-GB', username: 'marta', size: { width: 390, height: 844 }, login: 'Log in', home: 'Reservas' },
]) {
  test.describe(`on a device in ${device}`, () => {
    test.use({ locale: device, viewport: size });

    test(`uses the device's language, then that of ${username}`, async ({ page }) => {
      const expectTexts = async () => expect(page.getByText(/[a-z]_[a-z]|^[a-z]+\.\w/i)).toHaveCount(0);
      await page.goto('/');
      await expect(page.getByRole('button', { name: login })).toBeVisible();
      await expectTexts();
      await typeLogin(page, username);
      await expect(page.getByRole('button', { name: home, exact: true })).toBeVisible();
      await expect(page.getByText('Yoga suave').first()).toBeVisible();
      await expectTexts();
    });
  });
}

test('renews an expired token, and opens the login page when the token is refused', async ({ page }) => {
  await signIn(page);
  await tell({ user: 'marta', tokens: 'expired' });
  await page.reload();
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await tell({ user: 'marta', tokens: 'invalid' });
  await page.reload();
  await expect(page).toHaveURL('/login');
});

test("shows the QR code and the reader's answer", async ({ page }) => {
  await signIn(page);
  await tap(page, 'Tu código QR');
  await expect(page.getByRole('dialog', { name: 'Tu código QR' })).toBeVisible();
  await expect(page.frameLocator('iframe').getByText('Marta Soler Vidal')).toBeVisible();
  await expect(async () => {
    await tell({ user: 'marta', reader: 'open' });
    await expect(page.getByText('Ya puedes entrar')).toBeVisible({ timeout: 500 });
  }).toPass();
});
