import { expect, signIn, tell, test, typeLogin } from './app.ts';

test('signs in, sees what is next, and is still there after a reload', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'marta');
  await expect(page).toHaveURL('/dashboard');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await expect(page.getByText('Pádel 1').first()).toBeVisible();

  const timeToPay = page.getByText(/^\d+:\d\d$/).first();
  const before = await timeToPay.textContent();
  await expect(timeToPay).not.toHaveText(before!);

  await page.reload();
  await expect(page).toHaveURL('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
});

test('renews an expired token without a word, and ends at the login page when it is refused', async ({ page }) => {
  await signIn(page);
  await tell({ user: 'marta', tokens: 'expired' });
  await page.reload();
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await tell({ user: 'marta', tokens: 'invalid' });
  await page.reload();
  await expect(page).toHaveURL('/login');
});
