import type { Locator, Page } from '@playwright/test';
import { expect, signIn, tap, test } from './app.ts';

/** As members set it on their phone. */
const enlargeText = (page: Page, percent: number) =>
  page.addInitScript((size) => {
    const observer = new MutationObserver(() => (document.documentElement.style.fontSize = `${size}%`));
    observer.observe(document, { childList: true });
  }, percent);

/** What is written outside the screen, and amounts and buttons whose words are broken. */
const findUnreadable = (page: Page) =>
  page.evaluate(() => {
    const faults: string[] = [];
    const shown = [...document.querySelectorAll('ion-router-outlet > :not(.ion-page-hidden)')].at(-1)!;
    const walker = document.createTreeWalker(shown, NodeFilter.SHOW_TEXT);
    const scrollsSideways = (element: Element | null): boolean =>
      element !== null &&
      ((getComputedStyle(element).overflowX === 'auto' && element.scrollWidth > element.clientWidth) ||
        scrollsSideways(element.parentElement));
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
        const { left, right } = range.getBoundingClientRect();
        const isInside = (left > -1 && right < innerWidth + 1) || scrollsSideways(element);
        if (!isWhole || !isInside) faults.push(word);
      }
    }
    return faults;
  });

async function expectReadable(page: Page, sight: Locator): Promise<void> {
  await expect(sight).toBeVisible();
  await expect(page.locator('.ion-page-invisible')).toHaveCount(0);
  await expect.poll(() => findUnreadable(page)).toEqual([]);
}

test('everything can be read and tapped on a small phone with text twice as large', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await enlargeText(page, 200);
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
  for (const name of ['Quién va', 'Cancelar']) await page.getByRole('button', { name, exact: true }).click({ trial: true });

  await page.goto('/notificationsCenter');
  await expectReadable(page, page.locator('notification-card').first());
  await page.goto('/dashboard');
  await page.getByRole('button', { name: 'Nueva reserva' }).click();
  await expectReadable(page, page.locator('icon-card').first());
});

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

test('what opens from below has a name, and closes with Escape', async ({ page }) => {
  await signIn(page);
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
});
