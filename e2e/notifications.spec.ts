import type { Page } from '@playwright/test';
import { collectToasts, count, expect, signIn, tap, tell, test } from './app.ts';
import { closeWithoutMessage } from './online-payment.ts';

const READ = 'notifications/setAllNotificationsAsRead.php';
const JOIN = 'activities/bookActivityCalendar.php';
const JOIN_COURSE = 'activities/joinCourse.php';

const card = (page: Page, text: string) => page.locator('notification-card', { hasText: text });

async function openCenter(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Notificaciones/ }).click();
  await expect(page.locator('notification-card').first()).toBeVisible();
}

/** Until the question comes: a row takes no swipe while its page still moves, nor while it closes. */
async function swipe(page: Page, text: string): Promise<void> {
  const question = page.locator('ion-alert, ion-modal');
  await expect(async () => {
    if (await question.isVisible()) return;
    const row = (await card(page, text).locator('ion-item').boundingBox())!;
    const [end, middle] = [row.x + row.width - 20, row.y + row.height / 2];
    await page.mouse.move(end, middle);
    await page.mouse.down();
    await page.mouse.move(end - 250, middle, { steps: 10 });
    await page.mouse.up();
    await expect(question).toBeVisible({ timeout: 5000 });
  }).toPass();
}

test('opens the page that a notice is about, and marks the rest as read', async ({ page }) => {
  await signIn(page);
  await openCenter(page);
  await card(page, 'Mañana tienes yoga suave').getByRole('button').click();
  await expect(page.locator('app-session-view').getByRole('heading', { name: 'Yoga suave' })).toBeVisible();
  await page.goBack();
  await expect(card(page, 'Leo Ferrer Soler')).toBeVisible();
  await expect(card(page, 'Mañana tienes yoga suave')).toHaveCount(0);
  await tap(page, 'Marcar todas como leídas');
  await expect(page.getByText('Estás al día')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Estás al día')).toBeVisible();
});

test('keeps the notice of a free place when the member turns back', async ({ page }) => {
  await signIn(page, 'leo');
  await openCenter(page);
  await swipe(page, 'aquagym');
  await tap(page, 'Cancelar');
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(page.locator('.swiped')).toHaveCount(0);
  await expect(card(page, 'aquagym')).toBeVisible();
});

for (const { what, notice, rule, result } of [
  { what: 'full class', notice: 'aquagym', rule: { for: JOIN, body: { status: 400, error: 6 } }, result: 'Completo' },
  {
    what: 'full course',
    notice: 'Mejora tu estilo',
    rule: { for: JOIN_COURSE, body: { status: 400, error: 5 } },
    result: 'Completo',
  },
  { what: 'class with nothing to pay', notice: 'aquagym', rule: null, result: '¡Tienes plaza!' },
]) {
  test(`the card of a ${what} says how its swipe ended before it goes`, async ({ page }) => {
    await page.clock.install();
    if (!rule) {
      await page.route('**/activities/getUserActivityCalendar.php', async (route) => {
        const response = await route.fetch();
        await route.fulfill({ response, body: (await response.text()).replaceAll(/"price":[\d.]+/g, '"price":0') });
      });
    }
    await signIn(page, 'leo');
    await openCenter(page);
    await swipe(page, notice);
    if (what === 'full course') {
      await tap(page, 'Aceptar');
      await page.getByLabel('¿Cuántos largos nadas seguidos?').fill('10');
      await tap(page, 'Reservar');
    }
    if (rule) await tell({ times: 1, ...rule });
    await expect(page.locator('ion-alert')).toBeVisible();
    const isRead = page.waitForResponse('**/notifications/openNotificationByUser.php');
    await page.clock.pauseAt(Date.now() + 60_000);
    await tap(page, 'Confirmar');
    await isRead;
    await page.clock.runFor(2900);
    await expect(card(page, notice).locator('.result')).toHaveText(result);
    await page.clock.runFor(200);
    await expect(card(page, notice)).toHaveCount(0);
  });
}

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const [way, rules, texts] of [
    ['the answer lost', [{ lost: true }], ['¡Hecho!']],
    ['the request cut', [{ cut: true }], ['Algo ha fallado. Inténtalo de nuevo.']],
    ['the next look lost too', [{ lost: true }, { for: 'notifications/getUserUnreadNotifications.php', cut: true }], ['¡Hecho!']],
  ] as const) {
    test(`says whether all notices are read: ${way}`, async ({ page }) => {
      await signIn(page);
      await openCenter(page);
      const [toasts, requests] = [await collectToasts(page), count(page, READ)];
      for (const rule of rules) await tell({ for: READ, times: 1, ...rule });
      await tap(page, 'Marcar todas como leídas');
      if (rules.length > 1) await tap(page, 'Comprobar');
      await expect.poll(toasts).toEqual(texts);
      await expect(page.getByText('Estás al día')).toBeVisible({ visible: !('cut' in rules[0]) });
      expect(requests()).toBe(1);
    });
  }

  for (const way of ['the answer lost', 'the request cut', 'the answer and the next look lost'] as const) {
    test(`books a free place with one swipe, and pays it: ${way}`, async ({ page }) => {
      await signIn(page, 'leo');
      await openCenter(page);
      const [toasts, requests] = [await collectToasts(page), count(page, JOIN)];
      await swipe(page, 'aquagym');
      await tell({ for: JOIN, times: 1, [way === 'the request cut' ? 'cut' : 'lost']: true });
      if (way.endsWith('look lost')) await tell({ for: 'activities/getUserActivityCalendar.php', cut: true, times: 1 });
      await tap(page, 'Confirmar');
      if (way === 'the request cut') {
        await expect.poll(toasts).toEqual(['Algo ha fallado. Inténtalo de nuevo.']);
        await expect(page.locator('.swiped')).toHaveCount(0);
        await expect(card(page, 'aquagym')).toBeVisible();
      } else {
        if (way.endsWith('look lost')) {
          await expect(page.locator('ion-alert').last()).toContainText('Aún no sabemos si ha quedado hecho.');
          await tap(page, 'Comprobar');
        }
        await page.getByRole('button', { name: /^PAGAR/ }).click();
        await closeWithoutMessage(page, true);
        await expect(page.locator('ion-modal')).toHaveCount(0);
        await expect(card(page, 'aquagym')).toHaveCount(0);
        await expect(card(page, 'Mejora tu estilo')).toBeVisible();
        expect(await toasts()).toEqual([]);
      }
      expect(requests()).toBe(1);
    });
  }
});
