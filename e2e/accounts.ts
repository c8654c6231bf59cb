import type { Page } from '@playwright/test';
import { expect, signIn, tap } from './app.ts';

export async function goToProfile(page: Page): Promise<void> {
  await page.locator('footer-menu').getByRole('button').nth(1).click();
  await expect(page).toHaveURL('/user-profile');
}

export async function add(page: Page, username: string, password = `${username}-2027`): Promise<void> {
  const modal = page.locator('add-account-modal');
  await modal.getByLabel('Usuario o correo electrónico').fill(username);
  await modal.getByLabel('Contraseña', { exact: true }).fill(password);
  await tap(page, 'Añadir esta cuenta');
}

export async function changeTo(page: Page, account: string): Promise<void> {
  await tap(page, 'Cambiar cuenta', account, 'Confirmar');
}

export async function expectAccounts(page: Page, ...accounts: string[]): Promise<void> {
  await tap(page, 'Cambiar cuenta');
  await expect(page.locator('accounts-dialog li')).toHaveText(accounts);
  await page.keyboard.press('Escape');
  await expect(page.locator('accounts-dialog')).toHaveCount(0);
}

/** Reads whose account the app has entered by itself. */
export async function expectToldAccount(page: Page, username: string): Promise<void> {
  await expect(page.getByText(`Ahora usas la cuenta: ${username}`)).toBeVisible();
  await tap(page, 'Ok');
}

/** Chooses a new password on the open page of the profile. */
export async function changePassword(page: Page, from: string, to: string): Promise<void> {
  await page.locator('form-item#password').click();
  await page.getByLabel('Contraseña actual').fill(from);
  for (const label of ['Contraseña nueva', 'Repite la contraseña']) await page.getByLabel(label).fill(to);
  await tap(page, 'Guardar');
  await expect(page.locator('password-modal')).toHaveCount(0);
}

/** Opens the newest message with a new password, and reads it there. */
export async function readNewPassword(page: Page): Promise<string> {
  await page.goto('http://localhost:4210/mailbox');
  await page.getByRole('link', { name: 'Tu nueva contraseña' }).first().click();
  return (await page.getByText('Entra con esta contraseña').textContent())!.split(': ')[1]!;
}

export const MARTA = 'Marta Soler Vidal - marta';
export const LEO = 'Leo Ferrer Soler - leo';

/** Signs in as Marta, with Leo as a second stored account. */
export async function signInBoth(page: Page): Promise<void> {
  await signIn(page, 'leo');
  await goToProfile(page);
  await tap(page, 'Añadir cuenta');
  await add(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await goToProfile(page);
}
