import { expect, expectNoNotice, signIn, tap, test, typeLogin } from './app.ts';

for (const { username, notice, answer } of [
  { username: 'sara', notice: 'Tienes una penalización.', answer: 'Entendido' },
  { username: 'hugo', notice: 'Tu abono se renueva pronto', answer: 'Dejarlo como está' },
]) {
  test(`shows ${username} "${notice}" after the login`, async ({ page }) => {
    await signIn(page, username);
    await expect(page.getByText(notice)).toBeVisible();
    await tap(page, answer);
    await expectNoNotice(page);
    await expect(page).toHaveURL('/dashboard');
  });
}

test('asks for terms and signatures only once', async ({ page }) => {
  await signIn(page, 'lucia');
  await tap(page, 'Aceptar');
  await page.locator('ion-segment-button', { hasText: 'Escribir' }).click();
  await page.getByPlaceholder('Nombre y apellidos').fill('Lucía Navarro');
  await tap(page, 'Firmar todos');
  await expectNoNotice(page);
  await page.reload();
  await expect(page.getByText('lucia').first()).toBeVisible();
  await page.waitForLoadState('networkidle');
  await expectNoNotice(page);
});

test('closes the e-mail modal when the member returns after confirming the address', async ({ page, context }) => {
  await signIn(page, 'pablo');
  await tap(page, 'Sí, es correcto');
  await expect(page.getByText('Hemos enviado un correo a')).toBeVisible();
  const mailbox = await context.newPage();
  await mailbox.goto('http://localhost:4210/mailbox');
  await mailbox.getByRole('link', { name: 'Confirma tu correo' }).click();
  await mailbox.waitForURL('**/mailbox/open**');
  await mailbox.close();
  // A headless browser never hides a page.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expectNoNotice(page);
});

test('stores a missing e-mail address, which can be confirmed later', async ({ page }) => {
  await signIn(page, 'ines');
  await tap(page, 'Escribir mi correo');
  const email = page.getByLabel('Correo electrónico');
  await email.fill('ines@correo');
  await tap(page, 'Validar');
  await expect(page.getByText('El correo no es válido. Revísalo.')).toBeVisible();
  await email.fill('ines@correo.example');
  await tap(page, 'Validar');
  await expect(page.getByText('ines@correo.example')).toBeVisible();
  await tap(page, 'Cerrar');
  await expectNoNotice(page);
});

test('asks for missing data', async ({ page }) => {
  await signIn(page, 'carlos');
  await tap(page, 'Continuar');
  await expect(page.getByText('Revisa los campos marcados.')).toBeVisible();
  await page.getByLabel('Móvil').fill('600123123');
  await tap(page, 'Elegir fecha');
  for (const part of ['1991', 'abr', '18']) await page.getByRole('gridcell').getByText(part).first().click();
  await tap(page, 'Continuar');
  await expectNoNotice(page);
});

test('changes the default password, which works at the next login', async ({ page }) => {
  await signIn(page, 'diego');
  const passwords = page.locator('password-modal input');
  for (const [place, password] of ['diego-2027', 'diego-2028', 'diego-2028'].entries()) await passwords.nth(place).fill(password);
  await tap(page, 'Guardar');
  await expectNoNotice(page);
  await page.goto('/user-profile');
  await tap(page, 'Cerrar sesión', 'Sí');
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'diego', 'diego-2028');
  await expect(page).toHaveURL('/dashboard');
});

test('pays pending payments', async ({ page }) => {
  await signIn(page, 'javier');
  await tap(page, 'Entendido, continuar');
  await page
    .frameLocator('iframe')
    .getByRole('button', { name: /^Pagar/ })
    .click();
  await expect(page.frameLocator('iframe').getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar');
  await expectNoNotice(page);
});

for (const { username, answer } of [
  { username: 'lucia', answer: ['Rechazar'] },
  { username: 'lucia', answer: ['Aceptar', 'Salir sin firmar'] },
  { username: 'carlos', answer: ['Cerrar sesión'] },
]) {
  test(`logs ${username} out after "${answer.at(-1)}"`, async ({ page }) => {
    await signIn(page, username);
    await tap(page, ...answer);
    await expect(page).toHaveURL('/login');
    await expectNoNotice(page);
    await page.goto('/');
    await expect(page).toHaveURL('/login');
  });
}
