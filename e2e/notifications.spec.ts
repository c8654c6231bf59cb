import type { Page } from '@playwright/test';
import { collectToasts, count, expect, signIn, tap, tell, test } from './app.ts';
import { closeWithoutMessage } from './online-payment.ts';

const READ = 'notifications/setAllNotificationsAsRead.php';
const JOIN = 'activities/bookActivityCalendar.php';

const card = (page: Page, text: string) => page.locator('notification-card', { hasText: text });

async function openCenter(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Notificaciones/ }).click();
  await expect(page.locator('notification-card').first()).toBeVisible();
}

/** Until the question comes: a row takes no swipe while its page still moves, nor while it closes. */
async function swipe(page: Page, text: string): Promise<void> {
  const question = page.locator('ion-alert');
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
