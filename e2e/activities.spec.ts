import type { Page } from '@playwright/test';
import { collectToasts, count, expect, hold, signIn, tap, tell, test } from './app.ts';
import { closeWithoutMessage, payOnPage } from './online-payment.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const session = (page: Page) => page.locator('app-session-view');

/** From the dashboard to a class of a day after today, each by a tap. */
async function find(page: Page, name: string, time: string, days: number, category = 'Clases dirigidas'): Promise<void> {
  await tap(page, 'Nueva reserva', category);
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
  await expect(page.locator('ion-alert').last()).toContainText('Precio: 11.5€');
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

  await tap(page, 'Anular', 'Confirmar');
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

const RED = 'Algo ha fallado. Inténtalo de nuevo.';

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const {
    what,
    session: [name, time, days],
    taps,
    address,
    done,
    isDialog,
  } of [
    {
      what: 'booking',
      session: ['Spinning', '20:15', 3],
      taps: ['Reservar', 'Confirmar'],
      address: 'bookActivityCalendar',
      done: '¡Reserva hecha!',
      isDialog: true,
    },
    {
      what: 'leaving',
      session: ['Spinning', '07:30', 2],
      taps: ['Anular', 'Confirmar'],
      address: 'leaveActivityCalendar',
      done: 'Plaza cancelada',
      isDialog: false,
    },
    {
      what: 'joining a waiting list',
      session: ['Yoga suave', '10:00', 1],
      taps: ['Apuntarme a la lista de espera', 'Confirmar', 'Preguntadme antes'],
      address: 'bookWaitingActivityCalendar',
      done: 'Estás en la lista de espera. Te avisaremos si queda una plaza.',
      isDialog: true,
    },
    {
      what: 'leaving a waiting list',
      session: ['Fuerza total', '19:00', 2],
      taps: ['Salir de la lista de espera', 'Confirmar'],
      address: 'leaveWaitingActivityCalendar',
      done: 'Has salido de la lista de espera',
      isDialog: false,
    },
  ] as const) {
    for (const way of ['the answer lost', 'the request cut', 'the answer and the next look lost'] as const) {
      test(`says how ${what} ended: ${way}`, async ({ page }) => {
        await signIn(page);
        await find(page, name, time, days);
        const toasts = await collectToasts(page);
        const requests = count(page, `activities/${address}.php`);
        const isCut = way === 'the request cut';
        await tell({ for: `activities/${address}.php`, times: 1, [isCut ? 'cut' : 'lost']: true });
        const change = await hold(page, `**/activities/${address}.php`);
        await tap(page, ...taps);
        await change.isAsked;
        if (way.endsWith('look lost')) await tell({ for: 'activities/getUserActivityCalendar.php', cut: true, times: 1 });
        await change.answer();
        if (way.endsWith('look lost')) {
          await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
          await tap(page, 'Comprobar');
        }
        if (isDialog && !isCut) {
          await expect(page.locator('ion-alert').last()).toContainText(done);
          await tap(page, 'Ok');
        } else {
          await expect.poll(toasts).toEqual([isCut ? RED : done]);
        }
        await expect(session(page)).toHaveCount(isDialog || isCut ? 1 : 0);
        await expect(button(page, taps[0])).toHaveCount(isCut ? 1 : 0);
        expect([requests(), await toasts()]).toEqual([1, isCut ? [RED] : isDialog ? [] : [done]]);
      });
    }
  }
});

for (const [end, texts, shown] of [
  ['paid', [], 'Entradas'],
  ['unpaid', [], 'Pagar ahora'],
  ['too late', ['No se pagó a tiempo.'], 'Reservar'],
] as const) {
  test(`says how a class stands whose payment page closed without a word: ${end}`, async ({ page }) => {
    await signIn(page);
    await find(page, 'Yoga suave', '18:30', 1);
    const toasts = await collectToasts(page);
    await tap(page, 'Pagar ahora');
    await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
    if (end === 'too late') await tell({ user: 'marta', timeToPay: 0 });
    await closeWithoutMessage(page, end === 'paid');
    await expect(button(page, shown)).toBeVisible();
    expect(await toasts()).toEqual(texts);
  });
}

for (const [end, isLost] of [
  ['paid', false],
  ['paid', true],
  ['unpaid', true],
] as const) {
  test(`says whether a late fee was paid: ${end}, ${isLost ? 'without a word' : 'told'}`, async ({ page }) => {
    await signIn(page, 'nuria');
    await find(page, 'Pilates con máquinas', '13:00', 1);
    await expect(session(page)).toContainText('Puedes cancelar pagando 5€');
    await expect(button(page, 'Anular')).toHaveCount(0);
    const toasts = await collectToasts(page);
    await tap(page, 'Pagar y cancelar');
    await expect(page.frameLocator('iframe').getByText('anulación')).toBeVisible();
    if (isLost) {
      await closeWithoutMessage(page, end === 'paid');
    } else {
      await payOnPage(page);
      await tap(page, 'Cerrar');
    }
    if (end === 'paid') await expect.poll(toasts).toEqual(['Plaza cancelada']);
    await expect(session(page)).toHaveCount(end === 'paid' ? 0 : 1);
    await expect(button(page, 'Pagar y cancelar')).toHaveCount(end === 'paid' ? 0 : 1);
    expect(await toasts()).toEqual(end === 'paid' ? ['Plaza cancelada'] : []);
  });
}

test('names the uses of a voucher for all who come, and the amount when they do not reach', async ({ page }) => {
  await signIn(page, 'nuria');
  await find(page, 'Aquagym', '16:00', 2, 'Agua');
  await expect(session(page)).toContainText('Se paga con Bono de 10 clases (usos: 1)');
  for (let guest = 0; guest < 5; guest++) await tap(page, 'Añadir un invitado');
  await expect(session(page)).toContainText('(usos: 6)');
  await tap(page, 'Añadir un invitado');
  await expect(session(page)).not.toContainText('Se paga con');
  await tap(page, 'Reservar');
  await expect(page.locator('ion-alert').last()).toContainText('Precio: 38.5€');
  await tap(page, 'Cancelar');
  await tap(page, 'Quitar un invitado', 'Reservar');
  await expect(page.locator('ion-alert').last()).toContainText('(usos: 6)');
  await tap(page, 'Confirmar', 'Ok');
  await expect(button(page, 'Pagar ahora')).toHaveCount(0);
});

test('shows no old state of a class that is being booked while its list loads again', async ({ page }) => {
  await signIn(page);
  await find(page, 'Spinning', '20:15', 3);
  const booking = await hold(page, '**/activities/bookActivityCalendar.php');
  await tap(page, 'Reservar', 'Confirmar');
  await booking.isAsked;
  await page.goBack();
  const row = page.locator('text-row', { hasText: '20:15' });
  await expect(row.getByText('13/14')).toBeVisible();
  const list = await hold(page, '**/activities/getActivitiesCalendar.php');
  await booking.answer();
  await expect(page.locator('ion-alert').last()).toContainText('¡Reserva hecha!');
  await expect(row.getByText('13/14')).toBeHidden();
  await list.answer();
  await expect(row.getByText('14/14')).toBeVisible();
});
