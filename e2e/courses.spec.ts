import type { Page } from '@playwright/test';
import { collectToasts, count, expect, expectNoNotice, hold, signIn, tap, tell, test } from './app.ts';

const bar = (page: Page) => page.locator('.action-bar:visible');

/** From the dashboard through the categories. */
async function openCourse(page: Page, ...names: string[]): Promise<void> {
  await page.getByRole('button', { name: 'Nueva reserva' }).click();
  await page.locator('ion-segment-button', { hasText: 'Cursos' }).click();
  for (const name of names) await page.locator('icon-card, course-row').filter({ hasText: name }).click();
  await expect(page.getByRole('heading', { name: names.at(-1)!, level: 1 })).toBeVisible();
}

test('joins a course and pays it when its time is nearly over', async ({ page }) => {
  await page.clock.install();
  await signIn(page);
  await openCourse(page, 'Natación', 'Natación para adultos', 'Mejora tu estilo');
  let requests = 0;
  page.on('request', (request) => (requests += Number(request.url().includes('joinCourse'))));

  await page.getByRole('button', { name: 'Inscribirme' }).dblclick();
  await tap(page, 'Aceptar');
  await page.getByLabel(/largos/).fill('12');
  await tap(page, 'Reservar');
  await expect(page.locator('ion-alert').last()).toContainText('Precio: 80€');
  await tap(page, 'Confirmar');
  await expect(bar(page)).toContainText('Tiempo para pagar: ');
  expect(requests).toBe(1);

  await tap(page, 'Pagar ahora');
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: /^Pagar/ }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  // The payment page closes itself.
  await page.clock.fastForward('20:00');
  await expect(page.getByText('Recibos')).toBeVisible();
  await expect(bar(page)).toHaveCount(0);
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const [way, rules, told] of [
    ['the answer lost', [{ lost: true }], '¡Hecho!'],
    ['the request cut', [{ cut: true }], 'Algo ha fallado. Inténtalo de nuevo.'],
    ['the answer and the next look lost', [{ lost: true }, { for: 'activities/getUserCourse.php', cut: true }], '¡Hecho!'],
  ] as const) {
    test(`says how joining ended: ${way}`, async ({ page }) => {
      await signIn(page);
      await openCourse(page, 'Natación', 'Natación para adultos', 'Travesías: aguas abiertas');
      const address = 'activities/joinWaitingCourse.php';
      const toasts = await collectToasts(page);
      const requests = count(page, address);
      for (const rule of rules) await tell({ for: address, times: 1, ...rule });
      await tap(page, 'Apuntarme a la lista de espera', 'Confirmar');
      if (rules.length > 1) {
        await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
        await tap(page, 'Comprobar');
      }
      await expect.poll(toasts).toEqual([told]);
      await expect(bar(page)).toHaveCount(told === '¡Hecho!' ? 0 : 1);
      expect(requests()).toBe(1);
    });
  }

  test('asks for no terms again over the course just joined, however often it is tapped', async ({ page }) => {
    await signIn(page);
    await openCourse(page, 'Natación', 'Natación para adultos', 'Mejora tu estilo');
    const requests = count(page, 'activities/joinCourse.php');
    await tap(page, 'Inscribirme', 'Aceptar');
    await page.getByLabel(/largos/).fill('12');
    await tap(page, 'Reservar');
    await tell({ for: 'activities/joinCourse.php', times: 1, lost: true });
    const look = await hold(page, '**/activities/getUserCourse.php');
    await tap(page, 'Confirmar');
    await look.isAsked;
    await bar(page).locator('ion-button').dispatchEvent('click');
    await look.answer();
    await expect(bar(page)).toContainText('Tiempo para pagar: ');
    await expectNoNotice(page);
    expect(requests()).toBe(1);
  });

  test('shows the place on the waiting list that the member has all the same, and gives it back', async ({ page }) => {
    await signIn(page);
    await openCourse(page, 'Natación', 'Natación para adultos', 'Travesías: aguas abiertas');
    await tell({ for: 'activities/joinWaitingCourse.php', lost: true });
    await tap(page, 'Apuntarme a la lista de espera', 'Confirmar');
    await expect(page.locator('course-details')).toContainText('En lista de espera');
    await expect(bar(page)).toHaveCount(0);

    await tap(page, 'Elige una opción');
    await page.getByText('Salir de la lista de espera').click();
    await tap(page, 'Confirmar');
    await expect(page).toHaveURL('/bookings/course/list');
    await page.goBack();
    await expect(bar(page)).toContainText('No quedan plazas');
  });
});

test('chooses the last day in a running course, and stays after all', async ({ page }) => {
  await signIn(page);
  await openCourse(page, 'Natación', 'Natación para adultos', 'Crol desde cero');
  const leavingDay = page.locator('icon-item', { hasText: 'Baja del curso' });
  await tap(page, 'Dejar', 'Confirmar');
  await expect(leavingDay).toContainText('Mañana');

  await tap(page, 'Dejar');
  await expect(page.getByText(/^Tu baja está prevista para el \d\d-\d\d-\d{4}/)).toBeVisible();
  await tap(page, 'Cancelar');
  await expect(page.locator('course-details')).toContainText('Tienes plaza');
  await expect(leavingDay).toHaveCount(0);

  await page.goForward();
  await expect(page.getByText('Elige tu último día en el curso.')).toBeVisible();
  await expect(page.getByText(/^Tu baja está prevista/)).toHaveCount(0);
});

test.describe('the last day in a course, without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const [way, rule, isLookCut, isDone] of [
    ['the answer lost', { lost: true }, false, true],
    ['the request cut', { cut: true }, false, false],
    ['the answer and the next look lost', { lost: true }, true, true],
  ] as const) {
    test(`is set and taken back once: ${way}`, async ({ page }) => {
      await signIn(page);
      await openCourse(page, 'Natación', 'Natación para adultos', 'Crol desde cero');
      const leavingDay = page.locator('icon-item', { hasText: 'Baja del curso' });
      const [toasts, requests] = [await collectToasts(page), count(page, '/leavingDate')];
      const change = async (button: string) => {
        await tap(page, 'Dejar');
        await expect(page.locator('drop-out').getByRole('button', { name: button, exact: true })).toBeVisible();
        await tell({ for: 'activities/course/71/users/1201/leavingDate', times: 1, ...rule });
        if (isLookCut) await tell({ for: 'activities/getUserCourse.php', times: 1, cut: true });
        await tap(page, button);
        if (isLookCut) {
          await expect(page.getByText('Aún no sabemos si ha quedado hecho.')).toBeVisible();
          await tap(page, 'Comprobar');
        }
      };
      await change('Confirmar');
      if (!isDone) {
        await expect.poll(toasts).toEqual(['Algo ha fallado. Inténtalo de nuevo.']);
        await tap(page, 'Dejarlo como está');
        await expect(leavingDay).toHaveCount(0);
        expect(requests()).toBe(1);
        return;
      }
      await expect(leavingDay).toContainText('Mañana');
      await change('Cancelar');
      await expect(leavingDay).toHaveCount(0);
      await expect.poll(toasts).toEqual(['¡Hecho!', '¡Hecho!']);
      expect(requests()).toBe(2);
    });
  }
});
