// What the scenes are made of. Everything is drawn around a point at its foot or its middle.
export const NIGHT = '#10243e';
export const INK = '#1d3a5c';
export const BLUE = '#2a567f';
export const SEA = '#6f9abf';
export const SKY = '#d6e2ee';
export const PALE = '#e8eef5';
export const CREAM = '#f7f5f1';
export const SAND = '#f0dcc4';
export const WOOD = '#d9a77a';
export const CLAY = '#b8401a';
export const CORAL = '#dd7f55';
export const SUN = '#f4bf3a';
export const LIME = '#d7e26b';
export const LEAF = '#176b43';
export const MINT = '#8fc5a8';
export const WHITE = '#ffffff';

/**
 * x and y are the top left corner, while disc, oval and ring take their middle. Only rx is
 * written, since SVG uses it for ry as well.
 */
export const rect = (x: number, y: number, width: number, height: number, fill: string, radius = 0): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`;
export const disc = (x: number, y: number, radius: number, fill: string): string =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;
export const oval = (x: number, y: number, rx: number, ry: number, fill: string): string =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"/>`;
export const ring = (x: number, y: number, radius: number, stroke: string, width: number): string =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${stroke}" stroke-width="${width}"/>`;
export const area = (path: string, fill: string): string => `<path d="${path}" fill="${fill}"/>`;
export const line = (path: string, stroke: string, width: number): string =>
  `<path d="${path}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * SVG applies this list from right to left: the content is scaled, then turned clockwise by
 * degrees around its own origin, and only then moved to x and y. Scale and angle therefore leave
 * the point on which a drawing stands where it is.
 */
export const at = (x: number, y: number, content: string, scale = 1, angle = 0): string =>
  `<g transform="translate(${x} ${y}) rotate(${angle}) scale(${scale})">${content}</g>`;
/**
 * The index runs from 0 up and the pieces are joined in that order, so a later one is painted over
 * an earlier one.
 */
const repeat = (count: number, draw: (index: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i)).join('');

export const shadow = (width: number): string => oval(0, 0, width, width / 9, 'rgb(16 36 62 / 18%)');

export const ball = (color = LIME, seam = WHITE): string =>
  disc(0, 0, 40, color) + line('M-30 -26Q4 -6 -14 37', seam, 6) + line('M31 -25Q8 -2 26 30', seam, 6);

/**
 * The origin is the middle of the head. The 15 dots form 3 columns and 5 rows around it: index 0
 * lands at -28, -48 and index 14 at 28, 48.
 */
export const racket = (color = CLAY): string =>
  rect(-11, 84, 22, 104, NIGHT, 11) +
  area('M-34 52L0 112L34 52Z', color) +
  oval(0, 0, 74, 86, color) +
  oval(0, 0, 60, 71, CORAL) +
  repeat(15, (i) => disc(((i % 3) - 1) * 28, (Math.floor(i / 3) - 2) * 24, 5.5, color));

export const bottle = (color = BLUE): string =>
  shadow(56) +
  rect(-17, -176, 34, 30, NIGHT, 8) +
  area('M-40 -112Q-40 -150 -16 -152H16Q40 -150 40 -112V-14Q40 0 26 0H-26Q-40 0 -40 -14Z', color) +
  rect(-40, -92, 80, 44, WHITE) +
  rect(-28, -138, 9, 30, 'rgb(255 255 255 / 35%)', 4);

/**
 * The handle comes before the body, whose top edge at -104 covers the handle's ends at -96.
 */
export const kettlebell = (color = NIGHT): string =>
  shadow(92) +
  line('M-34 -96C-58 -176 58 -176 34 -96', color, 20) +
  area('M-40 -104H40C92 -74 88 0 44 0H-44C-88 0 -92 -74 -40 -104Z', color) +
  disc(0, -48, 26, SUN);

/** Twice its half is 520 long. */
export const barbell = (plate = CLAY): string =>
  rect(-260, -7, 520, 14, SEA, 7) +
  [-1, 1]
    .map(
      (side) =>
        rect(side * 176 - 13, -82, 26, 164, NIGHT, 9) +
        rect(side * 208 - 12, -64, 24, 128, plate, 9) +
        rect(side * 234 - 8, -36, 16, 72, BLUE, 7),
    )
    .join('');

/**
 * Here the origin is the middle of the face. Each tick is drawn at the top and turned by 30
 * degrees times its index, so 12 go once round; indexes 0, 3, 6 and 9 leave no remainder by 3 and
 * get the long tick.
 */
export const stopwatch = (face = WHITE): string =>
  rect(-16, -150, 32, 34, NIGHT, 6) +
  rect(-30, -168, 60, 24, NIGHT, 10) +
  at(0, 0, rect(-11, -148, 22, 34, NIGHT, 6), 1, 42) +
  disc(0, 0, 122, NIGHT) +
  disc(0, 0, 100, face) +
  area('M0 0V-84A84 84 0 0 1 80 26Z', SUN) +
  repeat(12, (i) => at(0, 0, rect(-3, -92, 6, i % 3 ? 10 : 20, NIGHT, 3), 1, i * 30)) +
  line('M0 0L48 -48', CLAY, 10) +
  disc(0, 0, 12, CLAY);

/**
 * The angles -52, 0 and 52 leave no remainder by 52 and give dark leaves, -26 and 26 light ones
 * between them. The pot is painted last, to hide the point at -70 where the leaves meet.
 */
export const plant = (): string =>
  shadow(60) +
  [-52, -26, 0, 26, 52]
    .map((angle) => at(0, -70, area('M0 0C-34 -50 -24 -120 0 -156C24 -120 34 -50 0 0Z', angle % 52 ? MINT : LEAF), 1, angle))
    .join('') +
  area('M-42 -80H42L32 0H-32Z', SUN) +
  rect(-48, -90, 96, 20, '#f7cf66', 5);

export const bag = (color = BLUE): string =>
  shadow(170) +
  line('M-70 -118C-70 -200 70 -200 70 -118', NIGHT, 14) +
  area('M-150 -96Q-150 -124 -122 -124H122Q150 -124 150 -96V-24Q150 0 126 0H-126Q-150 0 -150 -24Z', color) +
  rect(-150, -74, 300, 16, INK) +
  rect(-26, -84, 52, 36, SUN, 8);

/**
 * The layers are stacked upwards, 44 apart and 42 high, which leaves a gap of 2. The given color
 * is for the lowest one only.
 */
export const towel = (color = CORAL): string =>
  shadow(110) +
  repeat(
    3,
    (i) =>
      rect(-100, -44 * (i + 1), 200, 42, [color, WHITE, SKY][i], 16) +
      rect(-100, -44 * (i + 1) + 28, 200, 5, 'rgb(16 36 62 / 12%)'),
  );

/**
 * The ribbons end at -62, beneath the disc that is painted after them and begins at -76.
 */
export const medal = (): string =>
  area('M-62 -190H-14L26 -62H-22Z', BLUE) +
  area('M62 -190H14L-26 -62H22Z', CLAY) +
  disc(0, 20, 96, SUN) +
  disc(0, 20, 74, '#fbdc85') +
  area('M0 -32L15 3L53 6L24 31L33 68L0 48L-33 68L-24 31L-53 6L-15 3Z', CLAY);

/**
 * Places are computed from the index instead of drawn by chance, so the same arguments give the
 * same picture at every run.
 */
export const confetti = (width: number, height: number, count: number): string =>
  repeat(count, (i) => {
    // A fraction from 0 to below 1. Index 0 gives 0, the left edge; index 1 gives 940 / 997, about
    // 0.94, which is 44 right of the middle when the width is 100.
    const x = ((i * 7919) % 997) / 997;
    const y = ((i * 6101) % 983) / 983;
    const color = [SUN, CLAY, SEA, MINT, CORAL][i % 5];
    return at((x - 0.5) * width, (y - 0.5) * height, i % 3 ? rect(-5, -12, 10, 24, color, 3) : disc(0, 0, 8, color), 1, i * 47);
  });

/** A telephone of 300 by 600 around its middle, with something on its screen. */
export const phone = (screen: string): string =>
  rect(-158, -308, 316, 616, NIGHT, 48) +
  rect(-158, -308, 316, 616, 'none', 48) +
  rect(-142, -292, 284, 584, CREAM, 34) +
  rect(-42, -280, 84, 20, NIGHT, 10) +
  screen;

/**
 * y is the top edge. The content is not moved along with it, so it needs coordinates in the same
 * system as the card.
 */
export const card = (y: number, height: number, content = ''): string =>
  `<g>${rect(-122, y, 244, height, WHITE, 16)}${content}</g>`;

export const textLine = (x: number, y: number, width: number, color = SKY, height = 12): string =>
  rect(x, y, width, height, color, height / 2);

/** The mark of the app: a court seen from above whose lines make a T. */
export const mark = (ground: string, lines: string, point: string): string =>
  rect(-50, -50, 100, 100, ground, 26) + line('M-26 -22H26M0 -22V26', lines, 13) + disc(24, 20, 8.5, point);
