import type { Page } from '@playwright/test';
import { expect, signIn, tap, test } from './app.ts';

async function goToChats(page: Page): Promise<void> {
  await page.goto('/user-profile/messages');
}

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
  await page.getByRole('button', { name: /^Leo Ferrer/ }).click();
  const message = (index: number) => page.getByText(`Mensaje ${index}`, { exact: true });
  await expect(message(299)).toBeInViewport();
  expect(await page.locator('message-card').count()).toBeLessThan(150);
  await message(299).hover();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(message(0)).toBeInViewport({ timeout: 200 });
  }).toPass();
});
