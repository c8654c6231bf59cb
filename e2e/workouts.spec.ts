import type { Page } from '@playwright/test';
import { expect, pickTime, signIn, tap, tell, test } from './app.ts';

const ownRow = (page: Page) => page.locator('whiteboard .user-result__row');

async function openResult(page: Page): Promise<void> {
  await signIn(page, 'leo');
  await page.goto('/user-profile/bookings');
  await page.locator('ion-segment-button', { hasText: 'Pasadas' }).click();
  await tap(page, 'Apuntar mi resultado');
}

async function chooseLevel(page: Page, level: string): Promise<void> {
  await page.locator('ion-select', { hasText: 'Nivel' }).click();
  await page.locator('ion-select-modal').getByText(level).click();
}

test('a result of a past class stands on its board', async ({ page }) => {
  await openResult(page);
  await tap(page, 'Guardar resultado');
  await expect(page.getByText('Obligatorio')).toHaveCount(2);
  await pickTime(page, 7, 45);
  await chooseLevel(page, 'Rx');
  await page.getByRole('button', { name: 'Guardar resultado' }).dblclick();

  await expect(page.locator('past-booking-card')).toContainText('Resultado apuntado');
  await page.locator('past-booking-card').getByRole('button', { name: 'Fuerza total' }).click();
  await tap(page, 'Pizarra');
  await expect(ownRow(page)).toHaveText(/^\s*2\s*Leo .*07:45\s*Rx\s*$/);

  await tap(page, 'Editar resultado');
  await pickTime(page, 7, 30);
  await tap(page, 'Guardar resultado');
  await expect(ownRow(page)).toHaveText(/^\s*1\s*Leo .*07:30/);
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('a result that arrived counts as saved', async ({ page }) => {
    await openResult(page);
    await pickTime(page, 8, 0);
    await chooseLevel(page, 'Scaled');
    await tell({ for: 'wods/saveUserWodResults.php', lost: true, times: 1 });
    await tap(page, 'Guardar resultado');
    await expect(page.locator('past-booking-card')).toContainText('Resultado apuntado');
  });
});
