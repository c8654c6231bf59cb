import type { Locator, Page } from '@playwright/test';
import { expect, signIn, tap, tell, test } from './app.ts';

/** As members set it on their phone. */
const enlargeText = (page: Page, percent: number) =>
  page.addInitScript((size) => {
    const observer = new MutationObserver(() => (document.documentElement.style.fontSize = `${size}%`));
    observer.observe(document, { childList: true });
  }, percent);

/** Android enlarges letters, but no length, not even one in rem. Works in a mobile browser only. */
const enlargeLetters = (page: Page, percent: number) =>
  page.addInitScript((size) => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(`* { text-size-adjust: ${size}% !important }`);
    document.adoptedStyleSheets = [sheet];
  }, percent);

/** What is written outside the screen or over other words of its row, and amounts and buttons whose words are broken. */
const findUnreadable = (page: Page) =>
  page.evaluate(() => {
    const faults: string[] = [];
    const pages = document.querySelectorAll('ion-router-outlet > :not(.ion-page-hidden), ion-modal.show-modal');
    const shown = [...pages].at(-1)!;
    const rows = new Map<Element | null, { element: Element; box: DOMRect }[]>();
    const walker = document.createTreeWalker(shown, NodeFilter.SHOW_TEXT);
    const scrollsSideways = (element: Element | null): boolean =>
      element !== null &&
      ((getComputedStyle(element).overflowX === 'auto' && element.scrollWidth > element.clientWidth) ||
        scrollsSideways(element.parentElement));
    const isCut = (element: Element | null, box: DOMRect): boolean =>
      element !== null &&
      ((getComputedStyle(element).overflowY === 'hidden' && box.bottom > element.getBoundingClientRect().bottom + 2) ||
        isCut(element.parentElement, box));
    while (walker.nextNode()) {
      const text = walker.currentNode as Text;
      const element = text.parentElement!;
      if (!element.checkVisibility({ visibilityProperty: true }) || element.closest('.screen-reader-only')) continue;
      for (const { 0: word, index } of text.data.matchAll(/[\p{L}\d.,€]{2,}/gu)) {
        const range = document.createRange();
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        const lines = new Set([...range.getClientRects()].map(({ top }) => Math.round(top)));
        const isWhole = lines.size < 2 || !(word.includes('€') || element.closest('ion-button, button'));
        const box = range.getBoundingClientRect();
        const isInside = (box.left > -1 && box.right < innerWidth + 1) || scrollsSideways(element);
        const row = element.closest('button, li, .lead');
        const others = rows.get(row) ?? [];
        const isCovered = others.some(
          (other) =>
            other.element !== element &&
            Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left) > 2 &&
            Math.min(box.bottom, other.box.bottom) - Math.max(box.top, other.box.top) > box.height / 4,
        );
        if (row && !isCut(element, box)) rows.set(row, [...others, { element, box }]);
        if (!isWhole || !isInside || (isCovered && !isCut(element, box))) faults.push(word);
      }
    }
    return faults;
  });

async function expectReadable(page: Page, sight: Locator): Promise<void> {
  await expect(sight).toBeVisible();
  await expect(page.locator('.ion-page-invisible')).toHaveCount(0);
  await expect.poll(() => findUnreadable(page)).toEqual([]);
}

/** Whether it can be seen without scrolling, and nothing lies over it. */
const expectInSight = (sight: Locator) =>
  expect
    .poll(() =>
      sight.evaluate((element) => {
        const { left, top, bottom } = element.getBoundingClientRect();
        const tapped = element.closest('button') ?? element;
        return top >= 0 && [(top + bottom) / 2, bottom - 2].every((y) => tapped.contains(document.elementFromPoint(left + 2, y)));
      }),
    )
    .toBe(true);

for (const { by, isMobile, enlarge } of [
  { by: 'the browser', isMobile: false, enlarge: enlargeText },
  { by: 'Android', isMobile: true, enlarge: enlargeLetters },
]) {
  test.describe(`on a small phone with text made twice as large by ${by}`, () => {
    test.use({ isMobile, viewport: { width: 360, height: 640 } });
    test.beforeEach(({ page }) => enlarge(page, 200));

    test('everything can be read and tapped', async ({ page }) => {
      await signIn(page, 'nuria');
      await expectReadable(page, page.locator('booking-card').first());
      await page.getByRole('button', { name: 'Reservas', exact: true }).click();
      await expectReadable(page, page.locator('upcoming-booking-card').first());
      await page
        .locator('.floating-buttons')
        .getByRole('button', { name: /^Pagar/ })
        .click({ trial: true });
      await page.locator('upcoming-booking-card', { hasText: 'Pilates' }).first().locator('.tap').click();
      await expectReadable(page, page.locator('app-session-view h1'));
      for (const name of ['Quién va', 'Anular']) await page.getByRole('button', { name, exact: true }).click({ trial: true });

      await page.goto('/notificationsCenter');
      await expectReadable(page, page.locator('notification-card').first());
      await page.goto('/dashboard');
      await page.getByRole('button', { name: 'Nueva reserva' }).click();
      await expectReadable(page, page.locator('icon-card').first());

      await page.goto('/user-profile/wod-timer');
      await tap(page, 'EMOM', 'Empezar');
      await expectReadable(page, page.locator('wod-timer'));
    });

    test('a class begins with its name, day and time, and a free place with the time left', async ({ page }) => {
      await tell({ user: 'marta', holdPlace: 502 });
      await signIn(page);
      await expectInSight(page.locator('booking-card').first().getByText('6.5€'));
      await tap(page, 'Nueva reserva', 'Clases dirigidas', 'Día siguiente', 'Día siguiente');
      const row = page.getByRole('button', { name: /17:30.*Yoga suave/ });
      await expectReadable(page, row);
      await row.click();
      const session = page.locator('app-session-view');
      for (const fact of [session.locator('h1'), session.locator('.when').first(), session.getByText('17:30 - 18:30')]) {
        await expectInSight(fact);
      }

      await page.goto('/notificationsCenter');
      await page.getByText('Hay una plaza en').click();
      const offer = page.locator('session-enrolment-from-waiting-list-modal');
      await expectReadable(page, offer.getByRole('heading', { level: 1 }));
      await expectInSight(offer.getByRole('timer'));
    });

    test('what is higher than the screen begins at its top', async ({ page }) => {
      await signIn(page, 'demo');
      await page.goto('/user-profile/messages');
      await expectInSight(page.getByRole('heading', { name: 'Aún no tienes mensajes' }));
      await tell({ user: 'demo', status: 503 });
      await page.goto('/dashboard');
      await expectInSight(page.getByRole('heading', { name: 'Estamos actualizando' }));
    });
  });
}

test('a long question and a long notice show their buttons', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 568 });
  await enlargeText(page, 200);
  await signIn(page, 'olga');
  for (const name of ['Pagar penalización', 'Entendido']) {
    await expect(page.getByRole('button', { name })).toBeInViewport({ ratio: 1 });
  }
  await tap(page, 'Entendido');
  await page.goto('/user-profile/memberships');
  await tap(page, 'Comprar abono');
  await page.locator('item-sheet').getByText('Cuota de mañanas').click();
  await page.locator('membership-profile-list').getByText('Todo el año').click();
  await tap(page, 'Comprar');
  const question = page.locator('confirmation-dialog');
  await expect(question.getByRole('button')).toBeInViewport({ ratio: 1 });
  await question.locator('.text').evaluate((text) => text.scrollIntoView(false));
  await question.getByRole('button').click({ trial: true });
});

test('the focus goes along with the pages, and nothing scrolls by it', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: 'Reservas', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Mis reservas' })).toBeFocused();
  const booking = page.locator('upcoming-booking-card').getByRole('button', { name: 'Aquagym' });
  await booking.scrollIntoViewIfNeeded();
  const findPlace = () => booking.evaluate((card) => card.getBoundingClientRect().top);
  const place = await findPlace();
  await booking.click();
  await expect(page.locator('app-session-view h1')).toBeFocused();
  await tap(page, 'Atrás');
  await expect(booking).toBeFocused();
  expect(await findPlace()).toBe(place);

  await page.getByRole('navigation').getByRole('button', { name: 'Inicio' }).click();
  await tap(page, 'Nueva reserva');
  await tap(page, 'Clases dirigidas');
  await expect(page.getByRole('heading', { name: 'Clases dirigidas' })).toBeFocused();
});

test('what opens has a name, and closes with Escape', async ({ page }) => {
  await signIn(page);
  await tap(page, 'Tu código QR');
  await expect(page.getByTitle('Tu código QR')).toBeVisible();
  await tap(page, 'Cerrar');
  await page.locator('shop-main-items').getByRole('button', { name: 'Bonos', exact: true }).click();
  const sheet = page.getByRole('dialog', { name: 'Bonos' });
  await expect(sheet).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);

  await tap(page, 'Añadir resultado');
  await page.getByRole('button', { name: /^Press de banca/ }).click();
  await page.locator('ion-select', { hasText: 'Medida' }).last().click();
  await expect(page.locator('ion-select-modal')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('ion-select-modal')).toHaveCount(0);

  await page.goto('/dashboard');
  await tap(page, 'Nueva reserva', 'Clases dirigidas');
  await page.getByRole('button', { name: 'Hoy' }).click();
  await expect(page.getByRole('dialog', { name: 'Elegir fecha' })).toBeVisible();
});
