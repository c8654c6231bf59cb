/**
 * Builds pictures as SVG text. Small helpers turn coordinates and colours into elements, tables
 * hold finished content by name, and the exported functions wrap such content in an svg root; a
 * lookup that finds no entry gives undefined. The tables are worked out once, when the module
 * loads, so the colours and helpers they use must be declared above them. Elements are joined back
 * to front: a later term of a sum covers the earlier ones, so reordering the terms changes the
 * picture.
 */
const INK = '#10243e';
const BLUE = '#2f6690';
const SKY = '#bcd5e6';
const SEA = '#5fa3c4';
const SAND = '#f2e4d0';
const CREAM = '#fdf8f0';
const CLAY = '#c9633b';
const SUN = '#f4bf3a';
const LIME = '#d5e05a';
const LEAF = '#5b9a7b';

/**
 * Escapes nothing, because the content is usually markup from nested calls. Text from outside has
 * to be stripped by the caller, as drawInitials does.
 */
const tag = (name: string, attributes: Record<string, string | number>, content = ''): string =>
  `<${name}${Object.entries(attributes)
    .map(([key, value]) => ` ${key}="${value}"`)
    .join('')}>${content}</${name}>`;

const shape = (d: string, fill: string): string => tag('path', { d, fill });
/**
 * Without fill "none" an open path would be filled with black between its ends. The round caps
 * reach half the stroke width beyond both ends.
 */
const line = (d: string, stroke: string, width: number): string =>
  tag('path', { d, fill: 'none', stroke, 'stroke-width': width, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' });
const disc = (cx: number, cy: number, r: number, fill: string): string => tag('circle', { cx, cy, r, fill });
/**
 * The stroke is centred on the radius: 78 with a width of 14 covers 71 to 85 from the centre.
 */
const ring = (cx: number, cy: number, r: number, stroke: string, width: number): string =>
  tag('circle', { cx, cy, r, fill: 'none', stroke, 'stroke-width': width });
const box = (x: number, y: number, width: number, height: number, fill: string, rx = 0): string =>
  tag('rect', { x, y, width, height, fill, rx });
/**
 * Degrees, clockwise because y points down, about the point x, y. The content keeps its upright
 * coordinates.
 */
const turned = (angle: number, x: number, y: number, content: string): string =>
  tag('g', { transform: `rotate(${angle} ${x} ${y})` }, content);

/**
 * The seam starts up and left of the centre, bulges to the right and ends straight below its
 * start: for 430, 150, 26 it runs from 414.4, 131.8 to 414.4, 168.2. All its measures are shares
 * of r, so it stays inside the disc at any size.
 */
const ball = (x: number, y: number, r: number): string =>
  disc(x, y, r, LIME) + line(`M${x - r * 0.6} ${y - r * 0.7}q${r * 0.7} ${r * 0.7} 0 ${r * 1.4}`, CREAM, r / 7);

/**
 * The point is the centre of the head and also the pivot, so the handle swings to the lower left.
 * Handle and throat come first because the head has to cover their upper ends.
 */
const racket = (x: number, y: number): string =>
  turned(
    28,
    x,
    y,
    box(x - 9, y + 70, 18, 92, INK, 9) +
      shape(`M${x - 26} ${y + 48}L${x} ${y + 88}L${x + 26} ${y + 48}Z`, CLAY) +
      tag('ellipse', { cx: x, cy: y, rx: 62, ry: 72, fill: CLAY }) +
      [-24, 0, 24].flatMap((dx) => [-28, 0, 28].map((dy) => disc(x + dx, y + dy, 5, SAND))).join(''),
  );

/**
 * One repeat is a crest and its mirrored trough, 80 wide. Nine of them run from -20 to 700, so
 * both ends lie outside a scene 640 wide.
 */
const waves = (y: number, color: string): string => line(`M-20 ${y}${'q20 -14 40 0t40 0'.repeat(9)}`, color, 5);

/**
 * Centred on y 200, the height of the bar and of the pivot in the dumbbell scene: a height of 120
 * spans 140 to 260.
 */
const weight = (x: number, height: number): string => box(x, 200 - height / 2, 26, height, INK, 8);

/** Drawn on 640 by 400. */
const SCENES: Record<string, string> = {
  padel:
    box(0, 0, 640, 400, SKY) +
    box(60, 70, 520, 130, '#dcebf4') +
    [60, 190, 320, 450, 580].map((x) => line(`M${x} 70V200`, '#8fb2c9', 4)).join('') +
    shape('M60 200H580L680 400H-40Z', BLUE) +
    line('M34 252H606M320 200V252M320 252V400', CREAM, 5) +
    racket(210, 180) +
    ball(430, 150, 26),
  tennis:
    box(0, 0, 640, 400, '#d9e7d2') +
    shape('M90 130H550L690 400H-50Z', CLAY) +
    line('M130 130L10 400M510 130L630 400M100 205H540M320 205V400', CREAM, 5) +
    box(40, 96, 560, 40, INK, 4) +
    box(40, 92, 560, 9, CREAM) +
    ball(430, 250, 28),
  swimming:
    box(0, 0, 640, 400, SEA) +
    box(0, 0, 640, 70, SAND) +
    [140, 235, 330]
      .map((y) => Array.from({ length: 23 }, (_, i) => disc(10 + i * 28, y, 8, i % 6 < 3 ? CREAM : CLAY)).join(''))
      .join('') +
    [105, 188, 283, 375].map((y) => waves(y, '#8cc3dc')).join('') +
    line('M250 290q34 -56 92 -30', SAND, 20) +
    disc(238, 284, 25, SAND) +
    shape('M213 280a25 25 0 0 1 50 0Z', CLAY),
  yoga:
    box(0, 0, 640, 400, SAND) +
    disc(320, 190, 130, SUN) +
    box(0, 320, 640, 80, LEAF) +
    box(170, 312, 300, 16, INK, 8) +
    disc(320, 128, 30, INK) +
    shape('M288 170q32 -16 64 0l10 96h-84Z', CLAY) +
    line('M292 182q-52 40 -66 96M348 182q52 40 66 96', CLAY, 18) +
    line('M226 296q60 -42 190 0M414 296q-60 -42 -190 0', INK, 24),
  spinning:
    box(0, 0, 640, 400, SKY) +
    box(0, 330, 640, 70, BLUE) +
    disc(240, 250, 78, CREAM) +
    ring(240, 250, 78, INK, 14) +
    disc(240, 250, 14, CLAY) +
    line('M240 250L350 270L410 150M350 270L300 150M190 330H440M350 270V330', INK, 14) +
    line('M272 150H330', CLAY, 20) +
    line('M410 150L432 116M404 112L462 122', INK, 12) +
    line('M350 270L376 306M362 308H392', CLAY, 10),
  dumbbell:
    box(0, 0, 640, 400, SAND) +
    tag('ellipse', { cx: 320, cy: 300, rx: 220, ry: 18, fill: '#e2cfb4' }) +
    turned(
      -12,
      320,
      200,
      box(190, 188, 260, 24, BLUE, 12) + weight(150, 120) + weight(182, 170) + weight(432, 170) + weight(464, 120),
    ),
  kettlebell:
    box(0, 0, 640, 400, '#e5e9ec') +
    tag('ellipse', { cx: 320, cy: 334, rx: 170, ry: 16, fill: '#c9d0d6' }) +
    line('M262 178q-14 -96 58 -96t58 96', INK, 30) +
    disc(320, 240, 94, INK) +
    disc(320, 240, 44, CLAY),
  rower:
    box(0, 0, 640, 400, SKY) +
    box(0, 320, 640, 80, BLUE) +
    line('M180 300L560 282', INK, 14) +
    disc(170, 240, 66, INK) +
    disc(170, 240, 40, SEA) +
    box(380, 258, 74, 20, CLAY, 10) +
    line('M232 226H330M330 206V246', CREAM, 9) +
    line('M560 282V320M200 300V320', INK, 12),
  racket: box(0, 0, 640, 400, SKY) + racket(300, 160) + ball(450, 270, 30),
  balls:
    box(0, 0, 640, 400, SAND) +
    box(250, 70, 140, 270, CREAM, 24) +
    [130, 205, 280].map((y) => ball(320, y, 38)).join('') +
    box(250, 62, 140, 34, CLAY, 12),
  shirt:
    box(0, 0, 640, 400, SKY) +
    shape('M250 84L180 122L146 200L200 224L218 190V336H422V190L440 224L494 200L460 122L390 84Q320 132 250 84Z', INK) +
    line('M290 196H350M320 196V262', SUN, 16),
  bottle:
    box(0, 0, 640, 400, '#dfeae3') +
    box(262, 112, 116, 236, LEAF, 30) +
    box(262, 206, 116, 60, CREAM) +
    line('M290 236q15 -12 30 0t30 0', BLUE, 7) +
    box(284, 62, 72, 56, INK, 12),
  lock:
    box(0, 0, 640, 400, SAND) +
    line('M268 190V146a52 52 0 0 1 104 0V190', INK, 24) +
    box(234, 184, 172, 150, SUN, 22) +
    disc(320, 248, 17, INK) +
    box(312, 252, 16, 42, INK, 8),
};

/** Drawn on 120 by 120. */
const LOGOS: Record<string, string> = {
  'logo-talvo': box(0, 0, 120, 120, INK) + line('M34 38H86M60 38V86', CREAM, 13) + disc(84, 80, 8.5, '#e9794a'),
  'logo-ancla':
    box(0, 0, 120, 120, CLAY) + ring(60, 33, 9, CREAM, 7) + line('M60 44V90M42 56H78M30 70q4 24 30 24t30 -24', CREAM, 8),
  'logo-calma': box(0, 0, 120, 120, SAND) + disc(60, 52, 24, SUN) + line('M26 88H94', INK, 8),
  'logo-faro': box(0, 0, 120, 120, BLUE) + shape('M48 96L54 40H66L72 96Z', CREAM) + disc(60, 30, 10, SUN),
  'logo-ribera': box(0, 0, 120, 120, LEAF) + [44, 62, 80].map((y) => line(`M26 ${y}q17 -14 34 0t34 0`, CREAM, 8)).join(''),
};

/** Drawn on 60 by 40. */
const FLAGS: Record<string, string> = {
  es: box(0, 0, 60, 40, '#c60b1e') + box(0, 10, 60, 20, '#ffc400'),
  uk:
    box(0, 0, 60, 40, '#012169') +
    line('M0 0L60 40M60 0L0 40', '#fff', 8) +
    line('M0 0L60 40M60 0L0 40', '#c8102e', 3) +
    line('M30 0V40M0 20H60', '#fff', 13) +
    line('M30 0V40M0 20H60', '#c8102e', 8),
};

/**
 * The viewBox equals the size, so one unit of a drawing is one pixel until the picture is scaled.
 * The namespace is what lets the text stand alone as an image file.
 */
const svg = (width: number, height: number, content: string): string =>
  tag('svg', { xmlns: 'http://www.w3.org/2000/svg', width, height, viewBox: `0 0 ${width} ${height}` }, content);

export function drawPicture(name: string): string | undefined {
  // A plain index would also find inherited names: "toString" would give a function, and its
  // source would end up in the picture.
  if (Object.hasOwn(SCENES, name)) return svg(640, 400, SCENES[name]);
  return Object.hasOwn(LOGOS, name) ? svg(120, 120, LOGOS[name]) : undefined;
}

export function drawFlag(name: string): string | undefined {
  return Object.hasOwn(FLAGS, name) ? svg(60, 40, FLAGS[name]) : undefined;
}

/** A member without a photo is shown by their initials. */
export function drawInitials(name: string, id: number): string {
  // "Ana María López" gives "AM". A doubled space makes an empty word, which counts as one of the
  // two but adds no letter; an empty name gives no letters at all.
  const initials = name
    .split(' ')
    .slice(0, 2)
    .map((word) => word[0])
    .join('');
  // The anchor centres the letters on x whatever their width. The two characters that could open a
  // tag or an entity are dropped, since tag would pass them on as they are.
  const letters = tag(
    'text',
    {
      x: 60,
      y: 62,
      fill: CREAM,
      'font-family': 'sans-serif',
      'font-size': 44,
      'text-anchor': 'middle',
      'dominant-baseline': 'middle',
    },
    initials.replace(/[<&]/g, ''),
  );
  // The colour follows from the id, so a member keeps it from one drawing to the next: 1202 % 4 is
  // 2, the third colour. This needs a whole id that is not negative, or no colour is found.
  return svg(120, 120, box(0, 0, 120, 120, [BLUE, LEAF, CLAY, INK][id % 4]) + letters);
}
