import type { Page } from '@playwright/test';
import { expect, signIn, tap, test } from './app.ts';

const openTab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name }).click();
const cards = (page: Page) => page.locator('past-booking-card:visible');

test('pays what is still owed of past bookings', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas');
  await openTab(page, 'Pasadas');
  await page.getByRole('button', { name: 'Pagar 4€' }).dblclick();
  await page
    .frameLocator('iframe')
    .getByRole('button', { name: /^Pagar/ })
    .click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
  await expect(cards(page).first()).toBeVisible();
  await expect(cards(page).getByText('Sin pagar')).toHaveCount(0);
});

test('a hidden list loads nothing', async ({ page }) => {
  const asked = { past: 0, cancelled: 0 };
  page.on('request', (request) => {
    if (request.method() !== 'POST') return;
    asked.past += Number(request.url().includes('getAllTypePastBookings'));
    asked.cancelled += Number(request.url().includes('getUserCancelledBookings'));
  });
  await signIn(page, 'emma');
  await tap(page, 'My bookings');
  await openTab(page, 'Past');
  await expect(cards(page).first()).toBeVisible();
  await openTab(page, 'Cancelled');
  await expect(page.locator('empty-view:visible')).toBeVisible();
  const before = asked.past;
  await page.mouse.wheel(0, 5000);
  await openTab(page, 'Past');
  await expect(cards(page).first()).toBeVisible();
  expect(asked).toEqual({ past: before, cancelled: 1 });
});
