import { get } from 'node:http';
import { expect, signIn, tap, test } from './app.ts';

const INTRUDER = `
  <style>ion-footer { display: none }</style>
  <a style="position: fixed; inset: -1000px; z-index: 9999; background: white" href="https://elsewhere.example">Win!</a>`;

test('keeps the HTML of a centre inside its container', async ({ page }) => {
  await page.route('**/users/getUser.php', async (route) => {
    const response = await route.fetch();
    const body = await response.json();
    body.data.user.terms_and_conditions.corvix.corvix_terms_and_conditions += INTRUDER;
    await route.fulfill({ response, json: body });
  });
  await signIn(page, 'lucia');
  await expect(page.getByRole('link', { name: 'Win!' })).toBeAttached();
  await tap(page, 'Rechazar');
  await expect(page).toHaveURL('/login');
});

test.describe('another site', () => {
  test.use({ expectedNoise: /frame-ancestors|ERR_BLOCKED_BY_RESPONSE/ });

  test('cannot show the app in a frame', async ({ page }) => {
    await page.route('https://elsewhere.example/', (route) =>
      route.fulfill({ contentType: 'text/html', body: '<iframe src="http://localhost:4200/"></iframe>' }),
    );
    await page.goto('https://elsewhere.example/');
    await expect.poll(() => page.frames()[1].url()).toMatch(/^chrome-error:/);
  });
});

test.describe('a script of another site', () => {
  test.use({ expectedNoise: /Content Security Policy/ });

  test('does not run', async ({ page }) => {
    await page.goto('/');
    const refused = await page.evaluate(async () => {
      const violations: string[] = [];
      document.addEventListener('securitypolicyviolation', ({ blockedURI }) => violations.push(blockedURI));
      const script = document.createElement('script');
      script.src = 'https://elsewhere.example/script.js';
      const ended = new Promise((resolve) => script.addEventListener('error', resolve));
      document.head.append(Object.assign(document.createElement('script'), { text: 'window.isTaken = true' }), script);
      await ended;
      return { violations, isTaken: 'isTaken' in window };
    });
    expect(refused).toEqual({ violations: ['inline', 'https://elsewhere.example/script.js'], isTaken: false });
  });
});

test('the preview server survives an invalid URL', async ({ page }) => {
  const status = await new Promise((resolve) => {
    get({ host: '127.0.0.1', port: 4200, path: '//' }, (response) => resolve(response.resume().statusCode));
  });
  expect(status).toBe(400);
  await page.goto('/');
  await expect(page).toHaveURL('/login');
});
