import type { Page } from '@playwright/test';
import { collectToasts, count, expect, hold, scrollTo, signIn, tap, tell, test } from './app.ts';

const shown = (page: Page) => page.locator('app-resource-booking-view:not(.ion-page-hidden)');

/** A court in three days at noon, when nobody plays. */
async function chooseCourt(page: Page, days = 3, time = /^12:30/, court = /^Pádel 1/): Promise<void> {
  await page.getByRole('button', { name: 'Nueva reserva' }).click();
  await page.getByRole('button', { name: 'Pádel', exact: true }).click();
  for (let day = 0; day < days; day++) await tap(page, 'Día siguiente');
  await page.getByRole('button', { name: time }).first().click();
  await page.getByRole('button', { name: court }).click();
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

  await tap(page, 'Anular', 'Confirmar');
  await expect(page.getByRole('button', { name: /^Pádel 1.*20€/ })).toBeVisible();
});

test('takes out one player, although the bin of the next one comes under the finger', async ({ page }) => {
  await signIn(page);
  await chooseCourt(page);
  await tap(page, 'Jugadores', 'Añadir jugadores');
  for (const name of ['Leo Ferrer Soler', 'Hugo Marín Cano']) {
    await page.getByPlaceholder('Busca usuarios').fill(name);
    await tap(page, `Añadir ${name}`);
  }
  await page.locator('app-modify-users-in-booking-view custom-back-button').click();
  const bin = shown(page).getByRole('button', { name: 'Quitar Leo Ferrer Soler' });
  // The second tap follows in the moment in which the row goes.
  await bin.evaluate((button) => {
    const { x, y, width, height } = button.getBoundingClientRect();
    const tapAgain = () => (document.elementFromPoint(x + width / 2, y + height / 2) as HTMLElement).click();
    const rows = new MutationObserver(() => {
      rows.disconnect();
      tapAgain();
    });
    rows.observe(button.closest('.panel')!, { childList: true });
  });
  await bin.click();
  await expect(shown(page).locator('player-row .name')).toHaveText(['Marta Soler Vidal', 'Hugo Marín Cano']);
  await tap(page, 'Quitar Hugo Marín Cano');
  await expect(shown(page).locator('player-row')).toHaveCount(1);
});

/** Opens a booking of `nuria`, whose list draws only what is near the screen. */
async function openBooking(page: Page, court: 'Pádel 1' | 'Tenis de tierra'): Promise<void> {
  if (page.url() === 'about:blank') await signIn(page, 'nuria');
  await tap(page, 'Mis reservas');
  const booking = page.locator('upcoming-booking-card').filter({ hasText: court }).filter({ hasText: '17:00' }).first();
  await scrollTo(page, booking);
  await booking.getByRole('button').first().click();
  await expect(shown(page).getByText(court)).toBeVisible();
}

test('shows a booking for which the server has no price for guests', async ({ page }) => {
  await tell({ for: 'bookings/getGuestsPriceForFacilityBooking.php', body: { status: 200, data: { error: 1 } } });
  await openBooking(page, 'Pádel 1');
  const toasts = await collectToasts(page);
  await tap(page, 'Jugadores', 'Añadir jugadores', 'Añadir un invitado');
  await page.locator('app-modify-users-in-booking-view custom-back-button').click();
  await expect(shown(page).locator('player-row')).toContainText(['Nuria', 'Invitado 1', 'Invitado 2']);
  expect(await toasts()).toEqual(['¡Hecho!']);
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });
  const UNKNOWN = 'Aún no sabemos si ha quedado hecho.';
  const FAILED = 'Algo ha fallado. Inténtalo de nuevo.';
  /** The rule for the change, whether the look after it is cut too, and whether the change was made. */
  const ways = [
    ['the answer lost', { lost: true }, false, true],
    ['the request cut', { cut: true }, false, false],
    ['the answer and the next look lost', { lost: true }, true, true],
  ] as const;

  for (const [way, rule, isLookCut, isDone] of ways) {
    test(`books a court once, and says so: ${way}`, async ({ page }) => {
      await signIn(page);
      await chooseCourt(page);
      const [toasts, requests] = [await collectToasts(page), count(page, 'bookings/setBooking.php')];
      await tell({ for: 'bookings/setBooking.php', times: 1, ...rule });
      if (isLookCut) await tell({ for: 'categories/getFacilitiesSchedule.php', times: 1, cut: true });
      const book = page.getByRole('button', { name: 'Reservar', exact: true });
      await book.dblclick();
      await page.getByRole('button', { name: 'Confirmar' }).dblclick();
      if (isLookCut) {
        await expect(page.getByText(UNKNOWN)).toBeVisible();
        await tap(page, 'Comprobar');
      }
      if (isDone) {
        await expect(page.getByText(/¡Reserva hecha!.*Págala en los próximos \d+ minutos/)).toBeVisible();
        await tap(page, 'Ok');
        await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeVisible();
        await page.reload();
        await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeVisible();
      } else {
        await expect.poll(toasts).toEqual([FAILED]);
        await expect(book).toBeEnabled();
      }
      expect(requests()).toBe(1);
    });

    test(`cancels a court once, and says so: ${way}`, async ({ page }) => {
      await openBooking(page, 'Tenis de tierra');
      const [toasts, requests] = [await collectToasts(page), count(page, 'bookings/deleteBooking.php')];
      await tell({ for: 'bookings/deleteBooking.php', times: 1, ...rule });
      if (isLookCut) await tell({ for: 'bookings/getBooking.php', times: 1, cut: true });
      await tap(page, 'Anular', 'Confirmar');
      if (isLookCut) {
        await expect(page.getByText(UNKNOWN)).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect.poll(toasts).toEqual([isDone ? 'Reserva cancelada' : FAILED]);
      await expect(page).toHaveURL(isDone ? '/user-profile/bookings' : '/bookings/booking-view/resource');
      expect(requests()).toBe(1);
    });

    test(`asks for the light once, and says so: ${way}`, async ({ page }) => {
      await signIn(page, 'demo');
      // The next hour in daytime: the light comes on a day ahead at most.
      await chooseCourt(page, new Date().getHours() < 16 ? 0 : 1, /^\d\d:\d\d/, /^Pádel 2/);
      await tap(page, 'Reservar', 'Confirmar', 'Ok');
      const [toasts, requests] = [await collectToasts(page), count(page, 'bookings/requestLightForBooking.php')];
      await tell({ for: 'bookings/requestLightForBooking.php', times: 1, ...rule });
      if (isLookCut) await tell({ for: 'bookings/getBooking.php', times: 1, cut: true });
      await tap(page, 'Luz');
      if (isLookCut) {
        await expect(page.getByText(UNKNOWN)).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect.poll(toasts).toEqual([isDone ? 'Luz pedida' : FAILED]);
      expect(requests()).toBe(1);
    });

    test(`brings a guest once, and says so: ${way}`, async ({ page }) => {
      await openBooking(page, 'Pádel 1');
      await tap(page, 'Jugadores', 'Añadir jugadores');
      const [toasts, requests] = [await collectToasts(page), count(page, 'bookings/modifyUsersInBooking.php')];
      await tell({ for: 'bookings/modifyUsersInBooking.php', times: 1, ...rule });
      const change = await hold(page, '**/modifyUsersInBooking.php');
      await page.getByRole('button', { name: 'Añadir un invitado · 5€' }).dblclick();
      await change.isAsked;
      if (isLookCut) await tell({ for: 'bookings/getBooking.php', times: 1, cut: true });
      await change.answer();
      if (isLookCut) {
        await expect(page.getByText(UNKNOWN)).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect.poll(toasts).toEqual([isDone ? '¡Hecho!' : FAILED]);
      await page.locator('app-modify-users-in-booking-view custom-back-button').click();
      await expect(shown(page).locator('player-row')).toHaveCount(isDone ? 3 : 2);
      expect(requests()).toBe(1);
    });
  }

  test('keeps a guest through a reload, and takes them out again', async ({ page }) => {
    await openBooking(page, 'Pádel 1');
    const toasts = await collectToasts(page);
    await tap(page, 'Jugadores', 'Añadir jugadores', 'Añadir un invitado · 5€');
    await expect.poll(toasts).toEqual(['¡Hecho!']);
    await page.reload();
    await expect(page.getByText('3/4')).toBeVisible();
    await page.locator('app-modify-users-in-booking-view custom-back-button').click();
    await tap(page, 'Jugadores');
    const players = shown(page).locator('player-row');
    await expect(players).toHaveCount(3);
    const toastsAfter = await collectToasts(page);
    await tell({ for: 'bookings/modifyUsersInBooking.php', times: 1, lost: true });
    await players
      .last()
      .getByRole('button', { name: /^Quitar/ })
      .click();
    await expect(players).toHaveCount(2);
    await expect.poll(toastsAfter).toEqual(['¡Hecho!']);
  });
});

test('changes nobody by looking at the players again, and only its own player from an old page', async ({ context, page }) => {
  await openBooking(page, 'Pádel 1');
  await tap(page, 'Jugadores', 'Añadir jugadores');
  const add = async (tab: Page, name: string, found: string) => {
    await tab.getByPlaceholder('Busca usuarios').fill(name);
    await tap(tab, `Añadir ${found}`);
    await expect(tab.getByText('¡Hecho!')).toBeVisible();
  };
  const second = await context.newPage();
  await second.goto('/dashboard');
  await openBooking(second, 'Pádel 1');
  await tap(second, 'Jugadores', 'Añadir jugadores');
  await add(page, 'leo', 'Leo Ferrer Soler');
  await add(second, 'hugo', 'Hugo Marín Cano');
  const requests = count(page, 'bookings/modifyUsersInBooking.php');
  await page.locator('app-modify-users-in-booking-view custom-back-button').click();
  const players = shown(page).locator('player-row');
  await expect(players).toHaveCount(4);
  await page.goForward();
  await expect(page.locator('app-modify-users-in-booking-view').getByText('4/4')).toBeVisible();
  await page.goBack();
  await expect(players).toHaveCount(4);
  expect(requests()).toBe(0);
});

test.describe('when the payment page says nothing', () => {
  const payment = (page: Page) => page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ });
  const booking = { start: 'Pagar ahora', amount: '20,00' };
  const light = { start: 'Luz', amount: '2,00' };

  for (const [what, { amount, start }, paid] of [
    ['a court', booking, 'Pagado 20€'],
    ['its light', light, 'Luz pedida'],
  ] as const) {
    test(`knows whether ${what} was paid`, async ({ page }) => {
      await openBooking(page, 'Pádel 1');
      const toasts = await collectToasts(page);
      await tap(page, start);
      await expect(payment(page)).toContainText(amount);
      await tap(page, 'Cerrar');
      await expect(page.getByRole('button', { name: 'Pagar ahora' })).toBeEnabled();
      await expect(shown(page).getByText(paid)).toHaveCount(0);

      await tap(page, start);
      await expect(payment(page)).toContainText(amount);
      // The money comes, and the page can't say so any more.
      await payment(page).evaluate(() => fetch(location.href, { method: 'POST' }));
      await tap(page, 'Cerrar');
      await expect(shown(page).getByText(paid)).toBeVisible();
      expect(await toasts()).toEqual([]);
    });
  }

  test('says that the time to pay was over', async ({ page }) => {
    await page.clock.install();
    await openBooking(page, 'Pádel 1');
    const toasts = await collectToasts(page);
    await tap(page, 'Pagar ahora');
    await expect(payment(page)).toContainText('20,00');
    await tell({ user: 'nuria', timeToPay: 0 });
    await page.clock.fastForward('20:00');
    await expect(shown(page).getByText('Reserva cancelada')).toBeVisible();
    await expect.poll(toasts).toEqual(['No se pagó a tiempo.']);
  });
});

test('adds nobody to a court during maintenance, and says no more than that', async ({ page }) => {
  await openBooking(page, 'Pádel 1');
  await tap(page, 'Jugadores', 'Añadir jugadores');
  const toasts = await collectToasts(page);
  const add = page.getByRole('button', { name: 'Añadir un invitado' });
  await expect(add).toBeVisible();
  await tell({ status: 503 });
  await add.click();
  await expect(page.getByText('Estamos actualizando')).toBeVisible();
  expect(await toasts()).toEqual([]);
});
