import { signIn, tap } from './app.ts';
import { expect, test } from './phone.ts';

// One after another: the first may have to make the native projects.
test.describe.configure({ mode: 'default' });

const MARTA = { id_user: 1201, id_application: 50441501 };

test('a phone starts the app, tells it of the back button and of pushes, keeps downloads and may refuse the camera', async ({
  page,
  phone,
}) => {
  await signIn(page);
  expect(phone.optionsOf('ScreenOrientation.lock')).toEqual([{ orientation: 'portrait' }]);
  expect(phone.optionsOf('SplashScreen.hide')).toHaveLength(1);

  // Full brightness belongs to the QR code, and only while the app is in front.
  await tap(page, 'Tu código QR');
  const expectBrightness = (...values: number[]) =>
    expect.poll(() => phone.optionsOf('ScreenBrightness.setBrightness')).toEqual(values.map((brightness) => ({ brightness })));
  await expectBrightness(1);
  await phone.tell('App', 'appStateChange', { isActive: false });
  await expectBrightness(1, -1);
  await phone.tell('App', 'appStateChange', { isActive: true });
  await expectBrightness(1, -1, 1);
  await phone.pressBack();
  await expectBrightness(1, -1, 1, -1);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await phone.tell('PushNotifications', 'pushNotificationActionPerformed', {
    notification: { data: { extra_params: JSON.stringify(MARTA) } },
  });
  await expect(page).toHaveURL('/notificationsCenter');
  await phone.pressBack();
  await expect(page).toHaveURL('/dashboard');

  await page.goto('/user-profile/financial');
  await page.locator('ion-segment-button', { hasText: 'Recibos' }).click();
  await page.locator('finance-item:visible').first().getByRole('button', { name: 'Descargar' }).click();
  await expect(page.getByText('Archivo guardado')).toBeVisible();
  const [{ path }] = phone.optionsOf('Filesystem.writeFile');
  expect(path).toMatch(/^Recibo #\d+\.pdf$/);
  const [{ notifications }] = phone.optionsOf('LocalNotifications.schedule') as { notifications: object[] }[];
  await phone.tell('LocalNotifications', 'localNotificationActionPerformed', { notification: notifications[0] });
  await expect
    .poll(() => phone.optionsOf('FileOpener.open'))
    .toEqual([{ filePath: `file:///documents/${path}`, contentType: 'application/pdf' }]);

  phone.answers['BarcodeScanner.requestPermissions'] = { camera: 'denied' };
  await page.goto('/user-profile/messages/new-chat');
  await tap(page, 'Escanear QR');
  await expect(page.getByText('Algo ha fallado')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Escanear QR' }).last()).toBeVisible();

  await page.goto('/dashboard');
  await expect(page.getByText('Yoga suave').first()).toBeVisible();
  await phone.pressBack();
  await expect.poll(() => phone.optionsOf('App.exitApp')).toHaveLength(1);
});

test("the phone's own dialogs speak the member's language", async ({ page, phone }) => {
  phone.answers['BiometricAuthNative.checkBiometry'] = { isAvailable: true, biometryType: 3, biometryTypes: [3] };
  await signIn(page);
  await tap(page, 'Entrar con la huella');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const texts = { androidTitle: 'Entrar con la cara o la huella', cancelTitle: 'Cancelar' };
  expect(phone.optionsOf('BiometricAuthNative.internalAuthenticate')).toEqual([texts]);

  phone.answers['Camera.getPhoto'] = new Error('Cancelled');
  await page.goto('/user-profile/edit-profile');
  await tap(page, 'Subir foto');
  await expect
    .poll(() => phone.optionsOf('Camera.getPhoto'))
    .toEqual([expect.objectContaining({ promptLabelHeader: 'Subir foto', promptLabelCancel: 'Cancelar' })]);
});
