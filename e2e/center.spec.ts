import { expect, signIn, tell, test } from './app.ts';

test('shows the centre while the cross-centre platform is silent', async ({ page }) => {
  await tell({ for: 'tesklink/application', cut: true });
  await signIn(page, 'marta');
  await page.getByRole('button', { name: 'Talvo', exact: true }).first().click();
  await expect(page.getByRole('heading', { name: 'Talvo', exact: true })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Teléfono' })).toHaveAttribute('href', /^tel:\+?\d/);
  await expect(page.getByRole('button', { name: 'Noticias' }).last()).toBeVisible();
});
