import type { Page } from '@playwright/test';
import { goToProfile, readNewPassword } from './accounts.ts';
import { endSilence, expect, expectNoNotice, payUnheard, signIn, tap, tell, test, typeLogin } from './app.ts';
import { payOnPage } from './online-payment.ts';

const EMAIL_TAKEN = 'Ese correo ya tiene una cuenta.';

async function fillIn(page: Page, values: Record<string, string>): Promise<void> {
  for (const [label, value] of Object.entries(values)) await page.getByLabel(`${label} *`, { exact: true }).fill(value);
}

async function chooseBirthday(page: Page): Promise<void> {
  await page.getByLabel('Fecha de nacimiento *', { exact: true }).click();
  for (const part of ['1990', 'MAR', '10'])
    await page.locator('.mat-calendar-body-cell').getByText(part, { exact: true }).click();
}

/** One of the links that the stand-in lists. */
async function openLink(page: Page, name: string): Promise<void> {
  await page.goto('http://localhost:4210/sign-up');
  await page.getByRole('link', { name }).first().click();
}

async function sign(page: Page, button = 'Firmar todos'): Promise<void> {
  await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
  await page.locator('signature-component input').fill('Lucía Nueva');
  await tap(page, button);
}

/** As far as what the link offers. */
async function signUpToBuy(page: Page, link = 'with one voucher', offer = 'Bono de 10 clases'): Promise<void> {
  await openLink(page, link);
  await fillIn(page, { Nombre: 'Lucía', Apellidos: 'Nueva', Móvil: '600112233', 'Correo electrónico': 'lucia@nueva.example' });
  await chooseBirthday(page);
  await tap(page, 'Siguiente', 'Registrarme');
  await sign(page);
  await expect(page.getByRole('heading', { name: offer })).toBeVisible();
}

/** With the password that the new member gets by e-mail. */
async function signInAnew(page: Page): Promise<void> {
  const password = await readNewPassword(page);
  await page.goto('/');
  await typeLogin(page, 'lucia@nueva.example', password);
  await tap(page, 'Cerrar');
  await expect(page.getByRole('heading', { name: 'Cambiar contraseña' }).last()).toBeVisible();
  await tap(page, 'Cerrar');
  await expectNoNotice(page);
}

test('makes an account on the login page, once the e-mail address is one of its own', async ({ page }) => {
  await page.goto('/');
  await tap(page, 'Crea tu cuenta');
  await fillIn(page, { 'Nombre de usuario': 'lucia.nueva', Contraseña: 'secreta', 'Repite la contraseña': 'secretas' });
  await expect(page.getByText('Las contraseñas no coinciden.')).toBeVisible();
  await fillIn(page, {
    'Repite la contraseña': 'secreta',
    Nombre: 'Lucía',
    Apellidos: 'Nueva',
    'Correo electrónico': 'marta@correo.example',
    Móvil: '600112233',
  });
  await chooseBirthday(page);
  await tap(page, 'Crear cuenta', 'Ok');
  await expect(page.locator('sign-up-modal').getByText(EMAIL_TAKEN)).toBeVisible();
  await fillIn(page, { 'Correo electrónico': 'lucia@nueva.example' });
  await tap(page, 'Crear cuenta', 'Ok');
  await expect(page.locator('sign-up-modal')).toHaveCount(0);
  await typeLogin(page, 'lucia.nueva', 'secreta');
  // What the centre wants to be signed comes first.
  await expect(page.locator('document-modal')).toBeVisible();
});

test('signs up with a link, signs, buys and leaves an empty form; the member of the device stays signed in', async ({ page }) => {
  await signIn(page);
  await openLink(page, 'with one voucher');
  await tap(page, 'Siguiente');
  await expect(page.getByText('Obligatorio').first()).toBeVisible();
  const person = { Nombre: 'Lucía', Apellidos: 'Nueva', Móvil: '600112233' };
  await fillIn(page, { ...person, 'Correo electrónico': 'marta@correo.example' });
  await chooseBirthday(page);
  await tap(page, 'Siguiente');
  await page.getByLabel('Población').fill('Valencia');
  await tap(page, 'Registrarme');
  await expect(page.getByText(EMAIL_TAKEN)).toBeVisible();
  await tap(page, 'Anterior');
  await fillIn(page, { 'Correo electrónico': 'lucia@nueva.example' });
  await tap(page, 'Siguiente');
  await expect(page.getByLabel('Población')).toHaveValue('Valencia');
  await tap(page, 'Registrarme');
  await sign(page);

  await expect(page.getByRole('heading', { name: 'Bono de 10 clases' })).toBeVisible();
  await tap(page, 'Comprar');
  await page.frameLocator('iframe').getByRole('button', { name: 'Pagar' }).click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar', 'Ir al inicio');
  await expect(page.getByLabel('Nombre *', { exact: true })).toHaveValue('');

  await page.goto('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
});

test('signs up to a membership, signs its terms and pays it once, although the page is reloaded then', async ({ page }) => {
  await signUpToBuy(page, 'with something to buy', 'Elige');
  await tap(page, 'Cuota de mañanas');
  await page.locator('membership-profile-list').getByText('Todo el año').click();
  await tap(page, 'Comprar', 'Confirmar');
  await sign(page, 'Aceptar y firmar');
  await payOnPage(page);
  await page.reload();
  await expect(page.getByText('¡Todo listo para disfrutar!')).toBeVisible();

  await signInAnew(page);
  await goToProfile(page);
  await page.locator('membership-section').getByRole('button', { name: 'Cuota de mañanas' }).click();
  await page.locator('ion-segment-button', { hasText: 'Pagos' }).last().click();
  await expect(page.locator('payments-section').first().locator('finance-item')).toHaveText([/matrícula.*10€/, /29€/]);
});

test('sends somebody whose first session has run out back to an empty form', async ({ page }) => {
  await tell({ sessionSeconds: 0 });
  await openLink(page, 'with nothing to buy');
  await fillIn(page, { Nombre: 'Lucía', Apellidos: 'Nueva', Móvil: '600112233', 'Correo electrónico': 'lucia@nueva.example' });
  await chooseBirthday(page);
  await tap(page, 'Siguiente', 'Registrarme');
  await sign(page);
  await expect(page.getByText('Tu cuenta ya está creada')).toBeVisible();
  await tap(page, 'Ok');
  await expect(page.getByLabel('Nombre *', { exact: true })).toHaveValue('');
});

test.describe('with a bad connection', () => {
  test.use({ expectedNoise: /Failed to load resource/ });
  const BOUGHT = /Ya pagado desde tu intento anterior:\s+Bono de 10 clases · 55€ · Hoy, \d\d:\d\d/;

  test('what is paid is told in the shop, also after a reload, and in the cart of the new member', async ({ page }) => {
    const news = page.locator('since-last-try');
    await signUpToBuy(page);
    await tap(page, 'Comprar');
    await expect(page.frameLocator('iframe').getByRole('button', { name: /^Pagar/ })).toBeVisible();
    await tell({ for: 'users/getUserReceipts.php', cut: true });
    await payUnheard(page);
    await endSilence(page, 'users/getUserReceipts.php');
    await page.getByRole('button', { name: 'Cerrar' }).last().click();
    await expect(news).toContainText(BOUGHT);

    await page.reload();
    await expect(news).toContainText(BOUGHT);
    await tap(page, 'Terminar');
    await expect(page.getByText('¡Todo listo para disfrutar!')).toBeVisible();
    await page.reload();
    await expect(page.getByLabel('Nombre *', { exact: true })).toHaveValue('');
    await expect(news).toHaveCount(0);

    await signInAnew(page);
    await tap(page, 'Talvo', 'Tienda');
    await page.locator('app-pos .tabs').getByRole('button', { name: 'Carrito' }).click();
    await expect(news).toContainText(BOUGHT);
  });

  test('who reloads after the payment has ended; who opens the link anew begins anew', async ({ page }) => {
    await signUpToBuy(page);
    await page.reload();
    await tap(page, 'Comprar');
    await page
      .frameLocator('iframe')
      .getByRole('button', { name: /^Pagar/ })
      .click();
    await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
    await page.reload();
    await expect(page.getByText('¡Todo listo para disfrutar!')).toBeVisible();
    await openLink(page, 'with one voucher');
    await expect(page.getByLabel('Nombre *', { exact: true })).toHaveValue('');
  });
});
