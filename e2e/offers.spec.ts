import type { Page } from '@playwright/test';
import { collectToasts, count, endSilence, expect, expectNoNotice, signIn, tap, tell, test } from './app.ts';
import { closeWithoutMessage, payOnPage } from './online-payment.ts';

const SPINNING = 522;
const YOGA = 520;
const LOOK = 'activities/getUserActivityCalendar.php';
const RED = 'Algo ha fallado. Inténtalo de nuevo.';

const isOffered = (page: Page) => expect(page.getByRole('button', { name: 'Reservar y pagar' })).toBeEnabled();
const isToBePaid = (page: Page) => expect(page.getByRole('button', { name: 'PAGAR 6.5€' })).toBeVisible();

async function openOffer(page: Page, user: string): Promise<void> {
  await tell({ user, holdPlace: YOGA });
  await signIn(page, user);
  await page.goto('/notificationsCenter');
  await page.getByText('Hay una plaza en Yoga suave').click();
  await isOffered(page);
}

test.describe('a place that came free, without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const { what, user, taps, address, texts, isDone, stays } of [
    {
      what: 'taken',
      user: 'leo',
      taps: ['Reservar y pagar', 'Confirmar'],
      address: 'activities/bookActivityCalendar.php',
      texts: [],
      isDone: async (page: Page) => {
        await payOnPage(page);
        await tap(page, 'Cerrar');
        await expectNoNotice(page);
      },
      stays: isOffered,
    },
    {
      what: 'given away',
      user: 'leo',
      taps: ['Dejar la plaza a otra persona'],
      address: `activities/activity-calendars/${YOGA}/waiting-lists/skip`,
      texts: [],
      isDone: expectNoNotice,
      stays: isOffered,
    },
    {
      what: 'taken for another class',
      user: 'marta',
      taps: ['Cambiar de clase'],
      address: 'activities/activity-calendars/500/move',
      texts: ['¡Hecho!'],
      isDone: isToBePaid,
      stays: isOffered,
    },
    {
      what: 'paid with a voucher',
      user: 'nuria',
      taps: ['Reservar con un bono', 'Confirmar'],
      address: 'payments/payWithVoucher.php',
      texts: ['¡Reserva hecha!'],
      isDone: expectNoNotice,
      stays: isToBePaid,
    },
  ]) {
    for (const way of ['the answer lost', 'the request cut', 'the answer and the next look lost'] as const) {
      test(`is ${what}: ${way}`, async ({ page }) => {
        await openOffer(page, user);
        const [toasts, requests] = [await collectToasts(page), count(page, address)];
        const isCut = way === 'the request cut';
        await tell({ for: address, times: 1, [isCut ? 'cut' : 'lost']: true });
        const isLookLost = way.endsWith('look lost');
        if (isLookLost) await tell({ for: LOOK, cut: true });
        await tap(page, ...taps);
        if (isLookLost) {
          await endSilence(page, LOOK);
          await tap(page, 'Comprobar');
        }
        await (isCut ? stays(page) : isDone(page));
        await expect.poll(toasts).toEqual(isCut ? [RED] : texts);
        expect(requests()).toBe(1);
      });
    }
  }
});

for (const [end, texts] of [
  ['paid', []],
  ['unpaid', ['¡Tienes plaza! Págala para no perderla.']],
  ['too late', ['No se pagó a tiempo.']],
] as const) {
  test(`says how a free place stands whose payment page closed without a word: ${end}`, async ({ page }) => {
    await openOffer(page, 'leo');
    const toasts = await collectToasts(page);
    await tap(page, 'Reservar y pagar', 'Confirmar');
    await expect(page.frameLocator('iframe').getByText('Yoga suave')).toBeVisible();
    if (end === 'too late') await tell({ user: 'leo', timeToPay: 0 });
    await closeWithoutMessage(page, end === 'paid');
    await expectNoNotice(page);
    await expect.poll(toasts).toEqual(texts);
    await expect(page.getByText('Hay una plaza en Yoga suave')).toHaveCount(0);
  });
}

test('a place that came free is lost when its time is up', async ({ page }) => {
  await page.clock.install();
  await tell({ user: 'leo', holdPlace: SPINNING });
  await signIn(page, 'leo');
  await page.goto('/notificationsCenter');
  await page.getByText('Hay una plaza en Spinning').click();
  await expect(page.getByRole('button', { name: 'Reservar y pagar' })).toBeVisible();
  await tell({ user: 'leo', holdPlace: SPINNING, seconds: 0 });
  await page.clock.fastForward('15:00');
  await expect(page.getByText('Se ha pasado tu turno')).toBeVisible();
  await tap(page, 'Entendido');
  await expectNoNotice(page);
  await expect(page.getByText('Hay una plaza en Spinning')).toHaveCount(0);
});
