import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';
import { goToProfile } from './accounts.ts';

const choice = (page: Page, name: string) => page.locator('ion-select:visible', { hasText: name });
const toggle = (page: Page, name: string) => page.locator('ion-toggle:visible', { hasText: name });

async function openFromProfile(page: Page, name: string): Promise<void> {
  await page.locator('profile-section').getByRole('button', { name, exact: true }).click();
}

test('edits the profile, in another language then', async ({ page }) => {
  await signIn(page);
  await goToProfile(page);
  await openFromProfile(page, 'Editar perfil');
  await page.getByLabel(/^Nombre \*/).fill('Martina');
  await choice(page, 'Idioma').click();
  await page.getByRole('radio', { name: 'English' }).click();
  // What was typed before stays.
  await expect(page.getByLabel(/^First name \*/)).toHaveValue('Martina');
  await page.getByRole('button', { name: 'Save', exact: true }).dblclick();
  await expect(page.locator('ion-toast')).toBeVisible();
  await tap(page, 'Back');
  await expect(page.getByRole('heading', { name: 'Martina Soler Vidal' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Martina Soler Vidal' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
});

test('looking at the settings keeps what the member has chosen on another device', async ({ page, browser }) => {
  await signIn(page);
  await goToProfile(page);
  const context = await browser.newContext();
  const other = await context.newPage();
  await signIn(other);
  await other.goto('/user-profile/privacy-settings');
  await toggle(other, 'Mostrar mi nombre').click();
  await tap(other, 'Atrás');
  await expect(other.getByText('Cambios guardados')).toBeVisible();
  await other.goto('/user-profile/communication-settings');
  await toggle(other, 'Recibir correos').click();
  await tap(other, 'Atrás');
  await expect(other.getByText('Cambios guardados')).toBeVisible();
  await context.close();

  for (const [name, setting] of [
    ['Privacidad', 'Mostrar mi nombre'],
    ['Comunicaciones', 'Recibir correos'],
  ]) {
    await openFromProfile(page, name);
    await expect(toggle(page, setting)).not.toHaveClass(/toggle-checked/);
    await tap(page, 'Atrás');
    await expect(page).toHaveURL('/user-profile');
    await openFromProfile(page, name);
    await expect(toggle(page, setting)).not.toHaveClass(/toggle-checked/);
    await tap(page, 'Atrás');
  }
});

test('saves settings however their page is left', async ({ page }) => {
  await signIn(page);
  await goToProfile(page);
  await openFromProfile(page, 'Comunicaciones');
  await toggle(page, 'Recibir correos').click();
  await expect(toggle(page, 'Chats')).toHaveClass(/toggle-disabled/);
  await tap(page, 'Atrás');
  await expect(page.getByText('Cambios guardados')).toBeVisible();

  await openFromProfile(page, 'Privacidad');
  await toggle(page, 'Recibir mensajes').click();
  await page.goBack();
  await expect(page).toHaveURL('/user-profile');
  await expect(page.locator('ion-loading')).toHaveCount(0);

  await tell({ for: 'users/editCommunicationSettings.php', body: { status: 400, error: 5 }, times: 1 });
  await openFromProfile(page, 'Comunicaciones');
  await expect(toggle(page, 'Recibir correos')).not.toHaveClass(/toggle-checked/);
  await toggle(page, 'Recibir correos').click();
  await tap(page, 'Atrás', 'Ok');
  await expect(page).toHaveURL('/user-profile');
  await page.goto('/user-profile/communication-settings');
  await expect(toggle(page, 'Recibir correos')).not.toHaveClass(/toggle-checked/);
  await page.goto('/user-profile/privacy-settings');
  await expect(toggle(page, 'Recibir mensajes')).not.toHaveClass(/toggle-checked/);
  await expect(toggle(page, 'Mostrar mi nombre')).toHaveClass(/toggle-checked/);

  // Back from the profile leads to the page before it, not to the profile once more.
  await page.goto('/user-profile');
  await openFromProfile(page, 'Comunicaciones');
  await tap(page, 'Atrás');
  await expect(page).toHaveURL('/user-profile');
  await page.goBack();
  await expect(page).toHaveURL('/user-profile/privacy-settings');
});
