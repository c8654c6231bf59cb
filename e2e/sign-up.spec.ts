import type { Page } from '@playwright/test';
import { expect, signIn, tap, tell, test, typeLogin } from './app.ts';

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

async function sign(page: Page): Promise<void> {
  await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
  await page.locator('signature-component input').fill('Lucía Nueva');
  await tap(page, 'Firmar todos');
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
