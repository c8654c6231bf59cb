import { expect, signIn, tap, tell, test } from './app.ts';

test('pays what is due of the coming bookings, but not what was put off', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas', 'Pagar 10€');
  await page.getByText('Nada por ahora').click();
  await page.getByRole('button', { name: 'Pagar ahora' }).dblclick();
  const payment = page.frameLocator('iframe');
  await expect(payment.getByText('Yoga suave')).toBeVisible();
  await expect(payment.getByText('Pádel 1')).toHaveCount(0);
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  const yoga = page.locator('upcoming-booking-card', { hasText: 'Yoga suave' });
  await expect(yoga).toHaveCount(1);
  await expect(yoga.getByText('Sin pagar')).toHaveCount(0);
  await expect(page.locator('upcoming-booking-card', { hasText: 'Pádel 1' }).getByText('Sin pagar')).toBeVisible();
});

test('changes nothing when the payment is closed half-way', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Mis reservas', 'Pagar ahora');
  await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(page.locator('upcoming-booking-card', { hasText: 'Yoga suave' }).getByText('Sin pagar')).toBeVisible();
});

test('counts the time to pay down, and gives the place back when it is over', async ({ page }) => {
  await tell({ user: 'marta', timeToPay: 6 });
  await signIn(page);
  await expect(page.getByText(/^00:0\d$/)).toBeVisible();
  await expect(page.getByText('Yoga suave')).toHaveCount(0, { timeout: 10_000 });
  await expect(page.getByRole('button', { name: 'Pádel 1' }).first()).toBeVisible();
});
