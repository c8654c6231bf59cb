import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const session = (page: Page) => page.locator('app-session-view');

/** From the dashboard to a class of a day after today, each by a tap. */
async function find(page: Page, name: string, time: string, days: number): Promise<void> {
  await tap(page, 'Nueva reserva', 'Clases dirigidas');
  for (let day = 0; day < days; day++) await tap(page, 'Día siguiente');
  await page.getByRole('button', { name: new RegExp(`${time}.*${name}`) }).click();
  await expect(session(page).getByRole('heading', { name })).toBeVisible();
}

test('finds a class, books it with a guest, pays, shows the tickets and leaves', async ({ page }) => {
  await signIn(page);
  await find(page, 'Yoga suave', '17:30', 2);
  await tap(page, 'Añadir un invitado');
  await expect(page.locator('.action-bar__price')).toHaveText('11.5€');
  await button(page, 'Reservar').dblclick();
  await expect(page.locator('ion-alert')).toContainText('Precio: 11.5€');
  await tap(page, 'Confirmar', 'Ok');

  await expect(session(page)).toContainText(/Tiempo para pagar: 1\d:\d\d/);
  await expect(button(page, 'Entradas')).toHaveCount(0);
  await button(page, 'Pagar ahora').dblclick();
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar', 'Entradas');
  await expect(page.locator('activity-tickets h3')).toHaveText(['Marta Soler Vidal', 'Invitado 1']);
  await expect(page.locator('activity-tickets canvas')).toHaveCount(2);

  await tap(page, 'Cancelar', 'Confirmar');
  await expect(page.getByText('Plaza cancelada')).toBeVisible();
  await expect(session(page)).toHaveCount(0);
});

test('waits for a place in a full class, and no longer', async ({ page }) => {
  await signIn(page);
  await find(page, 'Yoga suave', '10:00', 1);
  await tap(page, 'Apuntarme a la lista de espera', 'Confirmar');
  await expect(button(page, 'Preguntadme antes')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Preguntadme antes')).toHaveCount(0);
  await tap(page, 'Apuntarme a la lista de espera', 'Confirmar', 'Preguntadme antes', 'Ok');
  await expect(button(page, 'Apuntarme a la lista de espera')).toHaveCount(0);
  await tap(page, 'Salir de la lista de espera', 'Confirmar');
  await expect(page.getByText('Has salido de la lista de espera')).toBeVisible();
  await expect(session(page)).toHaveCount(0);
});

test('says what a late way out costs, and takes it once', async ({ page }) => {
  await signIn(page, 'nuria');
  await tap(page, 'Mis reservas');
  await page
    .locator('upcoming-booking-card', { hasText: /Pilates con máquinas.*13:00/s })
    .first()
    .getByRole('button')
    .first()
    .click();
  await expect(session(page)).toContainText('Puedes cancelar pagando 5€');
  await expect(button(page, 'Cancelar')).toHaveCount(0);
  await tap(page, 'Pagar y cancelar');
  const payment = page.frameLocator('iframe');
  await expect(payment.getByText('anulación')).toBeVisible();
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(session(page)).toHaveCount(0);
});

test.describe('when the answer gets lost', () => {
  test.use({ expectedNoise: /ERR_/ });

  test('shows the place that was booked, and books no other', async ({ page }) => {
    await signIn(page);
    await find(page, 'Spinning', '20:15', 3);
    await tell({ for: 'activities/bookActivityCalendar.php', lost: true, times: 1 });
    await tell({ for: 'activities/getUserActivityCalendar.php', cut: true, times: 1 });
    await tap(page, 'Reservar', 'Confirmar');
    await expect(button(page, 'Volver a intentarlo')).toBeVisible();
    await expect(button(page, 'Reservar')).toHaveCount(0);
    await tap(page, 'Volver a intentarlo');
    await expect(session(page)).toContainText('Tienes plaza (14/14)');
  });
});
