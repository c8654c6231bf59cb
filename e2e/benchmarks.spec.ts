import type { Page } from '@playwright/test';
import { expect, pickTime, signIn, tap, tell, test } from './app.ts';

const ranking = (page: Page) => page.locator('app-benchmark-details tbody tr');

test.use({ expectedNoise: /ERR_/ });

test('enters a result that leads the ranking, although its answer is lost, and deletes it', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Marcas');
  await page.getByRole('button', { name: /^WOD/ }).click();
  await page.getByRole('button', { name: /^Clásicos/ }).click();
  await page.getByLabel('Buscar').last().fill('FRÁN');
  await tap(page, 'Fran 7');
  await expect(ranking(page)).toHaveText([/^1.*04:31.*Rx/, /^2.*04:58/, /^3.*05:22/, /^4.*63 reps/, /^5.*05:30.*Scaled/]);

  await tap(page, 'Apuntar resultado');
  await pickTime(page, 4, 20);
  await page.locator('ion-select').last().click();
  await page.locator('ion-select-modal').getByText('Rx').click();
  await page.getByLabel('Fecha').last().click();
  await page.locator('.mat-calendar-body-today').click();
  await tell({ for: 'wods/saveBenchmarkResult.php', lost: true, times: 1 });
  await page.getByRole('button', { name: 'Guardar resultado' }).dblclick();
  await expect(ranking(page).first()).toHaveText(/^1.*04:20/);
  await expect(ranking(page).nth(1)).toHaveText(/^2.*04:31/);

  await page.getByRole('button', { name: /04:20/ }).click();
  await tap(page, 'Borrar resultado');
  await expect(ranking(page).first()).toHaveText(/^1.*04:31/);
  await page.locator('app-benchmark-details custom-back-button').click();
  await expect(page.getByRole('button', { name: 'Fran 7' })).toBeVisible();

  await page.getByLabel('Buscar').last().fill('Helen');
  await tap(page, 'Helen');
  await expect(page.getByText('Mostrar mi resultado a los demás')).toBeVisible();
});
