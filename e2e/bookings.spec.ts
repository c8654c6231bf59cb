import type { Page } from '@playwright/test';
import { collectToasts, expect, hold, payUnheard, signIn, tap, tell, test } from './app.ts';
import { payOnPage } from './online-payment.ts';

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

for (const [what, leave] of [
  ['Spinning', 'Anular'],
  ['Pádel 2', 'Anular'],
  ['Pádel: iniciación', 'Dejar'],
] as const) {
  test(`who turns back keeps the place: ${what}`, async ({ page }) => {
    await signIn(page);
    await tap(page, 'Mis reservas');
    await page.locator('upcoming-booking-card', { hasText: what }).getByRole('button').first().click();
    const question = page.locator('ion-alert');
    await tap(page, leave);
    await question.getByRole('button', { name: 'Cancelar' }).click();
    await expect(question).toHaveCount(0);
    // Only who still has the place is asked again.
    await tap(page, leave);
    await expect(question).toBeVisible();
  });
}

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

test('does not call a booking unpaid that was paid on its own page, while the lists load again', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas');
  await openTab(page, 'Pasadas');
  await expect(cards(page).first()).toBeVisible();
  await tap(page, 'Ver solo sin pagar');
  const unpaid = cards(page).filter({ hasText: 'Fuerza total' }).getByText('Sin pagar');
  await expect(unpaid).toBeVisible();
  await cards(page).filter({ hasText: 'Fuerza total' }).getByRole('button').first().click();
  await tap(page, 'Pagar ahora');
  await payOnPage(page);
  await tap(page, 'Cerrar');
  await expect(page.getByText('Recibos')).toBeVisible();

  const [past, next] = [await hold(page, '**/getAllTypePastBookings.php'), await hold(page, '**/getUserFutureBookings.php')];
  await page.goBack();
  await expect(cards(page).first()).toBeVisible();
  await expect(unpaid).toBeHidden();
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
  await past.answer();
  await expect(page.locator('past-or-cancelled-bookings .not-current')).toHaveCount(0);
  await expect(unpaid).toHaveCount(0);

  const timeToPay = page.locator('booking-card', { hasText: 'Yoga suave' }).getByText(/^\d+:\d\d$/);
  await page.goBack();
  await expect(page.locator('booking-card').first()).toBeVisible();
  await expect(timeToPay).toBeHidden();
  await next.answer();
  await expect(timeToPay).toBeVisible();
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_|500/ });

  test('a payment of past bookings that came through is called no failure', async ({ page }) => {
    await signIn(page);
    await tap(page, 'Mis reservas');
    await openTab(page, 'Pasadas');
    await tap(page, 'Pagar 4€');
    const toasts = await collectToasts(page);
    await tell({ for: 'bookings/getAllTypePastBookings.php', http: 500, times: 1 });
    await payUnheard(page);
    await tap(page, 'Comprobar');
    await expect(cards(page).first()).toBeVisible();
    await expect(cards(page).getByText('Sin pagar')).toHaveCount(0);
    expect(await toasts()).toEqual([]);
  });
});
