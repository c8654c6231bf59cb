import { goToProfile } from './accounts.ts';
import { expect, signIn, tap, tell, test, typeLogin } from './app.ts';

// The answer that is lost.
test.use({ expectedNoise: /Failed to load resource/ });

test('a member gets a new photo and a new password', async ({ page }) => {
  await signIn(page);
  await goToProfile(page);
  await expect(page.locator('membership-section')).toContainText('Cuota completa');

  const choosePhoto = async (file: string) => {
    const chooser = page.waitForEvent('filechooser');
    await tap(page, 'Subir foto');
    await (await chooser).setFiles(file);
  };
  await choosePhoto('README.md');
  await expect(page.getByText('Algo ha fallado. Inténtalo de nuevo.')).toBeVisible();
  await tell({ for: 'users/saveUserAvatar.php', lost: true, times: 1 });
  await choosePhoto('src/assets/images/default-background.png');
  const photo = /public\/avatars\/\d+\?photo=/;
  await expect(page.locator('app-user-profile custom-img img')).toHaveAttribute('src', photo);
  await expect(page.locator('footer-menu img').first()).toHaveAttribute('src', photo);

  await page.locator('profile-section').getByRole('button', { name: 'Editar perfil' }).click();
  await page.locator('app-edit-profile').getByLabel('Contraseña', { exact: true }).click();
  const modal = page.locator('password-modal');
  await modal.getByLabel('Contraseña actual').fill('marta-2027');
  await modal.getByLabel('Contraseña nueva').fill('marta-2028');
  await modal.getByLabel('Repite la contraseña').fill('marta-2029');
  await tap(page, 'Guardar');
  await expect(modal.getByText('Las contraseñas no coinciden.')).toBeVisible();
  await modal.getByLabel('Repite la contraseña').fill('marta-2028');
  await tap(page, 'Guardar');
  await expect(modal).toHaveCount(0);

  await tap(page, 'Atrás', 'Cerrar sesión', 'Sí');
  await expect(page).toHaveURL('/login');
  await typeLogin(page, 'marta', 'marta-2028');
  await expect(page).toHaveURL('/dashboard');
});
