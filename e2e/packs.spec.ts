import type { Page } from '@playwright/test';
import { addDays, format } from 'date-fns';
import { collectToasts, endSilence, expect, hold, payUnheard, scrollTo, signIn, tap, tell, test } from './app.ts';

/** From the dashboard to the first step of booking a pack. */
async function startBooking(page: Page, category: string, pack: string): Promise<void> {
  await signIn(page);
  await page.getByRole('button', { name: 'Nueva reserva' }).click();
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
  await expect(page.getByRole('button', { name: /^Pagar/ })).toHaveCount(0);
  await expect(page.getByText('Señal 18€')).toBeVisible();

  await page.goBack();
  await expect(page.locator('app-pack-details-view h1')).toBeVisible();
  await expect(page.locator('app-pack-booking-process')).toHaveCount(0);
});

test('who comes too late reads what has gone, and chooses among what is free', async ({ page }) => {
  await startBooking(page, 'Equipos y empresas', 'Mañana en equipo');
  await tap(page, 'Siguiente');
  await chooseDay(page, 3);
  await tap(page, 'Siguiente', 'Siguiente');
  await expect(page.getByRole('heading', { name: 'Termina tu reserva' })).toBeVisible();
  const ask = async (address: string, form: Record<string, string | number>) =>
    (
      await page.request.post(`http://localhost:4210/api/${address}`, {
        form: { u: 'members-app', p: 'stand-in-only', app_version: 7, ...form },
      })
    ).json();
  const { token, user } = (await ask('users/checkUser.php', { username: 'leo', password: 'leo-2027' })).data;
  const leo = { token, id_user: user.id_user, id_application: user.id_application };
  const court = {
    id_category: 32,
    id_facility: 43,
    date: format(addDays(new Date(), 3), 'yyyy-MM-dd'),
    from: '08:00',
    to: '09:00',
  };
  await ask('bookings/setBooking.php', { ...leo, ...court });

  const gone = page.getByRole('status').filter({ hasText: /Ya no está libre:\s*Tenis de tierra · 08:00/ });
  await tap(page, 'Reservar');
  await expect(gone).toBeVisible();
  await tap(page, 'Elegir otra hora');
  await expect(page.locator('pack-progress-card')).toContainText('Hora09:00');
  await tap(page, 'Siguiente');
  await expect(gone).toHaveCount(0);
  await tap(page, 'Reservar');
  await expect(page).toHaveURL('/bookings/booking-view/pack');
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

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });
  const UNKNOWN = 'Aún no sabemos si ha quedado hecho.';
  const FAILED = 'Algo ha fallado. Inténtalo de nuevo.';
  const [BOOKED, BOOKINGS] = ['packs/booking/540', 'packs/user/1201/bookings'];

  /** An unpaid birthday of `nuria`. */
  async function openBooking(page: Page): Promise<void> {
    await signIn(page, 'nuria');
    await tap(page, 'Mis reservas');
    const booking = page.locator('upcoming-booking-card', { hasText: 'Cumpleaños' }).first();
    await scrollTo(page, booking);
    await booking.getByRole('button').first().click();
    await expect(page.getByRole('heading', { name: 'Cumpleaños con pádel', level: 1 })).toBeVisible();
  }

  for (const [way, rule, isLookCut, isDone] of [
    ['the answer lost', { lost: true }, false, true],
    ['the request cut', { cut: true }, false, false],
    ['the answer and the next look lost', { lost: true }, true, true],
  ] as const) {
    test(`books a pack once, and says so: ${way}`, async ({ page }) => {
      await startBooking(page, 'Equipos y empresas', 'Mañana en equipo');
      await tap(page, 'Siguiente');
      await chooseDay(page, 3);
      await tap(page, 'Siguiente');
      await expect(page.getByLabel('Hora de inicio')).toHaveCount(2);
      await tap(page, 'Siguiente');
      const toasts = await collectToasts(page);
      let requests = 0;
      page.on('request', (request) => {
        requests += Number(request.method() === 'POST' && request.url().endsWith('packs/booking'));
      });
      await tell({ for: 'packs/booking', times: 1, ...rule });
      const sent = await hold(page, '**/packs/booking');
      const book = page.getByRole('button', { name: 'Reservar' }).last();
      await book.dblclick();
      await sent.isAsked;
      if (isLookCut) await tell({ for: BOOKINGS, cut: true });
      void sent.answer();
      if (isLookCut) {
        await endSilence(page, BOOKINGS);
        await tap(page, 'Comprobar');
      }
      await expect.poll(toasts).toEqual([isDone ? '¡Reserva hecha!' : FAILED]);
      if (isDone) await expect(page).toHaveURL('/bookings/booking-view/pack');
      else await expect(book).toBeEnabled();
      expect(requests).toBe(1);
    });

    test(`shows how many come: ${way}`, async ({ page }) => {
      await openBooking(page);
      const toasts = await collectToasts(page);
      let requests = 0;
      page.on('request', (request) => (requests += Number(request.method() === 'PUT')));
      // The last rule comes first.
      if (isLookCut) await tell({ for: BOOKED, times: 1, cut: true });
      await tell({ for: BOOKED, times: 1, ...rule });
      await tap(page, 'Asistentes');
      await page.getByRole('dialog').getByLabel('Asistentes').fill('9');
      await page.getByRole('dialog').getByRole('button', { name: 'Cambiar' }).dblclick();
      if (isLookCut) {
        await expect(page.getByText(UNKNOWN)).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect(page.locator('app-pack-details icon-item').nth(2)).toHaveText(isDone ? '9' : '8');
      await expect.poll(toasts).toEqual(isDone ? [] : [FAILED]);
      expect(requests).toBe(1);
    });
  }

  test('knows whether the deposit was paid when the payment page says nothing', async ({ page }) => {
    await openBooking(page);
    const toasts = await collectToasts(page);
    const [payNow, payment] = [
      page.locator('app-pack-details .action-bar ion-button'),
      page.frameLocator('iframe').getByRole('button', { name: 'Pagar 17,00 €' }),
    ];
    for (const isPaid of [false, true]) {
      await payNow.click();
      await expect(payment).toBeEnabled();
      if (isPaid) await payment.evaluate(() => fetch(location.href, { method: 'POST' }));
      await tap(page, 'Cerrar');
      if (isPaid) await expect(payNow).toHaveCount(0);
      else await expect(payNow).toBeEnabled();
    }
    expect(await toasts()).toEqual([]);
  });

  test('asks for no second sum when a slow bank has taken the deposit', async ({ page }) => {
    await openBooking(page);
    const payNow = page.locator('app-pack-details .action-bar ion-button');
    await payNow.click();
    await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeEnabled();
    const looked = page.waitForResponse(`**/${BOOKED}*`);
    const takeMoney = await payUnheard(page, true);
    await looked;
    await takeMoney();
    await expect(payNow).toBeEnabled();
    await payNow.click();
    await expect(payNow).toHaveCount(0);
    await expect(page.locator('iframe')).toHaveCount(0);
  });
});
