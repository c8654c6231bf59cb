import type { Command } from '../back-office/control.ts';
import {
  add,
  changePassword,
  changeTo,
  expectAccounts,
  expectToldAccount,
  goToProfile,
  LEO,
  MARTA,
  readNewPassword,
  signInBoth,
} from './accounts.ts';
import { expect, signIn, tap, tell, test, typeLogin } from './app.ts';

const REFUSED = 'No hemos podido entrar en esa cuenta. Vuelve a intentarlo; si su contraseña ha cambiado, añádela de nuevo.';

test('adds an account, switches between both, and logs out of one after the other', async ({ page }) => {
  await signInBoth(page);
  await changeTo(page, LEO);
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Fuerza total').first()).toBeVisible();
  await goToProfile(page);
  await expectAccounts(page, LEO, MARTA);
  await tap(page, 'Cerrar sesión', 'Sí');
  await expectToldAccount(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await goToProfile(page);
  await expectAccounts(page, MARTA);
  await tap(page, 'Cerrar sesión', 'Sí');
  await expect(page).toHaveURL('/login');
});

test('allows another try after a wrong password, and keeps an account with the same e-mail address', async ({ page }) => {
  await signIn(page, 'leo');
  await goToProfile(page);
  await tap(page, 'Añadir cuenta');
  await add(page, 'marta@correo.example', 'marta-2028');
  await expect(page.getByText(REFUSED)).toBeVisible();
  await tap(page, 'Ok');
  await add(page, 'marta@correo.example', 'marta-2027');
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await goToProfile(page);
  await expectAccounts(page, LEO, MARTA);
});

test('shows why a blocked account cannot be added', async ({ page }) => {
  await signIn(page, 'leo');
  await goToProfile(page);
  await tap(page, 'Añadir cuenta');
  await add(page, 'raul');
  await expect(page.getByText('Tu acceso está bloqueado. Habla con tu centro para recuperarlo.')).toBeVisible();
  await expect(page.locator('ion-alert')).toHaveCount(1);
  await tap(page, 'Ok', 'Cerrar');
  await expectAccounts(page, LEO);
});

test('removes a stored account whose password no longer works, and keeps the current session', async ({ page }) => {
  await signInBoth(page);
  await tell({ for: 'users/checkUser.php', body: { status: 400, error: 1 }, times: 1 });
  await changeTo(page, LEO);
  await tap(page, 'Ok');
  await expectAccounts(page, MARTA);
});

test('returns to an account whose password was changed in another tab', async ({ page, context }) => {
  await signInBoth(page);
  const other = await context.newPage();
  await other.goto('/user-profile/edit-profile');
  await changePassword(other, 'marta-2027', 'marta-2028');
  await page.bringToFront();
  await changeTo(page, LEO);
  await expect(page.getByText('Fuerza total').first()).toBeVisible();
  await goToProfile(page);
  await changeTo(page, MARTA);
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
});

for (const { edition, baseURL, username } of [
  { edition: 'of one centre', baseURL: 'http://localhost:4200', username: 'marta' },
  { edition: 'for many centres', baseURL: 'http://localhost:4201', username: 'noa@correo.example' },
]) {
  test.describe(`in the edition ${edition}`, () => {
    test.use({ baseURL });

    test('who has forgotten the password signs in with a new one', async ({ page }) => {
      await page.goto('/');
      await tap(page, '¿Has olvidado tu contraseña?');
      await page.getByLabel('Usuario o correo electrónico').fill(username);
      await tap(page, 'Enviar correo', 'Ok');
      await expect(page.locator('ion-modal')).toHaveCount(0);
      const password = await readNewPassword(page);
      await page.goto('/');
      await typeLogin(page, username, password);
      await expect(page).not.toHaveURL('/login');
    });
  });
}

test.describe('when an account change fails', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  for (const { name, command } of [
    { name: 'at once', command: { cut: true } },
    { name: 'before the member is known', command: { for: 'users/getUser.php', cut: true } },
    { name: 'before the centre is known', command: { for: 'application/getApplication.php', http: 500 } },
  ] satisfies { name: string; command: Command }[]) {
    test(`${name}, the session and both accounts are kept`, async ({ page }) => {
      await signInBoth(page);
      await tell(command);
      await changeTo(page, LEO);
      await expect(page.getByText(REFUSED)).toBeVisible();
      await tell({ reset: true });
      await tap(page, 'Ok');
      await expectAccounts(page, LEO, MARTA);
      await page.reload();
      await expect(page.getByRole('heading', { name: 'Marta Soler Vidal' })).toBeVisible();
      await changeTo(page, LEO);
      await expect(page.getByText('Fuerza total').first()).toBeVisible();
    });
  }
});

test.describe('without network', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('logs out of one account, and signs in with the other when the network is back', async ({ page }) => {
    await signInBoth(page);
    await tell({ cut: true });
    await tap(page, 'Cerrar sesión', 'Sí');
    await expect(page).toHaveURL('/login');
    await tell({ reset: true });
    await page.reload();
    await expectToldAccount(page, 'leo');
    await expect(page.getByText('Fuerza total').first()).toBeVisible();
    await goToProfile(page);
    await expectAccounts(page, LEO);
  });
});

test('keeps both accounts when a maintenance starts during the change', async ({ page }) => {
  await signInBoth(page);
  await tell({ for: 'users/getUser.php', status: 503 });
  await changeTo(page, LEO);
  await expect(page.getByText('Estamos actualizando')).toBeVisible();
  await tell({ reset: true });
  await page.reload();
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await goToProfile(page);
  await expectAccounts(page, LEO, MARTA);
});
