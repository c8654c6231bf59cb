import { chromium } from '@playwright/test';
import { readFileSync } from 'node:fs';

type Drawing = Record<'width' | 'height', number> & { content: string };

export const toSvg = ({ width, height, content }: Drawing): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

/** A browser page that draws pictures as PNG, with the app's font. */
export async function openDrawingBoard(browserPath: string) {
  const font = readFileSync(new URL('../../src/assets/fonts/raleway.woff2', import.meta.url)).toString('base64');
  const browser = await chromium.launch({ executablePath: browserPath, args: ['--no-sandbox'] });
  const page = await browser.newPage();
  return {
    /** Where nothing is drawn it is clear; an opaque picture has no alpha channel at all. */
    async draw(drawing: Drawing, isOpaque = false): Promise<Buffer> {
      await page.setViewportSize({ width: drawing.width, height: drawing.height });
      await page.setContent(
        `<style>@font-face { font-family: Raleway; font-weight: 100 900; src: url(data:font/woff2;base64,${font}) } body { margin: 0 } svg { display: block }</style>${toSvg(drawing)}`,
      );
      await page.evaluate(() => document.fonts.ready.then(() => undefined));
      return page.screenshot({ omitBackground: !isOpaque });
    },
    close: () => browser.close(),
  };
}
