import { expect, signIn, tap, test } from './app.ts';

test('buys a voucher, books a class with it and sees where its uses went', async ({ page }) => {
  await signIn(page, 'leo');
  const openProfile = () => page.getByRole('navigation').getByText('leo').click();
  await openProfile();
  await tap(page, 'Bonos 0/0', 'Comprar bonos');
  await page.getByRole('button', { name: /^Bono de 10 clases/ }).click();
  await tap(page, 'Añadir al carrito', 'Pagar ahora');
  const payment = page.frameLocator('iframe');
  await payment.getByRole('button', { name: 'Pagar 55,00 €' }).click();
  await expect(payment.getByText('Pago hecho')).toBeVisible();
  await tap(page, 'Cerrar', 'Pedidos');
  await expect(page.locator('orders-list')).toContainText('1 x Bono de 10 clases');

  await page.getByRole('navigation').getByText('Inicio').click();
  await tap(page, 'Nueva reserva', 'Agua', 'Día siguiente');
  await page.getByRole('button', { name: /16:00.*Aquagym/ }).click();
  await page.getByRole('button', { name: 'Reservar', exact: true }).dblclick();
  await expect(page.locator('ion-alert').last()).toContainText('Bono de 10 clases');
  await tap(page, 'Confirmar', 'Ok');
  await expect(page.getByRole('button', { name: 'Entradas' })).toBeVisible();

  await openProfile();
  await tap(page, 'Bonos 9/10', 'Bono de 10 clases 9/10');
  const voucher = page.locator('app-user-voucher');
  await expect(voucher.getByText('9/10')).toBeVisible();
  await voucher.getByRole('button', { name: 'Aquagym' }).click();
  await tap(page, 'Anular', 'Confirmar');
  await expect(voucher.getByText('10/10')).toBeVisible();
  await expect(voucher.getByRole('listitem')).toHaveText(/Clase cancelada/);
});
