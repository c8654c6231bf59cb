import { add, goToProfile } from './accounts.ts';
import { expect, hold, signIn, tap, tell, test } from './app.ts';

test('shows no data of the previous member after an account change, and uses the language of the new one', async ({ page }) => {
  await signIn(page);
  await expect(page.getByText('Spinning')).toBeVisible();
  await goToProfile(page);
  await tap(page, 'Añadir cuenta');
  const bookings = await hold(page, '**/getUserFutureBookings.php');
  await add(page, 'emma');
  await expect(page.locator('app-dashboard .strip')).toContainText('emma');
  await expect(page.locator('booking-card')).toHaveCount(0);
  await bookings.answer();
  await expect(page.locator('booking-card', { hasText: 'Yoga suave' })).toContainText('Tomorrow');
  await expect(page.locator('post-card')).toBeVisible();
  await expect(page.locator('ion-app')).not.toContainText(/Inicio|Reservas|Mañana|Noticias|Leer|Tienda|Bonos|Marcas/);
});

test.describe('when some requests fail', () => {
  test.use({ expectedNoise: /500/ });

  test('shows one message and the loaded parts, and loads the missing ones again', async ({ page }) => {
    // The sign-in asks for the bookings, and then the page.
    await tell({ for: 'users/getUserFutureBookings.php', http: 500, times: 2 });
    await tell({ for: 'blogPosts/getLastBlogPosts.php', http: 500, times: 1 });
    await signIn(page);
    await expect(page.getByRole('button', { name: 'Tienda' })).toBeVisible();
    await expect(page.locator('booking-card, post-card, add-button .wide')).toHaveCount(0);
    for (const name of ['Nueva reserva', 'Mis reservas']) await expect(page.getByRole('button', { name })).toBeVisible();
    await tap(page, 'Volver a intentarlo');
    await expect(page.getByText('Spinning')).toBeVisible();
    await expect(page.locator('post-card')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Volver a intentarlo' })).toHaveCount(0);
  });
});
