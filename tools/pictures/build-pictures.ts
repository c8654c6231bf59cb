// Draws the app's pictures: node tools/pictures/build-pictures.ts [part of a path]
// Needs Chromium (CHROMIUM or /usr/bin/chromium) and ImageMagick's "convert".
import { execFileSync } from 'node:child_process';
import { mkdirSync, statSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { openDrawingBoard, toSvg } from './drawing-board.ts';
import { pictures } from './scenes.ts';

const assets = fileURLToPath(new URL('../../src/assets/', import.meta.url));
const wanted = process.argv[2] ?? '';

const board = await openDrawingBoard(process.env['CHROMIUM'] ?? '/usr/bin/chromium');

for (const [name, picture] of Object.entries(pictures)) {
  if (!name.includes(wanted)) continue;
  const file = assets + name;
  mkdirSync(dirname(file), { recursive: true });
  if (picture.vector) {
    writeFileSync(file, toSvg(picture));
  } else {
    const palette = ['+dither', '-quantize', 'transparent', '-colors', String(picture.colors ?? 128)];
    // What is nearly clear would show as blocks on a plain ground.
    const clearGround = ['-channel', 'A', '-level', '1%', '-quality', '95'];
    const options = name.endsWith('.jpg') ? ['-interlace', 'JPEG', '-quality', '72'] : [...palette, ...clearGround];
    execFileSync('convert', ['-', '-strip', ...options, file], { input: await board.draw(picture) });
  }
  console.log(`${(statSync(file).size / 1000).toFixed(1).padStart(6)} kB  ${name}`);
}
await board.close();
