import { expect, expectNoNotice, signIn, tap, tell, test } from './app.ts';

const SPINNING = 522;
const JOIN = 'activities/bookActivityCalendar.php';

test.describe('a place that came free', () => {
  test.use({ expectedNoise: /Failed to load resource/ });

  test('is taken from its notice and paid, although the answer got lost', async ({ page }) => {
    await tell({ user: 'leo', holdPlace: SPINNING });
    await tell({ for: JOIN, lost: true, times: 1 });
    await signIn(page, 'leo');
    await page.goto('/notificationsCenter');
    await page.getByText('Hay una plaza en Spinning').click();
    await tap(page, 'Reservar y pagar', 'Confirmar');
    await page
      .frameLocator('iframe')
      .getByRole('button', { name: /^Pagar/ })
      .click();
    await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
    await tap(page, 'Cerrar');
    await expectNoNotice(page);
    await expect(page.getByText('Hay una plaza en Spinning')).toHaveCount(0);
  });
});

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
