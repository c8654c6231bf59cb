import type { Page } from '@playwright/test';
import { collectToasts, count, expect, signIn, tap, tell, test, typeLogin } from './app.ts';

async function draw(page: Page): Promise<void> {
  const pad = page.locator('signature-component canvas').last();
  // Waits until the pad is shown and stands still.
  await pad.hover({ position: { x: 40, y: 50 } });
  const box = (await pad.boundingBox())!;
  await page.mouse.down();
  await page.mouse.move(box.x + 180, box.y + 70, { steps: 8 });
  await page.mouse.up();
}

async function confirmDeletion(page: Page, ...accounts: RegExp[]): Promise<void> {
  const question = page.locator('slide-dialog');
  await expect(question.getByRole('listitem')).toHaveText(accounts);
  await question.getByRole('slider').fill('100');
  await question.getByRole('button').dblclick();
}

test.describe('without an answer', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('signs by finger once, and sends again only what is open', async ({ page }) => {
    await signIn(page);
    await page.goto('/user-profile/documents');
    await tap(page, 'Aceptar y firmar todos');
    const button = page.getByRole('button', { name: 'Firmar todos' });
    await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
    await page.getByPlaceholder('Nombre y apellidos').fill('M');
    await expect(button).toBeEnabled();
    await page.getByPlaceholder('Nombre y apellidos').fill('');
    await expect(button).toBeDisabled();
    await page.locator('ion-segment-button', { hasText: 'Dibujar' }).click();
    await expect(button).toBeDisabled();
    await draw(page);
    await tell({ for: 'documents/signDocument.php', lost: true });
    await tell({ for: 'documents/acceptDocument.php', cut: true, times: 1 });
    const toasts = await collectToasts(page);
    await button.dblclick();
    // Signed without an answer: only the other document is left.
    await expect(page.getByRole('heading', { name: 'Normas de la travesía a nado' })).toBeVisible();
    await expect(page.locator('signature-component')).toHaveCount(0);
    await expect.poll(toasts).toEqual(['Algo ha fallado. Inténtalo de nuevo.']);
    const requests = count(page, 'documents/acceptDocument.php');
    await tell({ for: 'documents/acceptDocument.php', lost: true, times: 1 });
    await tell({ for: 'users/1201/documents', cut: true, times: 1 });
    await tap(page, 'Aceptar', 'Comprobar');

    await expect(page).toHaveURL('/user-profile/documents');
    expect([requests(), (await toasts()).length]).toEqual([1, 1]);
    await expect(page.locator('document-row', { hasText: 'Cesión de imagen' })).toHaveCount(1);
    await expect(page.getByText('Pendientes')).toHaveCount(0);
    await page.getByRole('button', { name: 'Leer: Cesión de imagen' }).click();
    await expect(page.locator('document-info img')).toBeVisible();
  });

  test('keeps the terms and documents of a new member open until they have arrived', async ({ page }) => {
    await signIn(page, 'lucia');
    const failure = page.getByText('Algo ha fallado. Inténtalo de nuevo.');
    await tell({ for: 'users/acceptCorvixTerms.php', status: 503, times: 1 });
    await tap(page, 'Aceptar');
    await tap(page, 'Volver a intentarlo');
    await tell({ for: 'users/acceptCorvixTerms.php', cut: true, times: 1 });
    await tap(page, 'Aceptar');
    await expect(failure).toBeVisible();
    await tap(page, 'Aceptar');
    await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
    await page.getByPlaceholder('Nombre y apellidos').fill('Lucía Navarro');
    await tell({ for: 'documents/signDocument.php', body: { status: 400, error: 29 }, times: 1 });
    await tap(page, 'Firmar todos');
    await expect(page.getByText('La firma no es válida. Firma otra vez.')).toBeVisible();
    await tell({ for: 'documents/signDocument.php', cut: true, times: 1 });
    await tap(page, 'Aceptar y firmar');
    await expect(failure).toBeVisible();
    await tap(page, 'Aceptar y firmar');
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await page.reload();
    await expect(page.locator('app-dashboard')).toContainText('lucia');
  });

  test('deletes an account, and however the result is closed, its session ends', async ({ page }) => {
    await signIn(page, 'demo');
    await page.goto('/user-profile/delete-account');
    await tap(page, 'Sí, eliminar');
    await tell({ for: 'users/removeAccount.php', lost: true });
    await confirmDeletion(page, /demo/);
    await expect(page.getByText('Cuenta eliminada')).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(page).toHaveURL('/login');
    await typeLogin(page, 'demo');
    await expect(page.getByRole('button', { name: 'Entrar' })).toBeEnabled();
    await expect(page).toHaveURL('/login');
  });
});

test('an account with something open stays, and says why', async ({ page }) => {
  await signIn(page);
  await page.goto('/user-profile/delete-account');
  await tap(page, 'Sí, eliminar');
  await confirmDeletion(page, /Marta Soler Vidal\s+marta/);
  await expect(page.getByText('Tienes pagos pendientes.')).toBeVisible();
  await tap(page, 'Aceptar');
  await expect(page).toHaveURL('/user-profile/delete-account');
});

test.describe('in a generic edition', () => {
  test.use({ baseURL: 'http://localhost:4201', expectedNoise: /Failed to load resource/ });

  test('deletes one account of a cross-centre member, then all that can go, and goes on with the one that stays', async ({
    page,
  }) => {
    await page.goto('/');
    await typeLogin(page, 'noa');
    await page.getByRole('button', { name: /^Talvo/ }).click();
    await expect(page).toHaveURL('/dashboard');
    await page.goto('/user-profile/delete-account');
    await tell({ for: 'users/removeAccount.php', lost: true, times: 1 });
    await tell({ for: 'users/checkUser.php', cut: true, times: 1 });
    await page.getByRole('button', { name: 'jara.ancla' }).click();
    await confirmDeletion(page, /Ancla Box\s+jara\.ancla/);
    await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
    await tap(page, 'Comprobar');
    await expect(page.getByText('Cuenta eliminada')).toBeVisible();
    await expect(page.getByRole('button', { name: 'jara.ancla' })).toHaveCount(0);
    await tap(page, 'Eliminar las 3 cuentas');
    await confirmDeletion(page, /Ancla Box\s+noa\.ancla/, /Estudio Calma\s+noa\.calma/, /Talvo\s+noa\.talvo/);
    await expect(page.locator('social-accounts-error-modal .card')).toHaveText(/Ancla Box.*noa\.ancla.*Tienes reservas próximas/);
    await tap(page, 'Aceptar');
    await expect(page).toHaveURL('/select-center');
    await expect(page.locator('social-linked-accounts-list button')).toHaveText([/Ancla Box/]);
    // Nothing of the centre that was left comes back, and nobody is signed out.
    await page.goBack();
    await expect(page).toHaveURL('/select-center');
    await page.reload();
    await page.getByRole('button', { name: /^Ancla Box/ }).click();
    await expect(page).toHaveURL('/dashboard');
  });
});
