import type { Page } from '@playwright/test';
import { collectToasts, count, endSilence, expect, payUnheard, signIn, tap, tell, test } from './app.ts';

const card = (page: Page, name: string) => page.locator('custom-card', { hasText: name });
const payment = (page: Page) => page.frameLocator('iframe');

async function openMyMemberships(page: Page): Promise<void> {
  await page.goto('/user-profile/memberships');
  await expect(page.getByRole('heading', { name: 'Abonos' })).toBeVisible();
}

/** Up to the payment page. */
async function choose(page: Page, name: string, profile: string): Promise<void> {
  await openMyMemberships(page);
  await tap(page, 'Comprar abono');
  await page.locator('item-sheet').getByText(name).click();
  await page.locator('membership-profile-list').getByText(profile).click();
  await page.getByRole('button', { name: 'Comprar', exact: true }).dblclick();
  await expect(page.locator('confirmation-dialog')).toContainText(`Nombre: ${name}`);
  await tap(page, 'Confirmar');
}

test('buys a membership, signs its terms and cannot go back to buy it again', async ({ page }) => {
  await signIn(page);
  await choose(page, 'Cuota de mañanas', 'Todo el año');
  await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
  await page.getByPlaceholder('Nombre y apellidos').fill('Marta Soler');
  await tap(page, 'Aceptar y firmar');
  await payment(page).getByRole('button', { name: 'Pagar 39,00 €' }).click();
  await expect(payment(page).getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');

  await card(page, 'Cuota de mañanas').click();
  await expect(page.locator('membership-info')).toContainText('Aceptados y firmados');
  await page.locator('ion-segment-button', { hasText: 'Pagos' }).last().click();
  await expect(page.locator('payments-section').first()).toContainText('10€');
  for (let step = 0; step < 3; step++) {
    await page.goBack();
    await expect(page).not.toHaveURL(/buy-membership/);
  }
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  for (const [way, isPaid, isLookCut] of [
    ['paid with its message lost', true, false],
    ['closed unpaid', false, false],
    ['paid with its message and the next look lost', true, true],
  ] as const) {
    test(`says of a payment how it ended: ${way}`, async ({ page }) => {
      await signIn(page, 'leo');
      await choose(page, 'Cuota completa', 'Sin compromiso');
      const buy = page.getByRole('button', { name: 'Comprar', exact: true });
      const toasts = await collectToasts(page);
      await expect(payment(page).getByRole('button', { name: /^Pagar/ })).toBeVisible();
      if (isLookCut) await tell({ for: 'users/getUserMemberships.php', cut: true });
      if (isPaid) await payUnheard(page);
      else await tap(page, 'Cerrar');
      if (isLookCut) {
        await endSilence(page, 'users/getUserMemberships.php');
        await tap(page, 'Comprobar');
      }
      if (isPaid) await expect(card(page, 'Cuota completa')).toHaveCount(1);
      else await expect(buy).toBeEnabled();
      expect(await toasts()).toEqual([]);
    });
  }

  test('nobody buys a membership twice from a slow bank', async ({ page }) => {
    await signIn(page, 'leo');
    await choose(page, 'Cuota completa', 'Sin compromiso');
    await expect(payment(page).getByRole('button', { name: /^Pagar/ })).toBeVisible();
    const looked = page.waitForResponse('**/users/getUserMemberships.php');
    const takeMoney = await payUnheard(page, true);
    await looked;
    await takeMoney();
    await tap(page, 'Comprar');
    await expect(page.getByText('Ya comprado desde tu intento anterior')).toContainText('Cuota completa');
    await expect(page.locator('confirmation-dialog')).toHaveCount(0);
    // Who has read it, and wants another one, goes on.
    await expect(async () => {
      await page.getByRole('button', { name: 'Comprar', exact: true }).click({ timeout: 10_000 });
      await expect(page.locator('confirmation-dialog')).toBeVisible({ timeout: 3000 });
    }).toPass();
    await tap(page, 'Confirmar');
    await expect(payment(page).getByRole('button', { name: /^Pagar/ })).toBeVisible();
  });

  for (const [way, rules, told] of [
    ['the answer lost', [{ lost: true }], '¡Hecho!'],
    ['the request cut', [{ cut: true }], null],
    ['the answer and the next look lost', [{ lost: true }, { for: 'users/getUserMembershipById.php', cut: true }], '¡Hecho!'],
  ] as const) {
    test(`says how cancelling ended: ${way}`, async ({ page }) => {
      const address = 'users/cancelUserMembershipByUser.php';
      await signIn(page, 'hugo');
      await tap(page, 'Cancelar la renovación');
      await page.locator('ion-select').last().click();
      await page.locator('ion-select-modal').getByText('Es demasiado caro').click();
      const toasts = await collectToasts(page);
      const requests = count(page, address);
      for (const rule of rules) await tell({ for: address, times: 1, ...rule });
      await tap(page, 'Cancelar abono');
      if (rules.length > 1) await tap(page, 'Comprobar');
      if (told) await expect.poll(toasts).toEqual([told]);
      else await expect(page.getByText('No sabemos si tu abono ha quedado cancelado.')).toBeVisible();
      expect([await toasts(), requests()]).toEqual([told ? [told] : [], 1]);
    });
  }
});

test('cancels a membership once nothing is left to pay', async ({ page }) => {
  await signIn(page);
  await openMyMemberships(page);
  await card(page, 'Cuota completa').click();
  const cancel = async () => {
    await tap(page, 'Elige una opción');
    await page.locator('popover-row').getByText('Cancelar abono').click();
    await page.locator('ion-select').last().click();
    await page.locator('ion-select-modal').getByText('Es demasiado caro').click();
    await tap(page, 'Cancelar abono');
  };
  await cancel();
  await expect(page.getByText('Tienes pagos pendientes.')).toBeVisible();
  await tap(page, 'No, volver');

  await page.locator('ion-segment-button', { hasText: 'Pagos' }).last().click();
  await page.locator('finance-item').getByRole('button', { name: 'Pagar' }).click();
  await payment(page).getByRole('button', { name: 'Pagar 21,00 €' }).click();
  await expect(payment(page).getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expect(page.locator('finance-item').getByRole('button', { name: 'Pagar' })).toHaveCount(0);

  await cancel();
  await expect(page).toHaveURL('/user-profile/memberships/details');
  await page.locator('ion-segment-button', { hasText: 'Información' }).last().click();
  await expect(page.locator('membership-info')).toContainText(/Válido hasta\s*\d\d \w{3} \d{4}/);
  await expect(page.locator('membership-info')).not.toContainText('Próximo pago');
});
