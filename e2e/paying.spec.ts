import type { Page } from '@playwright/test';
import { collectToasts, expect, expectNoNotice, signIn, tap, tell, test } from './app.ts';
import { closeWithoutMessage } from './online-payment.ts';

const card = (page: Page, name: string) => page.locator('upcoming-booking-card', { hasText: name });
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

async function pay(page: Page): Promise<void> {
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
}

test('pays the selected amounts of the upcoming bookings', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas');
  await expect(button(page, 'Pagar 67.5€')).toBeVisible();
  await tap(page, 'Pagar 10€');
  await page.getByText('Nada por ahora').click();
  await button(page, 'Pagar 57.5€').dblclick();
  await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
  await expect(page.frameLocator('iframe').getByText('Pádel 1')).toHaveCount(0);
  await pay(page);
  await expect(card(page, 'Yoga suave')).toHaveCount(1);
  await expect(card(page, 'Yoga suave').getByText('Sin pagar')).toHaveCount(0);
  await expect(card(page, 'Pádel 1').getByText('Sin pagar')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveText(['Pagar 0€']);
});

test("changes nothing when the payment page is closed, also with the browser's back button", async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas');
  // It waits for the page before, which must not come.
  const pressBack = async () => void page.goBack().catch(() => undefined);
  for (const close of [() => tap(page, 'Cerrar'), pressBack]) {
    await tap(page, 'Pagar 67.5€');
    await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
    await close();
    await expectNoNotice(page);
    await expect(card(page, 'Yoga suave').getByText('Sin pagar')).toBeVisible();
    await expect(button(page, 'Pagar 67.5€')).toBeVisible();
  }
  await page.goBack();
  await expect(page).toHaveURL('/dashboard');
});

test.describe('when the reply after a payment is lost', () => {
  test.use({ expectedNoise: /500/ });

  test('the same booking cannot be paid twice', async ({ page }) => {
    await signIn(page);
    await tap(page, 'Mis reservas', 'Pagar 67.5€');
    await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
    for (const list of ['getActivities', 'getBookings']) await tell({ for: `users/${list}.php`, http: 500 });
    await pay(page);
    await expect(button(page, 'Volver a intentarlo')).toBeVisible();
    await expect(card(page, 'Yoga suave')).toBeVisible();
    await expect(page.getByText('Sin pagar', { exact: true }).filter({ visible: true })).toHaveCount(0);
    await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
  });
});

for (const [end, texts, left] of [
  ['paid', [], null],
  ['unpaid', [], 'Pagar 67.5€'],
  ['too late', ['No se pagó a tiempo: Yoga suave.'], 'Pagar 61€'],
] as const) {
  test(`says how the bookings stand whose payment page closed without a word: ${end}`, async ({ page }) => {
    await signIn(page);
    await tap(page, 'Mis reservas', 'Pagar 67.5€');
    const toasts = await collectToasts(page);
    await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
    if (end === 'too late') await tell({ user: 'marta', timeToPay: 0 });
    await closeWithoutMessage(page, end === 'paid');
    if (left) await expect(button(page, left)).toBeVisible();
    else await expect(card(page, 'Yoga suave').getByText('Sin pagar')).toHaveCount(0);
    await expect(page.locator('unpaid-or-upcoming-bookings .not-current')).toHaveCount(0);
    expect(await toasts()).toEqual(texts);
  });
}

test('names a booking that was lost while several were being paid', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas', 'Pagar 67.5€');
  const toasts = await collectToasts(page);
  await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
  await tell({ user: 'marta', timeToPay: 0 });
  await pay(page);
  await expect.poll(toasts).toEqual(['No se pagó a tiempo: Yoga suave.']);
  await expect(card(page, 'Yoga suave')).toHaveCount(0);
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
});

test('counts down the time to pay, and reloads the bookings at its end only where they are shown', async ({ page }) => {
  await page.clock.install();
  await tell({ user: 'marta', timeToPay: 600 });
  await signIn(page);
  const yoga = page.locator('booking-card', { hasText: 'Yoga suave' });
  await expect(yoga).toContainText(/0[5-9]:\d\d/);
  await tap(page, 'Mis reservas');
  await expect(card(page, 'Yoga suave')).toContainText('para pagar');
  let requests = 0;
  page.on('request', (request) => (requests += Number(request.url().includes('getUserFutureBookings'))));

  await tell({ user: 'marta', timeToPay: 0 });
  await page.clock.fastForward('10:00');
  await expect(card(page, 'Yoga suave')).toHaveCount(0);
  await expect(button(page, 'Pagar 61€')).toBeVisible();
  expect(requests).toBe(0);
  await page.goBack();
  await expect(yoga).toHaveCount(0);

  await tell({ reset: true });
  await tell({ user: 'marta', timeToPay: 600 });
  await tap(page, 'Mis reservas');
  await page.goBack();
  await expect(yoga).toBeVisible();
  await tell({ user: 'marta', timeToPay: 0 });
  await page.clock.fastForward('10:00');
  await expect(yoga).toHaveCount(0);
});

test('keeps a class that was paid in another tab when its time to pay is over', async ({ context, page }) => {
  await page.clock.install();
  await tell({ user: 'marta', timeToPay: 600 });
  await signIn(page);
  await tap(page, 'Mis reservas');
  await expect(card(page, 'Yoga suave')).toContainText('para pagar');
  const other = await context.newPage();
  await other.goto('/user-profile/bookings');
  await tap(other, 'Pagar 67.5€');
  await pay(other);
  const toasts = await collectToasts(page);
  await page.clock.fastForward('10:00');
  await expect(card(page, 'Yoga suave')).not.toContainText('para pagar');
  await expect(card(page, 'Yoga suave')).toBeVisible();
  expect(await toasts()).toEqual([]);
});
