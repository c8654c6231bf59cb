import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

const shown = (page: Page) => page.locator('app-resource-booking-view:not(.ion-page-hidden)');

/** A court in three days at noon, when nobody plays. */
async function chooseCourt(page: Page): Promise<void> {
  await page.locator('app-dashboard add-button button').first().click();
  await page.getByRole('button', { name: 'Pádel', exact: true }).click();
  for (let day = 0; day < 3; day++) await tap(page, 'Día siguiente');
  await page.getByRole('button', { name: /^12:30/ }).click();
  await page.getByRole('button', { name: /^Pádel 1/ }).click();
}

test('books a court with a player and a guest, pays for all of them, and cancels it', async ({ page }) => {
  await signIn(page);
  await chooseCourt(page);
  await expect(shown(page).locator('.action-bar')).toContainText('20€');
  await tap(page, 'Jugadores', 'Añadir jugadores', 'Añadir un invitado · 5€');
  await page.getByPlaceholder('Busca usuarios').fill('leo');
  await tap(page, 'Añadir Leo Ferrer Soler');
  await expect(page.getByText('3/4')).toBeVisible();
  await page.locator('app-modify-users-in-booking-view custom-back-button').click();
  await expect(shown(page).locator('player-row')).toContainText(['Precio 10€', 'Leo Ferrer Soler', 'Invitado 1']);

  await tap(page, 'Reserva', 'Reservar', 'Confirmar', 'Ok');
  await expect(shown(page).locator('player-row')).toContainText(['10€', 'Invitado 1', 'Leo Ferrer Soler']);
  await expect(shown(page).locator('.action-bar__price')).toHaveText('15€');
  await page.getByRole('switch', { name: 'Leo Ferrer Soler' }).click();
  await expect(shown(page).locator('.action-bar__price')).toHaveText('20€');
  await tap(page, 'Pagar ahora');
  await page.frameLocator('iframe').getByRole('button', { name: 'Pagar 20,00' }).click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(shown(page).getByText('Pagado 20€')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pagar ahora' })).toHaveCount(0);

  await tap(page, 'Cancelar', 'Confirmar');
  await expect(page.getByRole('button', { name: /^Pádel 1.*20€/ })).toBeVisible();
});

test.describe('when the answer is lost', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('a court is booked once, and its booking opens, also after a refresh', async ({ page }) => {
    const bookings: string[] = [];
    page.on('request', (request) => {
      if (request.url().includes('setBooking')) bookings.push(request.url());
    });
    await signIn(page);
    await chooseCourt(page);
    await tell({ for: 'bookings/setBooking.php', lost: true });
    await page.getByRole('button', { name: 'Reservar', exact: true }).dblclick();
    await page.getByRole('button', { name: 'Confirmar' }).dblclick();
    await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeVisible();
    await page.reload();
    await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeVisible();
    expect(bookings).toHaveLength(1);
  });
});
