import type { Page } from '@playwright/test';
import { addDays, format } from 'date-fns';
import { expect, hold, signIn, tap, tell, test } from './app.ts';

/** From the dashboard to the first step of booking a pack. */
async function startBooking(page: Page, category: string, pack: string): Promise<void> {
  await signIn(page);
  await page.locator('add-button').first().getByRole('button').click();
  await tap(page, category);
  await page.getByRole('button', { name: pack }).click();
  await tap(page, 'Reservar');
  await expect(page.getByRole('heading', { name: '¿Cuántas personas venís?' })).toBeVisible();
}

async function chooseDay(page: Page, daysAhead: number): Promise<void> {
  await page.getByLabel('Día', { exact: true }).click();
  await expect(page.locator('.mat-calendar-body-cell').first()).toBeVisible();
  const day = page.getByRole('button', { name: format(addDays(new Date(), daysAhead), 'dd-MM-yyyy') });
  // The calendar opens at the month of the day chosen before.
  if (!(await day.isVisible())) await page.locator('.mat-calendar-next-button').click();
  await day.click();
}

test('books a birthday from the list to its deposit', async ({ page }) => {
  await startBooking(page, 'Celebraciones', 'Cumpleaños con pádel');
  await page.getByLabel('Asistentes').fill('5');
  await tap(page, 'Siguiente');
  await tap(page, 'Siguiente');
  // Today has no such class.
  await expect(page.getByText('No hay sitio para todo ese día')).toBeVisible();
  await tap(page, 'Atrás');
  await chooseDay(page, 2);
  await tap(page, 'Siguiente');
  await page.getByLabel('Asistentes').last().fill('1');
  await tap(page, 'Siguiente');
  const products = page.locator('pos-item-toggle');
  await products.getByText('Merienda').click();
  await page.getByLabel('Participantes').fill('5');
  await products.getByText('Tarta').click();

  // A double tap shows the sum, and doesn't book it unseen.
  await page.getByRole('button', { name: 'Siguiente' }).dblclick();
  await expect(page.getByRole('heading', { name: 'Termina tu reserva' })).toBeVisible();
  const summary = page.locator('pack-progress-card');
  await expect(summary).toContainText('Precio total72€');
  await expect(summary).toContainText('Señal18€');
  await page.getByRole('button', { name: 'Reservar' }).last().dblclick();

  await expect(page).toHaveURL('/bookings/booking-view/pack');
  await page.getByRole('button', { name: 'Pagar ahora' }).dblclick();
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: 'Pagar 18,00 €' }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(page.getByText('Señal 18€')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);

  await page.goBack();
  await expect(page.locator('app-pack-details-view h1')).toBeVisible();
  await expect(page.locator('app-pack-booking-process')).toHaveCount(0);
});

test.describe('when answers come late or never', () => {
  test.use({ expectedNoise: /CONTENT_LENGTH/ });

  test('books the sessions of the chosen day, and only once', async ({ page }) => {
    const booked: URLSearchParams[] = [];
    page.on('request', (request) => {
      if (request.method() === 'POST' && request.url().endsWith('packs/booking')) {
        booked.push(new URLSearchParams(request.postData()!));
      }
    });
    await startBooking(page, 'Equipos y empresas', 'Mañana en equipo');
    await tap(page, 'Siguiente');
    await chooseDay(page, 2);
    const sessions = await hold(page, '**/activities/availability*');
    await tap(page, 'Siguiente');
    await expect(page.getByRole('status', { name: 'Cargando' })).toBeVisible();
    await tap(page, 'Atrás');
    await chooseDay(page, 3);
    await tap(page, 'Siguiente');
    await expect(page.getByLabel('Hora de inicio')).toHaveCount(2);
    await sessions.answer();
    await tap(page, 'Siguiente');
    await tell({ for: 'packs/booking', lost: true });
    await page.getByRole('button', { name: 'Reservar' }).last().dblclick();
    await expect(page).toHaveURL('/bookings/booking-view/pack');
    await expect(page.getByRole('heading', { name: 'Mañana en equipo' })).toBeVisible();
    expect(booked).toHaveLength(1);

    // Lost or not, the change is what the page shows then.
    await tap(page, 'Incluye', 'Cambiar Fuerza total');
    await page.getByRole('dialog').getByLabel('Asistentes').fill('1');
    await tell({ user: 'marta', lost: true, times: 1 });
    await page.getByRole('dialog').getByRole('button', { name: 'Cambiar' }).dblclick();
    const activity = page.locator('app-pack-details pack-booking-card', { hasText: 'Fuerza total' });
    await expect(activity.locator('icon-item')).toHaveText(['09:30 - 10:20', '1']);
  });
});
