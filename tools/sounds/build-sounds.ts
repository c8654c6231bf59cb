// Makes the sounds of the workout timers: node tools/sounds/build-sounds.ts
import { mkdirSync, writeFileSync } from 'node:fs';

/** Enough for the overtones of these notes, which a phone's speaker plays loudest. */
const RATE = 11_025;

/** When a tone begins and how long it lasts, in seconds, and its pitch in Hz. */
type Tone = [start: number, length: number, pitch: number];

const [A5, C6, E6, A6] = [880, 1109, 1319, 1760];

const sounds: Record<string, Tone[]> = {
  // One beep for each of the last three seconds.
  countdown: [0, 1, 2].map((second): Tone => [second, 0.16, A5]),
  'long-beep': [[0, 0.8, A6]],
  'double-beep': [
    [0, 0.12, C6],
    [0.2, 0.12, C6],
  ],
  'lets-go': [
    [0, 0.12, C6],
    [0.14, 0.12, E6],
    [0.28, 0.6, A6],
  ],
  'halfway-there': [
    [0, 0.16, E6],
    [0.22, 0.16, C6],
    [0.44, 0.4, E6],
  ],
  rest: [
    [0, 0.18, E6],
    [0.2, 0.18, C6],
    [0.4, 0.4, A5],
  ],
  'next-round': [
    [0, 0.14, C6],
    [0.16, 0.4, A6],
  ],
  'yeah-buddy': [
    [0, 0.12, A5],
    [0.15, 0.12, C6],
    [0.3, 0.12, E6],
    [0.45, 0.16, A6],
    [0.68, 0.1, E6],
    [0.8, 0.7, A6],
  ],
};

/** A hard tone that cuts through music, without a click at its ends. */
function play(samples: Int16Array, [start, length, pitch]: Tone): void {
  for (let index = 0; index < length * RATE; index++) {
    const time = index / RATE;
    const angle = 2 * Math.PI * pitch * time;
    const wave = Math.sin(angle) + Math.sin(3 * angle) / 3;
    const envelope = Math.min(1, time / 0.005, (length - time) / 0.03);
    samples[Math.round(start * RATE) + index] = 30_000 * wave * envelope;
  }
}

function toWave(samples: Int16Array): Buffer {
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  header.writeUInt32LE(36 + samples.byteLength, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(RATE, 24);
  header.writeUInt32LE(2 * RATE, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.byteLength, 40);
  return Buffer.concat([header, Buffer.from(samples.buffer)]);
}

const folder = new URL('../../src/assets/audios/wod-timer/', import.meta.url);
mkdirSync(folder, { recursive: true });
for (const [name, tones] of Object.entries(sounds)) {
  const length = Math.max(...tones.map(([start, duration]) => start + duration));
  const samples = new Int16Array(Math.ceil(length * RATE) + 1);
  for (const tone of tones) play(samples, tone);
  writeFileSync(new URL(`${name}.wav`, folder), toWave(samples));
}
