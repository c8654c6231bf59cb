import { expect, signIn, tap, test } from './app.ts';

/** The address that marta got by e-mail for her next class. */
async function findLink(): Promise<string> {
  const list = await (await fetch('http://localhost:4210/tickets')).text();
  return /\/\d+\/activity-calendar\/500\/users\/1201\/booking-qrs\?signature=[\w.-]+/.exec(list)![0];
}

for (const visitor of [null, 'leo']) {
  test(`whoever has the link pays the tickets and sees them, signed in as ${visitor ?? 'nobody'}`, async ({ page }) => {
    if (visitor) await signIn(page, visitor);
    await page.goto(await findLink());
    await expect(page.getByText('Verás tus entradas cuando pagues la reserva')).toBeVisible();
    await page.getByRole('button', { name: 'Pagar la reserva' }).dblclick();
    const payment = page.frameLocator('iframe');
    await payment.getByRole('button', { name: /^Pagar/ }).click();
    await expect(payment.getByText('Pago hecho')).toBeVisible();
    await tap(page, 'Cerrar');
    await expect(page.getByRole('img', { name: 'QR: Marta Soler Vidal' })).toBeVisible();
    const download = page.waitForEvent('download');
    await tap(page, 'Descargar todas');
    expect((await download).suggestedFilename()).toBe("Marta Soler Vidal QR's.pdf");

    await page.goto('/');
    if (visitor) await expect(page.getByRole('navigation').getByText(visitor)).toBeVisible();
    else await expect(page).toHaveURL('/login');
  });
}

test('the way back from a dead link leads past it', async ({ page }) => {
  await page.goto('http://localhost:4210/mailbox');
  await page.goto((await findLink()).slice(0, -5));
  await expect(page.getByText('No podemos mostrar estas entradas')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('http://localhost:4210/mailbox');
});
