import type { Page } from '@playwright/test';
import { collectToasts, count, expect, pickTime, signIn, tap, tell, test } from './app.ts';

interface Change {
  name: string;
  user?: string;
  address: string;
  /** What is asked to see how it ended. */
  look: string;
  /** From the address line on, each time with other values. */
  make: (page: Page, turn: number) => Promise<void>;
  done: string[];
  failed?: string[];
}

const FAILED = ['Algo ha fallado. Inténtalo de nuevo.'];

async function chooseToday(page: Page): Promise<void> {
  await page.getByLabel('Fecha').last().click();
  await page.locator('.mat-calendar-body-today').click();
}

async function openProfileForm(page: Page): Promise<void> {
  await page.goto('/user-profile/edit-profile');
  await expect(page.getByLabel(/^Nombre \*/)).not.toHaveValue('');
}

const CHANGES: Change[] = [
  {
    name: 'a message',
    address: 'conversations/sendMessage.php',
    look: 'conversations/getConversation.php',
    make: async (page, turn) => {
      await page.goto('/user-profile/messages');
      await page.getByRole('button', { name: /^Leo Ferrer/ }).click();
      await page.getByLabel('Escribe un mensaje').fill(`Gracias ${turn}`);
      await tap(page, 'Enviar');
    },
    done: [],
    failed: [],
  },
  {
    name: 'the profile',
    address: 'users/editUser.php',
    // The start of the app asks for the member's record as well.
    look: 'users/getEditableFields.php',
    make: async (page, turn) => {
      await openProfileForm(page);
      await page.getByLabel(/^Nombre \*/).fill(`Marta ${turn}`);
      await tap(page, 'Guardar');
    },
    done: ['Tus datos están guardados'],
  },
  {
    name: 'a user name',
    address: 'users/saveUserUsername.php',
    look: 'users/getUser.php',
    make: async (page, turn) => {
      await openProfileForm(page);
      await page.locator('app-edit-profile').getByLabel('Nombre de usuario', { exact: true }).click();
      await page.locator('username-modal ion-input input').fill(`marta${turn}`);
      await tap(page, 'Guardar usuario');
    },
    done: ['Nombre de usuario cambiado'],
  },
  {
    name: 'a password',
    address: 'users/changePassword.php',
    look: 'users/checkUser.php',
    make: async (page, turn) => {
      await openProfileForm(page);
      await page.locator('app-edit-profile').getByLabel('Contraseña', { exact: true }).click();
      const modal = page.locator('password-modal');
      // The first turn fails, and the next two change it.
      await modal.getByLabel('Contraseña actual').fill(turn < 3 ? 'marta-2027' : 'marta-new-2');
      await modal.getByLabel('Contraseña nueva').fill(`marta-new-${turn}`);
      await modal.getByLabel('Repite la contraseña').fill(`marta-new-${turn}`);
      await modal.getByRole('button', { name: 'Guardar' }).click();
    },
    done: ['Contraseña cambiada'],
  },
  {
    name: 'a body result',
    address: 'records/saveBodyResult.php',
    look: 'records/getBodyResults.php',
    make: async (page, turn) => {
      await page.goto('/user-profile/records/body-measures');
      await page.getByRole('button', { name: /^Grasa corporal/ }).click();
      await tap(page, 'Añadir resultado');
      await page.getByLabel('Cantidad').last().fill(`2${turn}`);
      await chooseToday(page);
      await tap(page, 'Guardar resultado');
    },
    done: ['Cambios guardados'],
  },
  {
    name: "a workout's result",
    user: 'leo',
    address: 'wods/saveUserWodResults.php',
    look: 'wods/getUserWod.php',
    make: async (page, turn) => {
      await page.goto('/user-profile/bookings');
      await page.locator('ion-segment-button', { hasText: 'Pasadas' }).click();
      await page.locator('past-booking-card').getByRole('button', { name: 'Fuerza total' }).click();
      await tap(page, 'Pizarra');
      await page
        .getByRole('button', { name: /^(Añadir|Editar) resultado$/ })
        .last()
        .click();
      await pickTime(page, 7, turn);
      await page.locator('ion-select', { hasText: 'Nivel' }).click();
      await page.locator('ion-select-modal').getByText('Rx').click();
      await tap(page, 'Guardar resultado');
    },
    done: ['¡Resultado guardado!'],
  },
];

test.use({ expectedNoise: /ERR_|Failed to load resource/ });

for (const { name, user, address, look, make, done, failed = FAILED } of CHANGES) {
  test(`says how it ended, and sends once: ${name}`, async ({ page }) => {
    test.slow();
    await signIn(page, user);
    for (const [index, rules] of [[{ cut: true }], [{ lost: true }, { for: look, cut: true }], [{ lost: true }]].entries()) {
      const requests = count(page, address);
      let toasts = () => Promise.resolve<string[] | null>(null);
      // Not before: the page may ask the same address as the look.
      await page.route(
        `**/${address}`,
        async (route) => {
          for (const rule of rules) await tell({ for: address, times: 1, ...rule });
          toasts = await collectToasts(page);
          await route.continue();
        },
        { times: 1 },
      );
      await make(page, index + 1);
      if (rules.length > 1) {
        await expect(page.getByText('Aún no sabemos si ha quedado hecho.').last()).toBeVisible();
        await tap(page, 'Comprobar');
      }
      if (name === 'a message') {
        const field = page.getByLabel('Escribe un mensaje');
        await expect(field).toHaveValue(index ? '' : 'Gracias 1');
        await expect(page.getByText('No se ha enviado. Vuelve a intentarlo.')).toHaveCount(index ? 0 : 1);
        await expect(page.locator('message-card', { hasText: `Gracias ${index + 1}` })).toHaveCount(index ? 1 : 0);
      }
      await expect.poll(() => toasts()).toEqual(index ? done : failed);
      expect(requests()).toBe(1);
    }
  });
}

test('begins one conversation, also when its answer is lost', async ({ page }) => {
  await signIn(page);
  await page.goto('/user-profile/messages/new-chat');
  await page.getByLabel('Busca a alguien').fill('clar');
  const requests = count(page, 'createConversation.php');
  await tell({ for: 'conversations/createConversation.php', lost: true, times: 1 });
  await tell({ for: 'conversations/getConversations.php', cut: true, times: 1 });
  const toasts = await collectToasts(page);
  await tap(page, 'Añadir Emma Clarke', 'Nuevo chat', 'Confirmar', 'Comprobar');
  await expect(page.getByLabel('Escribe un mensaje')).toBeVisible();
  expect([await toasts(), requests()]).toEqual([[], 1]);
});

for (const [way, rule, told] of [
  ['the answer lost', { lost: true }, []],
  ['the request cut', { cut: true }, ['No sabemos si llegó. Puedes repetirlo.']],
] as const) {
  test(`shows the photo that the member has after all: ${way}`, async ({ page }) => {
    await signIn(page);
    await page.goto('/user-profile');
    const photo = page.locator('app-user-profile custom-img img').first();
    const before = (await photo.getAttribute('src'))!;
    const toasts = await collectToasts(page);
    await tell({ for: 'users/saveUserAvatar.php', times: 1, ...rule });
    const chooser = page.waitForEvent('filechooser');
    await tap(page, 'Subir foto');
    await (await chooser).setFiles('src/assets/images/default-background.png');
    await expect.poll(toasts).toEqual(told);
    if (told.length) await expect(photo).toHaveAttribute('src', before);
    else await expect(photo).not.toHaveAttribute('src', before);
  });
}
