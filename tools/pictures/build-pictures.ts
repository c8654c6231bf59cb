// Draws the app's pictures: node tools/pictures/build-pictures.ts [part of a path]
// Needs Chromium (CHROMIUM or /usr/bin/chromium) and ImageMagick's "convert".
import { chromium } from '@playwright/test';
import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { pictures } from './scenes.ts';

const assets = fileURLToPath(new URL('../../src/assets/', import.meta.url));
const font = readFileSync(`${assets}fonts/raleway.woff2`).toString('base64');
const wanted = process.argv[2] ?? '';

const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium', args: ['--no-sandbox'] });
const page = await browser.newPage();

for (const [name, { width, height, content, colors, vector }] of Object.entries(pictures)) {
  if (!name.includes(wanted)) continue;
  const file = assets + name;
  mkdirSync(dirname(file), { recursive: true });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;
  if (vector) {
    writeFileSync(file, svg);
  } else {
    await page.setViewportSize({ width, height });
    await page.setContent(
      `<style>@font-face { font-family: Raleway; font-weight: 100 900; src: url(data:font/woff2;base64,${font}) } body { margin: 0 } svg { display: block }</style>${svg}`,
    );
    await page.evaluate(() => document.fonts.ready.then(() => undefined));
    const picture = await page.screenshot({ omitBackground: true });
    const palette = ['+dither', '-quantize', 'transparent', '-colors', String(colors ?? 128)];
    // What is nearly clear would show as blocks on a plain ground.
    const clearGround = ['-channel', 'A', '-level', '1%', '-quality', '95'];
    const options = name.endsWith('.jpg') ? ['-interlace', 'JPEG', '-quality', '72'] : [...palette, ...clearGround];
    execFileSync('convert', ['-', '-strip', ...options, file], { input: picture });
  }
  console.log(`${(statSync(file).size / 1000).toFixed(1).padStart(6)} kB  ${name}`);
}
await browser.close();
