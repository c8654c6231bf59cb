import type { Page } from '@playwright/test';
import { goToProfile } from './accounts.ts';
import { signIn, tap, tell } from './app.ts';
import { payOnPage } from './online-payment.ts';
import { expect, type Phone, test } from './phone.ts';

// One after another: the first may have to make the native projects.
test.describe.configure({ mode: 'default' });

const MARTA = { id_user: 1201, id_application: 50441501 };

async function openReceipts(page: Page): Promise<void> {
  await page.goto('/user-profile/financial');
  await page.locator('ion-segment-button', { hasText: 'Recibos' }).click();
}

const download = (page: Page, index: number) =>
  page.locator('finance-item:visible').nth(index).getByRole('button', { name: 'Descargar' }).click();

async function openPush(page: Page, phone: Phone): Promise<void> {
  await phone.tell('PushNotifications', 'pushNotificationActionPerformed', {
    notification: { data: { extra_params: JSON.stringify(MARTA) } },
  });
  await expect(page).toHaveURL('/notificationsCenter');
}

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

  await openPush(page, phone);
  await phone.pressBack();
  await expect(page).toHaveURL('/dashboard');

  await openReceipts(page);
  await download(page, 0);
  await expect(page.getByText('Archivo guardado')).toBeVisible();
  const [{ path, recursive }] = phone.optionsOf('Filesystem.writeFile');
  expect(path).toMatch(/^Recibo #\d+\.pdf$/);
  expect(recursive).toBe(true);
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

test('a push opened over the scanner stops the camera', async ({ page, phone }) => {
  phone.answers['BarcodeScanner.requestPermissions'] = { camera: 'granted' };
  await signIn(page);
  await page.goto('/user-profile/messages/new-chat');
  await tap(page, 'Escanear QR');
  await expect.poll(() => phone.optionsOf('BarcodeScanner.startScan')).toHaveLength(1);
  await expect(page.locator('scanner')).toBeVisible();
  await openPush(page, phone);
  await expect.poll(() => phone.optionsOf('BarcodeScanner.stopScan')).toHaveLength(1);
  await expect(page.locator('.barcode-scanner-active')).toHaveCount(0);
  await page.goBack();
  await expect(page.getByLabel('Busca a alguien')).toBeVisible();
});

test('a workout timer keeps the screen on while it is in sight', async ({ page, phone }) => {
  await page.addInitScript(() => {
    let locks = 0;
    const show = (change: number) => document.documentElement.setAttribute('data-locks', String((locks += change)));
    const request = async () => {
      show(1);
      return { release: async () => show(-1) };
    };
    Object.defineProperty(navigator, 'wakeLock', { value: { request } });
  });
  const expectLocks = (count: number) => expect(page.locator('html')).toHaveAttribute('data-locks', String(count));
  await signIn(page);
  await page.goto('/user-profile');
  await tap(page, 'Cronómetro', 'AMRAP', 'Empezar');
  await expectLocks(1);
  await openPush(page, phone);
  await expectLocks(0);
  await page.goBack();
  await expectLocks(1);
  await phone.pressBack();
  await expectLocks(0);
});

test('who refuses notifications is asked once, and no download asks again or opens the settings', async ({ page, phone }) => {
  phone.answers['PushNotifications.requestPermissions'] = { receive: 'denied' };
  phone.answers['LocalNotifications.checkPermissions'] = { display: 'prompt-with-rationale' };
  await signIn(page);
  const questions = () => phone.calls.map(({ name }) => name).filter((name) => name.endsWith('Notifications.requestPermissions'));
  await expect.poll(questions).toEqual(['PushNotifications.requestPermissions']);

  await openReceipts(page);
  await download(page, 0);
  await expect.poll(() => phone.optionsOf('LocalNotifications.checkPermissions')).toHaveLength(1);
  // Allowed meanwhile in the settings.
  phone.answers['LocalNotifications.checkPermissions'] = { display: 'granted' };
  await download(page, 1);
  await expect.poll(() => phone.optionsOf('LocalNotifications.schedule')).toHaveLength(1);
  const [{ notifications }] = phone.optionsOf('LocalNotifications.schedule');
  const { path } = phone.optionsOf('Filesystem.writeFile')[1];
  expect(notifications).toEqual([expect.objectContaining({ title: path, isExactNotification: false })]);
});

test("a ticket's code is shared as a picture", async ({ page, phone }) => {
  await signIn(page);
  await tap(page, 'Nueva reserva', 'Clases dirigidas', 'Día siguiente');
  await page.getByRole('button', { name: /18:30.*Yoga suave/ }).click();
  await tap(page, 'Pagar ahora');
  await payOnPage(page);
  await tap(page, 'Cerrar', 'Entradas', 'Compartir');
  await expect.poll(() => phone.optionsOf('Share.share')).toEqual([{ url: 'file:///documents/qr.png' }]);
});

test.describe('who leaves the phone', () => {
  test.use({ expectedNoise: /Failed to load resource|blocked by CORS policy/ });

  test('without a network gets no messages there from the next start on', async ({ page, phone }) => {
    const isAsked = (name: string) =>
      page.waitForResponse((response) => response.url().endsWith(name) && response.request().method() === 'POST');
    await signIn(page);
    const registration = isAsked('push/registerDevice.php');
    await phone.tell('PushNotifications', 'registration', { value: 'push-1' });
    await registration;
    await goToProfile(page);
    await tell({ cut: true });
    await tap(page, 'Cerrar sesión', 'Sí');
    await expect(page).toHaveURL('/login');
    await tell({ reset: true });
    const unregistration = isAsked('push/unregisterDevice.php');
    await page.reload();
    const params = new URLSearchParams((await unregistration).request().postData()!);
    expect([params.get('id_user'), params.get('id_device')]).toEqual([String(MARTA.id_user), 'push-1']);
    await expect.poll(() => page.evaluate(() => localStorage.getItem('deviceToken'))).toBeNull();
  });

  test('by deleting the account takes along what was saved for the fingerprint', async ({ page, phone }) => {
    phone.answers['BiometricAuthNative.checkBiometry'] = { isAvailable: true, biometryType: 3, biometryTypes: [3] };
    await signIn(page, 'demo');
    await tap(page, 'Entrar con la huella');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await page.goto('/user-profile/delete-account');
    await tap(page, 'Sí, eliminar');
    await page.getByRole('slider').fill('100');
    await tap(page, 'Eliminar la cuenta', 'Aceptar');
    await expect(page).toHaveURL('/login');
    await signIn(page, 'marta');
    await expect(page.getByRole('heading', { name: 'Entra más rápido la próxima vez' })).toBeVisible();
  });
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

test('a photo is sent without the place where it was taken, and on white', async ({ page, phone }) => {
  // One transparent pixel, taken at 41.3874 N.
  const photo =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADXRFWHRHUFMANDEuMzg3NCBO2YeSBQAAAAtJREFUeJxjYAACAAAFAAF6Xqs/AAAAAElFTkSuQmCC';
  phone.answers['Camera.getPhoto'] = { dataUrl: `data:image/png;base64,${photo}` };
  await signIn(page);
  await page.goto('/user-profile/edit-profile');
  const request = page.waitForRequest('**/users/saveUserAvatar.php');
  await tap(page, 'Subir foto');
  const sent = new URLSearchParams((await request).postData()!).get('avatar')!;
  expect(Buffer.from(sent, 'base64').toString('latin1')).not.toContain('41.3874');
  const color = await page.evaluate(async (jpeg) => {
    const picture = new Image();
    picture.src = `data:image/jpeg;base64,${jpeg}`;
    await picture.decode();
    const canvas = document.createElement('canvas').getContext('2d')!;
    canvas.drawImage(picture, 0, 0);
    return [...canvas.getImageData(0, 0, 1, 1).data];
  }, sent);
  expect(color).toEqual([255, 255, 255, 255]);
});
