import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';
import { goToProfile } from './accounts.ts';

// A request that is cut.
test.use({ expectedNoise: /Failed to load resource/ });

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
  // Open while that happens.
  await openFromProfile(page, 'Privacidad');
  await expect(toggle(page, 'Mostrar mi nombre')).toHaveClass(/toggle-checked/);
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

  await tap(page, 'Atrás');
  await expect(page).toHaveURL('/user-profile');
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

test('saves only the data that were changed here, and says so only when they arrived', async ({ page, browser }) => {
  const field = (device: Page, name: string) => device.locator('app-edit-profile').getByLabel(name);
  const context = await browser.newContext();
  const other = await context.newPage();
  for (const device of [page, other]) {
    await signIn(device);
    await device.goto('/user-profile/edit-profile');
    await expect(field(device, 'Móvil')).toHaveValue(/\d/);
  }
  await field(other, 'Móvil').fill('699888777');
  await tap(other, 'Guardar');
  await expect(other.getByText('Tus datos están guardados')).toBeVisible();
  await context.close();

  await field(page, 'Población').fill('Gandia');
  await tell({ for: 'users/editUser.php', cut: true, times: 1 });
  await tap(page, 'Guardar');
  await expect(page.getByText('Algo ha fallado. Inténtalo de nuevo.')).toBeVisible();
  await tap(page, 'Guardar');
  await expect(page.getByText('Tus datos están guardados')).toBeVisible();
  await page.reload();
  await expect(field(page, 'Población')).toHaveValue('Gandia');
  await expect(field(page, 'Móvil')).toHaveValue('699888777');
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

  await toggle(page, 'Mostrar mi nombre').click();
  // Another app comes to the front, and this one may never be seen again.
  const saved = page.waitForResponse('**/saveUserPrivacySettings.php');
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await saved;
  await page.goto('/user-profile/privacy-settings');
  await expect(toggle(page, 'Mostrar mi nombre')).not.toHaveClass(/toggle-checked/);

  // Back from the profile leads to the page before it, not to the profile once more.
  await page.goto('/user-profile');
  await openFromProfile(page, 'Comunicaciones');
  await tap(page, 'Atrás');
  await expect(page).toHaveURL('/user-profile');
  await page.goBack();
  await expect(page).toHaveURL('/user-profile/privacy-settings');
});
