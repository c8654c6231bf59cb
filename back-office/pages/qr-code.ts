/**
 * Draws short texts as a QR code: version 3 (29 modules a side), error correction M, one block, mask 0. That is room
 * for 42 bytes, enough for a member's card.
 */
const SIZE = 29;
const DATA_BYTES = 44;
const CORRECTION_BYTES = 26;
/** Level M with mask 0, as the standard encodes it. */
const FORMAT = 0b101010000010010;

const exponents = new Uint8Array(510);
const logarithms = new Uint8Array(256);
for (let power = 0, value = 1; power < 255; power++) {
  exponents[power] = exponents[power + 255] = value;
  logarithms[value] = power;
  value = value < 128 ? value * 2 : (value * 2) ^ 0x11d;
}

const times = (one: number, other: number): number => (one && other ? exponents[logarithms[one] + logarithms[other]] : 0);

/** The remainder of the data, read as a polynomial, by the generator polynomial. */
function correction(data: readonly number[]): number[] {
  let generator = [1];
  for (let power = 0; power < CORRECTION_BYTES; power++) {
    generator = [...generator, 0].map((value, index) => value ^ times(generator[index - 1] ?? 0, exponents[power]));
  }
  const rest = [...data, ...new Array<number>(CORRECTION_BYTES).fill(0)];
  for (let index = 0; index < data.length; index++) {
    const factor = rest[index];
    generator.forEach((value, offset) => (rest[index + offset] ^= times(value, factor)));
  }
  return rest.slice(data.length);
}

function encode(text: string): number[] {
  const bytes = [...Buffer.from(text)];
  if (bytes.length > DATA_BYTES - 2) throw new RangeError(`too long for the code: ${text}`);
  // Four bits say "bytes", eight their number: everything after is shifted by half a byte.
  const halves = [4, bytes.length >> 4, bytes.length & 15, ...bytes.flatMap((byte) => [byte >> 4, byte & 15]), 0];
  const data = Array.from({ length: halves.length / 2 }, (_, index) => (halves[2 * index] << 4) | halves[2 * index + 1]);
  while (data.length < DATA_BYTES) data.push((data.length - bytes.length) % 2 === 0 ? 0xec : 0x11);
  return [...data, ...correction(data)];
}

/** Rows of modules, true for dark. */
export function qrModules(text: string): boolean[][] {
  const modules = Array.from({ length: SIZE }, () => new Array<boolean | undefined>(SIZE).fill(undefined));
  const set = (row: number, column: number, dark: boolean): void => {
    if (row in modules && column >= 0 && column < SIZE) modules[row][column] = dark;
  };
  const square = (row: number, column: number, reach: number, isDark: (distance: number) => boolean): void => {
    for (let dy = -reach; dy <= reach; dy++) {
      for (let dx = -reach; dx <= reach; dx++) set(row + dy, column + dx, isDark(Math.max(Math.abs(dy), Math.abs(dx))));
    }
  };
  for (let index = 8; index < SIZE - 8; index++) {
    set(6, index, index % 2 === 0);
    set(index, 6, index % 2 === 0);
  }
  for (const [row, column] of [
    [3, 3],
    [3, SIZE - 4],
    [SIZE - 4, 3],
  ]) {
    square(row, column, 4, (distance) => distance !== 2 && distance !== 4);
  }
  square(SIZE - 7, SIZE - 7, 2, (distance) => distance !== 1);
  for (let bit = 0; bit < 15; bit++) {
    const dark = ((FORMAT >> bit) & 1) === 1;
    set(bit < 6 ? bit : bit < 8 ? bit + 1 : SIZE - 15 + bit, 8, dark);
    set(8, bit < 8 ? SIZE - 1 - bit : bit === 8 ? 7 : 14 - bit, dark);
  }
  set(SIZE - 8, 8, true);

  const bits = encode(text).flatMap((byte) => Array.from({ length: 8 }, (_, index) => ((byte >> (7 - index)) & 1) === 1));
  let next = 0;
  let upwards = true;
  // Two columns at a time from the right, up and down in turn; the column of the timing pattern is left out.
  for (let right = SIZE - 1; right > 0; right -= 2) {
    if (right === 6) right--;
    for (let step = 0; step < SIZE; step++) {
      const row = upwards ? SIZE - 1 - step : step;
      for (const column of [right, right - 1]) {
        if (modules[row][column] === undefined) modules[row][column] = (bits[next++] ?? false) !== ((row + column) % 2 === 0);
      }
    }
    upwards = !upwards;
  }
  return modules.map((row) => row.map(Boolean));
}

export function drawQrCode(text: string): string {
  const path = qrModules(text)
    .flatMap((row, y) => row.flatMap((dark, x) => (dark ? `M${x} ${y}h1v1h-1z` : [])))
    .join('');
  return `<svg viewBox="-2 -2 ${SIZE + 4} ${SIZE + 4}" role="img" aria-label="QR" shape-rendering="crispEdges"><path d="${path}"/></svg>`;
}
