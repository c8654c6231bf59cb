import type { Page } from '@playwright/test';
import { add, changePassword, changeTo, expectAccounts, goToProfile, MARTA } from './accounts.ts';
import { expect, signIn, tap, tell, test, typeLogin } from './app.ts';

/** The generic edition, which `npm test` builds beside the other. */
test.use({ baseURL: 'http://localhost:4201' });

/** Of the newest dashboard: while a page comes in, the one before is still there. */
const head = (page: Page) => page.locator('app-dashboard .strip p').last();

async function expectToBe(page: Page, username: string, center: string): Promise<void> {
  await expect(page).toHaveURL('/dashboard');
  await expect(head(page)).toHaveText(`${username} ${center}`);
}

async function changeCenter(page: Page, from: string, to: string): Promise<void> {
  await goToProfile(page);
  await chooseCenter(page, from, to);
}

async function chooseCenter(page: Page, from: string, to: string): Promise<void> {
  // The page of the centre before may still be leaving.
  await page.locator('app-user-profile').last().getByRole('button', { name: from }).click();
  await page.locator('tesklink-accounts-dialog').getByRole('button', { name: to }).click();
}

/** The account with which noa enters a centre where she has two. */
async function enterAncla(page: Page, username: string): Promise<void> {
  await page.getByRole('button', { name: /^Ancla Box/ }).click();
  await page.getByRole('button', { name: username }).click();
  await expectToBe(page, username, 'Ancla Box');
}

test.describe('a member of many centres', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('enters one of them, goes on to another and joins a new one', async ({ page }) => {
    await page.goto('/');
    await typeLogin(page, 'noa');
    await expect(page).toHaveURL('/select-center');
    await page.getByRole('button', { name: /^Estudio Calma/ }).click();
    await expect(page.getByText('Tu acceso está bloqueado.')).toBeVisible();
    await tap(page, 'Ok');
    await enterAncla(page, 'jara.ancla');

    // The tokens of the other accounts have run out since the sign-in.
    await tell({ user: 'noa.talvo', tokens: 'expired' });
    await changeCenter(page, 'Ancla Box', 'Talvo');
    await expectToBe(page, 'noa.talvo', 'Talvo');

    await tell({ for: 'users/getUser.php', cut: true });
    await changeCenter(page, 'Talvo', 'Ancla Box');
    await page.getByRole('button', { name: 'noa.ancla' }).click();
    await expect(page.getByText('No hemos podido entrar en esa cuenta.')).toBeVisible();
    await tell({ reset: true });
    await tap(page, 'Ok');

    await chooseCenter(page, 'Talvo', 'Añadir un centro');
    await expect(page).toHaveURL('/select-center');
    await page.locator('app-select-center custom-back-button').click();
    await expect(page).toHaveURL('/user-profile');
    await changeCenter(page, 'Talvo', 'Añadir un centro');
    await page.getByLabel('Buscar').fill('faro');
    await expect(page.getByRole('button', { name: /^Club Ribera/ })).toHaveCount(0);
    await tell({ for: 'tesklink/user/createTeskAccountAndBind', lost: true });
    await page.getByRole('button', { name: /^Box Faro/ }).click();
    await tap(page, 'Confirmar');
    await expect(head(page)).toContainText('Box Faro');
    await page.reload();
    await expect(head(page)).toContainText('Box Faro');
  });
});

for (const { name, password } of [
  { name: 'with the same password', password: 'benito-2027' },
  { name: 'with another password', password: 'benito-2028' },
]) {
  test(`the cross-centre account of a member of one centre, ${name}, leads to its centres`, async ({ page }) => {
    await page.goto('/');
    await typeLogin(page, 'benito');
    const form = page.locator('sign-up-modal');
    for (const label of ['Contraseña *', 'Repite la contraseña *']) await form.getByLabel(label, { exact: true }).fill(password);
    await tap(page, 'Crear cuenta', 'Ok');
    await expect(form).toHaveCount(0);
    await goToProfile(page);
    await tap(page, 'Añadir cuenta');
    await add(page, 'benito', password);
    if (password === 'benito-2027') {
      await expect(page.getByText('Esta cuenta ya está guardada en este teléfono.')).toBeVisible();
      await tap(page, 'Ok');
      await add(page, 'marta');
      await expectToBe(page, 'marta', 'Talvo');
      await goToProfile(page);
      await changeTo(page, 'Benito Esteve Roig - benito');
    }
    await expectToBe(page, 'benito', 'Ancla Box');
    await changeCenter(page, 'Ancla Box', 'Añadir un centro');
    await page.getByRole('button', { name: /^Club Ribera/ }).click();
    await tap(page, 'Confirmar');
    await expect(head(page)).toContainText('Club Ribera');
    await page.reload();
    await changeCenter(page, 'Club Ribera', 'Ancla Box');
    await expectToBe(page, 'benito', 'Ancla Box');
  });
}

test('a password changed elsewhere leaves the centre, the list of centres and the account as they are', async ({ page }) => {
  await page.goto('/');
  await typeLogin(page, 'noa');
  await enterAncla(page, 'noa.ancla');
  await tell({ for: 'users/checkUser.php', body: { status: 400, error: 1 } });
  await tell({ user: 'noa.talvo', tokens: 'invalid' });
  await changeCenter(page, 'Ancla Box', 'Talvo');
  await expect(page.getByText('si su contraseña ha cambiado, añádela de nuevo')).toBeVisible();
  await tap(page, 'Ok');
  await tell({ reset: true });
  await expectAccounts(page, 'Noa Serra Pla - noa');
  await chooseCenter(page, 'Ancla Box', 'Talvo');
  await expectToBe(page, 'noa.talvo', 'Talvo');
});

test('who chooses an account that was deleted elsewhere stays where they are', async ({ page, browser }) => {
  const [one, other] = [page, await (await browser.newContext()).newPage()];
  for (const device of [one, other]) {
    await device.goto('/');
    await typeLogin(device, 'noa');
    await device.getByRole('button', { name: /^Talvo/ }).click();
    await expectToBe(device, 'noa.talvo', 'Talvo');
  }
  await other.goto('/user-profile/delete-account');
  await other.getByRole('button', { name: 'jara.ancla' }).click();
  await other.getByRole('slider').fill('100');
  await tap(other, 'Eliminar la cuenta');
  await expect(other.getByText('Cuenta eliminada')).toBeVisible();

  await changeCenter(one, 'Talvo', 'Ancla Box');
  await one.getByRole('button', { name: 'jara.ancla' }).click();
  await expect(one.getByText('Ya no puedes entrar en esa cuenta.')).toBeVisible();
  await tap(one, 'Ok');
  await expect(one).toHaveURL('/user-profile');
  // Only one account is left to choose there.
  await chooseCenter(one, 'Talvo', 'Ancla Box');
  await expectToBe(one, 'noa.ancla', 'Ancla Box');
});

test.describe('when answers get lost', () => {
  test.use({ expectedNoise: /ERR_/ });

  test('another try to sign up says that the account may be there already, and it joins a first centre', async ({ page }) => {
    await page.goto('/');
    await tap(page, 'Crea tu cuenta');
    const person = { 'Nombre de usuario': 'lucia.nueva', Contraseña: 'secreta', 'Repite la contraseña': 'secreta' };
    const more = { Nombre: 'Lucía', Apellidos: 'Nueva', 'Correo electrónico': 'lucia@nueva.example' };
    for (const [label, value] of Object.entries({ ...person, ...more })) {
      await page.getByLabel(`${label} *`, { exact: true }).fill(value);
    }
    await page.getByLabel('Fecha de nacimiento *', { exact: true }).click();
    for (const part of ['1990', 'MAR', '10']) {
      await page.locator('.mat-calendar-body-cell').getByText(part, { exact: true }).click();
    }
    await tell({ for: 'tesklink/user/createAccount', lost: true, times: 1 });
    await tap(page, 'Crear cuenta');
    await expect(page.getByRole('alert')).toContainText('Puede que tu cuenta ya esté creada');
    await tap(page, 'Crear cuenta');
    await expect(page.locator('ion-alert')).toContainText('Puede que esa cuenta ya sea tuya. Prueba a entrar con ella.');
    await tap(page, 'Ok', 'Cerrar');
    await typeLogin(page, 'lucia.nueva', 'secreta');
    await expect(page).toHaveURL('/select-center');
    await page.getByRole('button', { name: /^Box Faro/ }).click();
    await tap(page, 'Confirmar');
    await expect(head(page)).toContainText('Box Faro');
    await page.reload();
    await expect(head(page)).toContainText('Box Faro');
  });

  test('a new user name and password lead to all centres', async ({ page }) => {
    await page.goto('/');
    await typeLogin(page, 'noa');
    await enterAncla(page, 'noa.ancla');
    await goToProfile(page);
    await tap(page, 'Editar perfil');
    await page.locator('form-item#username').click();
    await page.locator('username-modal').getByLabel('Nombre de usuario').fill('noa.serra');
    await tell({ for: 'tesklink/secure/user/changeUsername', lost: true, times: 1 });
    await tap(page, 'Guardar usuario');
    await expect(page.locator('username-modal')).toHaveCount(0);
    await tell({ for: 'tesklink/secure/user/changePassword', lost: true, times: 1 });
    await changePassword(page, 'noa-2027', 'serra-2027');
    await tap(page, 'Atrás', 'Cerrar sesión', 'Sí');
    await expect(page).toHaveURL('/login');
    await typeLogin(page, 'noa.serra', 'serra-2027');
    await enterAncla(page, 'noa.ancla');
  });
});

test('signs in once, however many tabs are open', async ({ page, context }) => {
  const other = await context.newPage();
  for (const tab of [other, page]) await tab.goto('/');
  await typeLogin(page, 'noa');
  await expect(other).toHaveURL('/select-center');
  let signIns = 0;
  for (const tab of [other, page]) tab.on('request', (request) => void (request.url().endsWith('checkUser.php') && signIns++));
  await enterAncla(page, 'noa.ancla');
  await expect(other.getByRole('button', { name: /^Ancla Box/ })).toBeVisible();
  expect(signIns).toBe(0);
});

test('leaves the choice of centre for the account before, and forgets neither', async ({ page }) => {
  await signIn(page);
  await goToProfile(page);
  await tap(page, 'Añadir cuenta');
  await add(page, 'noa');
  await expect(page).toHaveURL('/select-center');
  await page.locator('app-select-center custom-back-button').click();
  await expectToBe(page, 'marta', 'Talvo');
  await goToProfile(page);
  await expectAccounts(page, MARTA, 'Noa Serra Pla - noa');
});

test('whoever waits in an open list books the place that came free', async ({ page }) => {
  await page.goto('/');
  await typeLogin(page, 'noa');
  await enterAncla(page, 'noa.ancla');
  await page.locator('booking-card', { hasText: 'En lista de espera' }).click();
  await tap(page, 'Reservar', 'Confirmar', 'Ok');
  await expect(page.getByText('Tienes plaza')).toBeVisible();
});
