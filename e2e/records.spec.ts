import type { Locator, Page } from '@playwright/test';
import { expect, signIn, tap, test } from './app.ts';

async function choose(page: Page, field: string, option: string): Promise<void> {
  await page.locator('ion-select', { hasText: field }).last().click();
  await expect(page.locator('ion-select-modal')).toBeVisible();
  await expect(page.getByText('Obligatorio')).toHaveCount(0);
  await page.locator('ion-select-modal').getByText(option, { exact: true }).click();
  await expect(page.locator('ion-select-modal')).toHaveCount(0);
}

async function chooseToday(page: Page): Promise<void> {
  await page.getByLabel('Fecha').last().click();
  await page.locator('.mat-calendar-body-today').click();
}

/** What stands in the chart. */
const written = (page: Page, text: string): Locator => page.locator('records-chart text', { hasText: text }).last();

test("celebrates a new best, entered from the dashboard's plus", async ({ page }) => {
  await signIn(page);
  await tap(page, 'Añadir resultado');
  await page.getByLabel('Buscar').last().fill('banca');
  await page.getByRole('button', { name: /^Press de banca/ }).click();
  await expect(page.getByText('Apunta tu primer resultado')).toBeVisible();

  await choose(page, 'Medida', 'Reps');
  await choose(page, 'Resultado', 'Kg');
  await page.getByLabel('Cantidad').first().fill('5');
  await page.getByLabel('Cantidad').last().fill('42.5');
  await chooseToday(page);
  await page.getByRole('button', { name: 'Guardar resultado' }).dblclick();
  await expect(page.locator('pr-modal')).toContainText('Press de banca');
  await expect(page.locator('pr-modal')).toContainText('42.5');
  await page.locator('pr-modal modal-header button').click();

  await expect(page.locator('app-exercise-details record-results button')).toHaveCount(1);
  await expect(page.getByRole('button', { name: 'Mejor 42.5 Kg' })).toBeVisible();
  await expect(written(page, '42.5 Kg')).toBeVisible();

  // As much as before is no record.
  await page.locator('fixed-button button').last().click();
  await choose(page, 'Medida', 'Reps');
  await choose(page, 'Resultado', 'Kg');
  await page.getByLabel('Cantidad').first().fill('5');
  await page.getByLabel('Cantidad').last().fill('42.5');
  await chooseToday(page);
  await tap(page, 'Guardar resultado');
  await expect(page.getByText('¡Resultado guardado!')).toBeVisible();
  await expect(page.locator('app-exercise-details record-results button')).toHaveCount(2);
});

for (const { username, typed } of [
  { username: 'marta', typed: '21,125' },
  { username: 'emma', typed: '21.125' },
]) {
  test(`keeps three decimals with the decimal sign of ${username}`, async ({ page }) => {
    await signIn(page, username);
    await page.goto('/user-profile/records/body-measures');
    await page.getByRole('button', { name: /^(Grasa corporal|Body fat)/ }).click();
    if (username === 'marta') await tap(page, 'Añadir resultado');
    await page.getByLabel(/^(Cantidad|Quantity)/).fill(typed);
    await page.getByLabel(/^(Fecha|Date)/).click();
    await page.locator('.mat-calendar-body-today').click();
    await page.getByRole('button', { name: /^(Guardar resultado|Save result)$/ }).click();
    await expect(page.locator('record-results')).toContainText('21.125 %');
  });
}

test.describe('with the improved records', () => {
  test.use({ baseURL: 'http://localhost:4201' });

  test('compares ten years of lifts in the unit of the newest, and asks for pounds', async ({ page }) => {
    await signIn(page, 'bruno');
    await tap(page, 'Ver novedades');
    await page.locator('update-info-modal').getByRole('button').last().click();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await page.locator('info-card', { hasText: 'Sentadilla trasera' }).first().click();
    await expect(page.getByRole('button', { name: 'Mejor 282 Lbs' })).toBeVisible();
    await expect(written(page, '282 Lbs')).toBeVisible();

    await page.locator('fixed-button button').last().click();
    await page.getByLabel('Reps').fill('1');
    await page.getByLabel('Lbs').fill('290');
    await chooseToday(page);
    await tap(page, 'Guardar resultado');
    await expect(page.locator('pr-modal')).toContainText('290');
    await page.locator('pr-modal modal-header button').click();
    await expect(page.getByRole('button', { name: 'Mejor 290 Lbs' })).toBeVisible();
  });
});
