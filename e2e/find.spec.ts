import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

async function openCategory(page: Page, name: string): Promise<void> {
  await signIn(page);
  await page.getByRole('button', { name: 'Nueva reserva' }).click();
  await page.locator('icon-card', { hasText: name }).click();
}

test('finds a class among a thousand, and comes back to the same place', async ({ page }) => {
  await openCategory(page, 'Turnos de sala');
  const rows = page.locator('activity-month-sessions text-row');
  await page.getByLabel('Buscar').fill('pesas');
  await expect(rows.filter({ hasText: /cardio|funcional/ })).toHaveCount(0);

  const found = rows.nth(8);
  const text = await found.innerText();
  await found.click();
  await expect(page).toHaveURL(/booking-view\/session/);
  // The app's arrow and the browser's lead the same way: back, never to the class again.
  await page.locator('app-session-view custom-back-button').last().click();
  await expect(found).toBeInViewport();
  await expect(found).toHaveText(text, { useInnerText: true });
  await expect(page.getByLabel('Buscar')).toHaveValue('pesas');
  await found.click();
  await expect(page).toHaveURL(/booking-view\/session/);
  await page.goBack();
  await expect(found).toHaveText(text, { useInnerText: true });
  await page.goBack();
  await expect(page.locator('icon-card', { hasText: 'Turnos de sala' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/dashboard');
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /500/ });

  test('asks only for the last of several days, and again when it fails', async ({ page }) => {
    await openCategory(page, 'Clases dirigidas');
    const rows = page.locator('activity-daily-sessions text-row');
    await expect(rows.first()).toBeVisible();
    const asked: (string | null)[] = [];
    page.on('request', (request) => {
      if (request.url().includes('getActivitiesCalendar'))
        asked.push(new URLSearchParams(request.postData()!).get('start_timestamp'));
    });

    await rows.last().scrollIntoViewIfNeeded();
    await tell({ for: 'activities/getActivitiesCalendar.php', http: 500, times: 1 });
    await tap(page, 'Día siguiente', 'Día siguiente', 'Día siguiente', 'Día anterior');
    await expect(rows).toHaveCount(0);
    await tap(page, 'Volver a intentarlo');
    // Another day opens at its first class.
    await expect(rows.first()).toBeInViewport({ ratio: 1 });
    expect(asked).toHaveLength(2);
    expect(asked[0]).toBe(asked[1]);
  });
});
