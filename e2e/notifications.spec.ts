import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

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

test.describe('when an answer is lost', () => {
  test.use({ expectedNoise: /ERR_/ });

  test('books a free place with one swipe, and pays it', async ({ page }) => {
    await signIn(page, 'leo');
    await openCenter(page);
    await swipe(page, 'aquagym');
    await tap(page, 'Cancelar');
    await expect(page.locator('ion-alert')).toHaveCount(0);
    await expect(page.locator('.swiped')).toHaveCount(0);
    await tell({ for: 'activities/bookActivityCalendar.php', lost: true, times: 1 });
    await swipe(page, 'aquagym');
    await tap(page, 'Confirmar');
    await page.getByRole('button', { name: /^PAGAR/ }).click();
    const payment = page.frameLocator('iframe');
    await payment.getByRole('button', { name: /^Pagar/ }).click();
    await expect(payment.getByText('Pago hecho')).toBeVisible();
    await tap(page, 'Cerrar');
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(card(page, 'aquagym')).toHaveCount(0);
    await expect(card(page, 'Mejora tu estilo')).toBeVisible();
  });
});
