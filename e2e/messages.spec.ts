import type { Page } from '@playwright/test';
import { collectToasts, expect, signIn, tap, tell, test } from './app.ts';

const SEND = 'conversations/sendMessage.php';

async function goToChats(page: Page): Promise<void> {
  await page.goto('/user-profile/messages');
}

const openLeo = (page: Page) => page.getByRole('button', { name: /^Leo Ferrer/ }).click();
const field = (page: Page) => page.getByLabel('Escribe un mensaje');
const own = (page: Page) => page.locator('message-card.own .text');

test('two members write to each other', async ({ page, browser }) => {
  await signIn(page);
  await goToChats(page);
  await page.locator('app-user-chats').getByRole('button', { name: 'Nuevo chat' }).click();
  await page.getByLabel('Busca a alguien').fill('clar');
  await tap(page, 'Añadir Emma Clarke', 'Nuevo chat', 'Confirmar');
  await page.getByLabel('Escribe un mensaje').fill('¿Pádel mañana?\n<b>A las 9</b>');
  await page.getByRole('button', { name: 'Enviar' }).dblclick();
  await expect(page.locator('message-card')).toHaveText(/¿Pádel mañana\?\s<b>A las 9<\/b>/);

  const context = await browser.newContext();
  const other = await context.newPage();
  await signIn(other, 'emma');
  await goToChats(other);
  await other.getByRole('button', { name: /Marta Soler Vidal.*1$/s }).click();
  await expect(other.locator('message-card')).toHaveCount(1);
  await other.getByLabel(/^(Write a message|Escribe un mensaje)$/).fill('Yes!');
  await other.getByRole('button', { name: /^(Send|Enviar)$/ }).click();
  await expect(other.locator('message-card')).toHaveCount(2);
  await context.close();

  await tap(page, 'Atrás');
  await page.getByRole('button', { name: /Emma Clarke.*Yes!.*1$/s }).click();
  await expect(page.locator('message-card').last()).toContainText('Yes!');
});

test('a long conversation opens at its last message and leads back to its first', async ({ page }) => {
  await page.route('**/conversations/getConversation.php', async (route) => {
    const response = await route.fetch();
    const reply = await response.json();
    const { conversation } = reply.data;
    const [message] = conversation.messages;
    conversation.messages = Array.from({ length: 300 }, (_, index) => ({ ...message, text: `Mensaje ${index}` }));
    await route.fulfill({ response, json: reply });
  });
  await signIn(page);
  await goToChats(page);
  await openLeo(page);
  const message = (index: number) => page.getByText(`Mensaje ${index}`, { exact: true });
  await expect(message(299)).toBeInViewport();
  expect(await page.locator('message-card').count()).toBeLessThan(150);
  await message(299).hover();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(message(0)).toBeInViewport({ timeout: 200 });
  }).toPass();
});

test('who types on while a message is being sent sends two', async ({ page }) => {
  await signIn(page);
  await goToChats(page);
  await openLeo(page);
  await tell({ for: SEND, delay: 800, times: 1 });
  await field(page).fill('Hola Leo');
  await tap(page, 'Enviar');
  await field(page).pressSequentially('¿Vienes mañana?');
  await tap(page, 'Enviar');
  await expect(field(page)).toHaveValue('');
  await page.reload();
  await expect.poll(async () => (await own(page).allTextContents()).slice(-2)).toEqual(['Hola Leo', '¿Vienes mañana?']);
});

test.describe('without an answer', () => {
  test.use({ expectedNoise: /ERR_/ });

  test('a message that fails waits in its conversation for who has left it', async ({ page }) => {
    await signIn(page);
    await goToChats(page);
    await openLeo(page);
    await tell({ for: SEND, delay: 1000, cut: true, times: 1 });
    const toasts = await collectToasts(page);
    await field(page).fill('Llego tarde');
    await tap(page, 'Enviar', 'Atrás');
    await expect.poll(toasts).toEqual(['Mensaje no enviado: sigue en su chat.']);
    await openLeo(page);
    await expect(field(page)).toHaveValue('Llego tarde');
    await tap(page, 'Enviar');
    await expect(own(page).last()).toHaveText('Llego tarde');
    await expect(field(page)).toHaveValue('');
  });
});
