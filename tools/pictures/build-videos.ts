// Draws the short videos that celebrate: node tools/pictures/build-videos.ts
// The maker's file host serves them, here the stand-in back office. Needs Chromium (CHROMIUM or /usr/bin/chromium).
import { chromium } from '@playwright/test';
import { writeFileSync } from 'node:fs';
import { at, confetti, medal, stopwatch } from './shapes.ts';

/**
 * The scene's centre is written out as 240, half of this, so the two must change together.
 */
const SIZE = 480;
const RATE = 30;
/**
 * At 30 a second these last 1.8 seconds, by which time both swings are practically at rest.
 */
const FRAMES = 54;

/** Swings past its goal a little, and comes to rest there. */
const settle = (time: number): number => 1 - Math.exp(-6 * time) * Math.cos(9 * time);

const scene = (time: number, thing: string, scale: number): string => {
  // The paper starts a quarter of a second late and runs slower. The lower limit keeps it hidden
  // until then: settle(0) is 0, whereas settle(-0.2) would be about 1.75.
  const burst = settle(Math.max(0, time - 0.25) * 0.8);
  const paper = `<g opacity="${Math.min(1, burst * 2)}">${at(240, 240, confetti(450, 440, 28), burst)}</g>`;
  return paper + at(240, 258, thing, Math.max(0.01, scale * settle(time)), 24 * (1 - settle(time)));
};

const videos = { pr: { thing: medal(), scale: 1.35 }, timer: { thing: stopwatch(), scale: 1.25 } };

const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium', args: ['--no-sandbox'] });
const page = await browser.newPage();
for (const [name, { thing, scale }] of Object.entries(videos)) {
  const frames = Array.from({ length: FRAMES }, (_, index) => {
    const content = scene(index / RATE, thing, scale);
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIZE} ${SIZE}">${content}</svg>`;
  });
  // This function runs inside the browser and sees nothing of this module, so all it needs is
  // passed as an argument.
  const video = await page.evaluate(
    async ({ frames, size, rate }) => {
      // Everything is decoded before the recording starts, so that no frame waits for its picture.
      const pictures = await Promise.all(
        frames.map(async (frame) => {
          const picture = new Image();
          picture.src = `data:image/svg+xml,${encodeURIComponent(frame)}`;
          await picture.decode();
          return picture;
        }),
      );
      const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
      const context = canvas.getContext('2d')!;
      const recorder = new MediaRecorder(canvas.captureStream(rate), {
        mimeType: 'video/webm;codecs=vp9',
        videoBitsPerSecond: 1_500_000,
      });
      const parts: Blob[] = [];
      recorder.ondataavailable = ({ data }) => parts.push(data);
      // The stop event comes after the last piece of data, so once this resolves the parts are
      // complete.
      const stopped = new Promise((resolve) => (recorder.onstop = resolve));
      recorder.start();
      for (const picture of pictures) {
        context.clearRect(0, 0, size, size);
        context.drawImage(picture, 0, 0);
        // The recorder works in real time, so this pause sets the pace of the video.
        await new Promise((resolve) => setTimeout(resolve, 1000 / rate));
      }
      recorder.stop();
      await stopped;
      return [...new Uint8Array(await new Blob(parts).arrayBuffer())];
    },
    { frames, size: SIZE, rate: RATE },
  );
  writeFileSync(new URL(`../../back-office/videos/${name}.webm`, import.meta.url), Uint8Array.from(video));
  console.log(`${(video.length / 1000).toFixed(1).padStart(6)} kB  ${name}.webm`);
}
await browser.close();
