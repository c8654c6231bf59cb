import { expect, signIn, tap, test } from './app.ts';

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await signIn(page);
  await page.goto('/user-profile');
  await tap(page, 'Cronómetro');
});

test('twenty rounds of a minute are right to the second, half of them with the phone locked', async ({ page }) => {
  await tap(page, 'EMOM', 'Durante 10:00');
  const choose = page.getByRole('dialog').getByRole('button', { name: 'Vale' });
  await expect(choose).toBeDisabled();
  await tap(page, '20 minutos (20 rondas)', 'Vale');
  await expect(page.getByText('Cada 1 minuto durante 20 minutos')).toBeVisible();
  await tap(page, 'Empezar');

  const timer = page.locator('wod-timer');
  await page.clock.pauseAt(Date.now() + 60_000);
  await timer.getByRole('button').click();
  await page.clock.runFor(500);
  await expect(timer).toContainText('Ready');
  await page.clock.runFor(10_000);
  await expect(timer).toContainText('GO');
  await page.clock.runFor(600 + 5000);
  await expect(timer).toContainText('1/20');
  await expect(timer).toContainText('00:55');

  // Nothing of the page runs meanwhile.
  await page.clock.fastForward('10:00');
  await page.clock.runFor(100);
  await expect(timer).toContainText('11/20');
  await expect(timer).toContainText('00:55');
  await timer.getByRole('button').click();
  await page.clock.fastForward('05:00');
  await page.clock.runFor(100);
  await expect(timer).toContainText('Toca para seguir');
  await timer.getByRole('button').click();
  await page.clock.runFor(1000);
  await expect(timer).toContainText('Tiempo total: 09:54');

  await page.clock.fastForward('09:54');
  await page.clock.resume();
  const card = page.locator('wod-timer-finished-modal');
  await expect(card).toContainText('¡Buen trabajo!');
  await expect(card).toContainText('20:00');
  await tap(page, 'Cerrar');
  await expect(page).toHaveURL('/user-profile/wod-timer');
});

test('a workout for time ends when the knob is drawn to the end, not by a tap', async ({ page }) => {
  await tap(page, 'For time', 'Empezar');
  await page.locator('wod-timer').getByRole('button').click();
  await page.clock.fastForward('01:26');
  const slider = page.getByRole('slider', { name: 'Terminar' });
  const { x, y, width, height } = (await slider.boundingBox())!;
  const middle = y + height / 2;
  await page.mouse.click(x + width - 5, middle);
  await expect(slider).toHaveValue('0');
  await page.mouse.move(x + height / 2, middle);
  await page.mouse.down();
  await page.mouse.move(x + width, middle, { steps: 5 });
  await page.mouse.up();
  await expect(page.locator('wod-timer-finished-modal')).toContainText(/¡Buen trabajo!.*FOR TIME.*01:\d\d/s);
});
