/*
 * Describes the app's pictures as strings of SVG markup, each under the path of the file it
 * becomes. Nothing is drawn here: the strings are put together once, when the module loads, and
 * the builder then turns each into an image or writes it out as a vector. Scenes grow by joining
 * strings, and what comes later in a string is painted over what came before. Shared grounds and
 * frames are constants that run on loading, so a helper must stand above the first constant that
 * calls it.
 */
import {
  area,
  at,
  bag,
  ball,
  barbell,
  BLUE,
  bottle,
  card,
  CLAY,
  confetti,
  CORAL,
  CREAM,
  disc,
  INK,
  kettlebell,
  LEAF,
  line,
  mark,
  medal,
  MINT,
  NIGHT,
  oval,
  PALE,
  phone,
  plant,
  racket,
  rect,
  ring,
  SAND,
  SEA,
  shadow,
  SKY,
  stopwatch,
  SUN,
  textLine,
  towel,
  WHITE,
  WOOD,
} from './shapes.ts';

/**
 * One picture before it is drawn. The vector flag is looked at first, and not the file's name, so
 * a vector's path should end in .svg. The number of colours counts only for files with a palette:
 * a .jpg and a vector ignore it.
 */
export interface Picture {
  /**
   * Both measures serve as the size in pixels and as the view box, so one unit of the content is
   * one pixel of the image.
   */
  width: number;
  height: number;
  /**
   * The markup inside the svg element, without that element itself. Coordinates start at the top
   * left, y grows downwards, and what runs past the size is cut off.
   */
  content: string;
  /** Colours of the file's palette, where fewer will do than in most. */
  colors?: number;
  /** Drawn as a vector. */
  vector?: boolean;
}

/**
 * The wide format of the .png headers. Scenes of a few flat colours pass 24 to make the file
 * smaller, and the others keep 96.
 */
const header = (content: string, colors = 96): Picture => ({ width: 1200, height: 640, content, colors });

/** Tall windows behind a room. */
const windows = (y: number, height: number, glass: string, frame: string): string =>
  [0, 1, 2, 3, 4]
    .map((i) => {
      // Five windows of 184 with gaps of 40: they start at 60, 284, 508, 732 and 956. The last
      // ends at 1140, which leaves 60 on the right as on the left.
      const x = 60 + i * 224;
      // The arch is a half circle, since its radius of 92 is half the width. It springs from y +
      // 90 and so peaks at y - 2. With y 50 and height 330 the glass ends at 380 and the crossbar
      // lies at 200.
      return (
        area(`M${x} ${y + height}V${y + 90}A92 92 0 0 1 ${x + 184} ${y + 90}V${y + height}Z`, glass) +
        line(`M${x + 92} ${y}V${y + height}M${x} ${y + 150}H${x + 184}`, frame, 8)
      );
    })
    .join('');

/**
 * The windows end at 380, where the floor begins. The greenery outside is painted over the glass
 * and hides the middle bars, so these are drawn again at 152, 376, 600, 824 and 1048, each 92
 * right of its window's edge. Whoever moves the windows must move both paths too. The court runs
 * past the picture at the bottom, so that its near edge is cut off. Its cross line from 60 to 1140
 * at y 496 meets the slanted side lines, which are there at about 61 and 1139.
 */
const hall =
  rect(0, 0, 1200, 640, SAND) +
  windows(50, 330, PALE, WHITE) +
  area(
    'M60 380V330Q160 280 244 320V380ZM284 380V300Q400 260 468 330V380ZM508 380V330Q600 290 692 310V380ZM732 380V310Q830 300 916 336V380ZM956 380V330Q1040 270 1140 310V380Z',
    MINT,
  ) +
  line('M152 50V380M376 50V380M600 50V380M824 50V380M1048 50V380', WHITE, 8) +
  rect(0, 380, 1200, 260, CORAL) +
  area('M150 420H1050L1330 660H-130Z', BLUE) +
  line('M150 420H1050L1330 660M150 420L-130 660M600 420V660M60 496H1140', CREAM, 9);

/**
 * Draws one lane for each colour, from the left edge round a quarter circle and out at the bottom.
 * All bends share the centre 520, 530: the first has radius 330, and each further one is 76
 * smaller, so four lanes have 330, 254, 178 and 102. A sixth would come out negative. The lanes
 * are 74 wide, and the lines lie 38 outside each middle, over the gap of 2. They come after all
 * lanes, or the next lane would cover half of them. The innermost edge has no line. Here stroke is
 * a colour, not the function below.
 */
const lanes = (ground: string, colors: string[], stroke: string): string =>
  rect(0, 0, 1200, 640, ground) +
  colors
    .map((color, i) =>
      line(`M-80 ${200 + i * 76}H520A${330 - i * 76} ${330 - i * 76} 0 0 1 ${850 - i * 76} ${530}V760`, color, 74),
    )
    .join('') +
  colors
    .map((_, i) => line(`M-80 ${162 + i * 76}H520A${368 - i * 76} ${368 - i * 76} 0 0 1 ${888 - i * 76} 530V760`, stroke, 5))
    .join('');

/**
 * The posts are 22 wide around 150, 450, 750 and 1050, and stand on the floor at 470. The beam
 * runs from 139 to 1061, the outer edges of the first and last post. The straps start at its
 * underside, 104, and end at 226, just where the rings begin: centre 254 less radius 28. Moving
 * the beam or the rings means changing the straps too.
 */
const box =
  rect(0, 0, 1200, 640, INK) +
  rect(0, 470, 1200, 170, NIGHT) +
  [150, 450, 750, 1050].map((x) => rect(x - 11, 60, 22, 410, SEA)).join('') +
  rect(139, 84, 922, 20, SEA) +
  at(600, 236, barbell(), 1.15) +
  at(290, 520, kettlebell(CLAY), 0.8) +
  at(420, 540, kettlebell(BLUE), 0.7) +
  rect(800, 420, 230, 120, WOOD, 8) +
  rect(800, 420, 230, 22, SAND, 8) +
  line('M930 104V226M1000 104V226', WOOD, 8) +
  ring(930, 254, 28, WOOD, 11) +
  ring(1000, 254, 28, WOOD, 11);

/**
 * The place is a piece of ready attributes, so a caller can set the anchor as well as the
 * position. It goes into the markup as it is, and so does the name, which must therefore be valid
 * as SVG text. The font is loaded only by the page that draws images, so this text belongs in
 * pictures that are not vectors.
 */
const logoText = (name: string, color: string, size: number, place: string): string =>
  `<text ${place} font-family="Raleway" font-size="${size}" font-weight="700" letter-spacing="-0.5" fill="${color}">${name}</text>`;
/**
 * It has no ground, so the file is clear around the white letters and needs a dark surface beneath
 * it. The width is fixed at 380 and has to hold the longest name, which starts at 108.
 */
const whiteLogo = (name: string): Picture => ({
  width: 380,
  height: 100,
  content: at(50, 50, mark(WHITE, NIGHT, CLAY), 0.8) + logoText(name, WHITE, 54, 'x="108" y="69"'),
});
/** The two logos that each edition replaces with its own. */
const editionLogos = (edition: string, name: string, headerWidth: number): Record<string, Picture> => ({
  [`../editions/${edition}/logo/login.png`]: {
    width: 560,
    height: 400,
    content: at(280, 130, mark(NIGHT, CREAM, CLAY), 2.2) + logoText(name, NIGHT, 108, 'x="280" y="352" text-anchor="middle"'),
  },
  [`../editions/${edition}/logo/header.png`]: {
    width: headerWidth,
    height: 160,
    content: at(80, 80, mark(NIGHT, CREAM, CLAY) + logoText(name, NIGHT, 58, 'x="62" y="17"'), 1.5),
  },
});

/**
 * The disc leaves a margin of 20 on each side, and the corners stay clear. The content is painted
 * on top and is not clipped to the disc, so it may reach beyond its edge.
 */
const tour = (ground: string, content: string): Picture => ({
  width: 720,
  height: 720,
  content: disc(360, 360, 340, ground) + content,
});

/**
 * The y given is that of the last and highest point, where the dot sits; the line starts 96 lower.
 * For -140 it climbs from -44 to -140, with two small dips on the way. The x values run from -100
 * to 102, so the chart is centred on about zero.
 */
const chart = (y: number): string =>
  line(`M-100 ${y + 96}L-60 ${y + 70}L-20 ${y + 78}L24 ${y + 40}L62 ${y + 46}L102 ${y}`, CLAY, 9) + disc(102, y, 13, SUN);

/**
 * Three flat colours and their blended edges fit in a palette of 16. The first colour makes the
 * wave at the top and the upper one at the bottom. The second is painted over the latter and
 * starts 110 to 130 lower, at 1590 against 1480 on the left, so a band of the first stays in
 * sight. Both bottom shapes close at 1688, the full height, which a change of format must follow.
 */
const background = (ground: string, first: string, second: string): Picture => ({
  width: 780,
  height: 1688,
  colors: 16,
  content:
    rect(0, 0, 780, 1688, ground) +
    area('M0 0H780V260Q560 420 330 300T0 330Z', first) +
    area('M0 1688V1480Q220 1330 470 1460T780 1410V1688Z', first) +
    area('M0 1688V1590Q260 1480 480 1570T780 1540V1688Z', second),
});

/**
 * As vectors these are written out without being drawn, so they must not rely on the font of the
 * drawing page.
 */
const category = (content: string): Picture => ({ width: 64, height: 64, content, vector: true });
/**
 * Gives the main outline of most category icons. Parts in the second colour pass their own width,
 * mostly the same 3.5, so that both look equally strong. The paths mix capital letters for fixed
 * points with small ones for steps: in the gym icon M22 32h20 ends at 42, which leaves 4 to the
 * plate on either side.
 */
const stroke = (path: string): string => line(path, BLUE, 3.5);

/**
 * The keys are paths below src/assets/, and ../editions/ climbs out of there to a neighbouring
 * folder. The builder draws those whose key contains its argument, capitals included, so
 * "categories/" redraws just these icons. The ending chooses the format of an image. A .jpg cannot
 * be clear, so those here begin with a rectangle over the whole size. Repeated parts are counted
 * to fit: the shop's awning has 8 strips of 150, which make 1200, clay for even numbers and cream
 * for odd. The width given to the edition logos grows with the name, from 480 to 600.
 */
export const pictures: Record<string, Picture> = {
  'images/center-background.png': header(hall + at(250, 560, plant(), 1) + at(930, 520, shadow(44) + at(0, -38, ball()), 1)),
  'images/default-background.png': header(lanes(NIGHT, [CLAY, CLAY, CLAY, CLAY], CREAM) + at(990, 170, disc(0, 0, 70, SUN)), 24),
  // Shown for any class, course or court: its things belong to none of them.
  'images/booking-default-header.png': header(
    rect(0, 0, 1200, 640, PALE) +
      disc(600, 300, 250, WHITE) +
      rect(0, 420, 1200, 220, SAND) +
      at(600, 440, bag(), 1.15) +
      at(330, 440, towel()) +
      at(845, 440, bottle(CLAY), 1.15),
    24,
  ),
  'images/shop-header.png': header(
    rect(0, 0, 1200, 640, SAND) +
      rect(0, 0, 1200, 70, CORAL) +
      [0, 1, 2, 3, 4, 5, 6, 7]
        .map((i) => area(`M${i * 150} 70H${i * 150 + 150}V110A75 60 0 0 1 ${i * 150} 110Z`, i % 2 ? CREAM : CLAY))
        .join('') +
      at(
        0,
        -80,
        rect(70, 560, 1060, 26, WOOD, 8) +
          rect(70, 586, 1060, 12, '#b98555') +
          at(250, 560, bag()) +
          at(480, 560, bottle()) +
          at(580, 560, bottle(CLAY), 0.86) +
          at(760, 560, towel()) +
          at(985, 560, shadow(80)) +
          at(985, 400, racket(BLUE), 0.86, 12) +
          at(900, 526, ball(), 0.85),
      ),
  ),
  'images/packs/pack-default.png': header(
    rect(0, 0, 1200, 640, PALE) +
      oval(600, 560, 420, 40, SKY) +
      at(470, 330, racket(), 1.05, -18) +
      at(720, 360, bottle(BLUE), 1.3) +
      at(600, 250, ball(), 1.3) +
      area('M360 350H840L806 560H394Z', SUN) +
      area('M560 350H640V560H560Z', CLAY) +
      rect(336, 318, 528, 56, '#f7cf66', 10) +
      rect(560, 318, 80, 56, CORAL),
  ),
  'images/create-tesklink-account-background.jpg': {
    width: 1200,
    height: 640,
    content:
      rect(0, 0, 1200, 640, NIGHT) +
      line('M-20 460C240 300 330 560 560 420S900 180 1220 300', INK, 120) +
      line('M-20 460C240 300 330 560 560 420S900 180 1220 300', BLUE, 8) +
      [
        [210, 400, CLAY],
        [600, 396, SUN],
        [980, 246, MINT],
      ]
        .map(([x, y, color]) =>
          at(
            Number(x),
            Number(y),
            oval(0, 0, 44, 12, 'rgb(0 0 0 / 30%)') +
              area('M0 0C-22 -40 -66 -74 -66 -122A66 66 0 0 1 66 -122C66 -74 22 -40 0 0Z', String(color)) +
              disc(0, -122, 28, WHITE),
          ),
        )
        .join(''),
  },
  'images/teskfit-default-center-image.jpg': { width: 1200, height: 640, content: box },
  'images/teskplay-default-center-image.jpg': {
    width: 1200,
    height: 640,
    content: hall + at(330, 590, bag(LEAF), 0.9) + at(870, 400, racket(BLUE), 1.1, 16) + at(700, 560, ball()),
  },

  'images/records/exercise-details-header.png': header(
    rect(0, 0, 1200, 640, SKY) +
      rect(0, 470, 1200, 170, SEA) +
      rect(180, 470, 840, 60, BLUE, 8) +
      at(600, 384, barbell(), 1.6) +
      at(1090, 560, kettlebell(), 0.9),
  ),
  'images/records/benchmark-details-header.png': header(
    rect(0, 0, 1200, 640, SAND) +
      rect(0, 480, 1200, 160, WOOD) +
      at(600, 330, stopwatch(), 1.5) +
      at(270, 560, kettlebell(CLAY), 1.3) +
      line('M860 540C820 400 1010 420 980 500S1130 600 1100 380', NIGHT, 13) +
      line('M860 540L848 590M1100 380L1106 326', CLAY, 24),
  ),
  'images/records/body-details-header.png': header(
    rect(0, 0, 1200, 640, '#dfeee5') +
      rect(0, 480, 1200, 160, MINT) +
      at(520, 560, shadow(270)) +
      area('M300 520H740L770 556H270Z', WHITE) +
      rect(270, 548, 500, 26, SKY, 12) +
      oval(520, 534, 70, 12, NIGHT) +
      at(
        880,
        430,
        disc(0, 0, 96, SUN) +
          disc(0, 0, 58, CLAY) +
          disc(0, 0, 22, CREAM) +
          rect(0, 66, 270, 30, SUN) +
          [0, 1, 2, 3, 4, 5, 6, 7, 8].map((i) => rect(24 + i * 28, 66, 5, i % 2 ? 12 : 20, NIGHT)).join(''),
      ) +
      at(220, 540, plant(), 1.2),
  ),
  'images/records/product-tour-1.png': tour(SKY, at(360, 360, confetti(600, 520, 26)) + at(360, 380, medal(), 1.9)),
  'images/records/product-tour-2.png': tour(
    BLUE,
    at(
      360,
      370,
      phone(
        textLine(-122, -236, 130, NIGHT, 16) +
          [0, 1, 2, 3]
            .map((i) =>
              card(
                -196 + i * 112,
                96,
                disc(-80, -148 + i * 112, 26, [CLAY, SUN, MINT, SEA][i]) +
                  textLine(-40, -164 + i * 112, 110, NIGHT) +
                  textLine(-40, -140 + i * 112, 70),
              ),
            )
            .join(''),
      ),
    ),
  ),
  'images/records/product-tour-3.png': tour(
    SAND,
    at(
      360,
      370,
      phone(
        textLine(-122, -236, 130, NIGHT, 16) +
          card(-196, 210, chart(-140)) +
          [0, 1, 2]
            .map((i) => card(34 + i * 76, 62, textLine(-102, 60 + i * 76, 80, NIGHT) + textLine(56, 60 + i * 76, 46, CLAY)))
            .join(''),
      ),
    ),
  ),
  'images/records/product-tour-4.png': tour(
    MINT,
    at(
      360,
      370,
      phone(
        disc(0, -130, 74, SUN) +
          at(0, -138, medal(), 0.5) +
          textLine(-80, -30, 160, NIGHT, 18) +
          textLine(-56, 4, 112) +
          rect(-102, 60, 204, 54, CLAY, 27) +
          textLine(-40, 80, 80, WHITE, 14) +
          rect(-102, 134, 204, 54, SKY, 27) +
          textLine(-40, 154, 80, NIGHT, 14),
      ),
    ) + at(590, 190, disc(0, 0, 66, WHITE) + line('M-24 0L-6 20L26 -20', LEAF, 14)),
  ),
  'images/records/product-tour-5.png': tour(CORAL, at(360, 330, confetti(560, 500, 22)) + at(360, 560, kettlebell(), 2.5)),
  'images/records/pr.png': {
    width: 480,
    height: 480,
    content: at(240, 240, confetti(440, 430, 30)) + at(240, 252, medal(), 1.35),
  },
  'images/wod-timer/timer.png': {
    width: 480,
    height: 480,
    content: at(240, 240, confetti(450, 440, 26)) + at(240, 264, stopwatch(), 1.25),
  },

  'update-info/teskfit-background.png': background('#fdf3dc', '#f9dc96', SUN),
  'update-info/teskplay-background.png': background('#eaf5ee', '#c2e0cf', MINT),
  'update-info/personalized-app-background.png': background(CREAM, SKY, '#a9c2da'),

  ...editionLogos('talvo', 'Talvo', 480),
  ...editionLogos('teskfit', 'Teskfit', 560),
  ...editionLogos('teskplay', 'Teskplay', 600),
  'logo/teskfit-white.png': whiteLogo('Teskfit'),
  'logo/teskplay-white.png': whiteLogo('Teskplay'),
  'icon/favicon.png': { width: 128, height: 128, content: at(64, 64, mark(NIGHT, CREAM, CORAL), 1.28) },
  'icon/no-avatar.jpg': {
    width: 256,
    height: 256,
    content: rect(0, 0, 256, 256, SKY) + disc(128, 102, 48, SEA) + oval(128, 252, 92, 84, SEA),
  },
  'icon/teskcash.svg': {
    width: 64,
    height: 64,
    vector: true,
    content: rect(4, 14, 48, 34, NIGHT, 7) + rect(4, 22, 48, 7, SEA) + disc(46, 44, 14, SUN) + line('M40 44l4 5 8-9', NIGHT, 3.5),
  },
  'icon/pinch-zoom.svg': {
    width: 64,
    height: 64,
    vector: true,
    content: line('M38 26L54 10M42 10h12v12M26 38L10 54M10 42v12h12', WHITE, 4.5),
  },

  'categories/padel.svg': category(
    stroke('M24 8c10 0 17 7 17 17 0 7-5 13-11 15v3H18v-3C12 38 7 32 7 25 7 15 14 8 24 8ZM21 43h6v13h-6Z') +
      disc(19, 21, 2, BLUE) +
      disc(29, 21, 2, BLUE) +
      disc(24, 28, 2, BLUE) +
      ring(51, 47, 6, CLAY, 3.5),
  ),
  'categories/tennis.svg': category(
    stroke('M26 8c10 0 16 8 16 17s-6 17-16 17-16-8-16-17S16 8 26 8ZM26 42v14M18 11v28M34 11v28M11 20h30M11 30h30') +
      ring(52, 48, 6, CLAY, 3.5),
  ),
  'categories/squash.svg': category(
    stroke('M22 6c8 0 13 6 13 14S30 35 22 35 9 28 9 20 14 6 22 6ZM22 35v23M10 16h24M10 25h24M22 6v29') + disc(49, 46, 6, CLAY),
  ),
  'categories/football.svg': category(
    ring(32, 32, 24, BLUE, 3.5) +
      area('M32 22l10 7-4 12H26l-4-12Z', CLAY) +
      stroke('M32 8v14M54 25l-12 4M46 51l-8-10M18 51l8-10M10 25l12 4'),
  ),
  'categories/basketball.svg': category(
    ring(32, 32, 24, CLAY, 3.5) + line('M8 32h48M32 8v48M15 15c10 10 10 24 0 34M49 15c-10 10-10 24 0 34', BLUE, 3.5),
  ),
  'categories/swimming.svg': category(
    stroke(
      'M6 40c5 0 5 4 10 4s5-4 11-4 5 4 10 4 5-4 11-4 5 4 10 4M6 52c5 0 5 4 10 4s5-4 11-4 5 4 10 4 5-4 11-4 5 4 10 4M12 33l16-11 14 11M28 22l-6-8h-9',
    ) + disc(48, 22, 6, CLAY),
  ),
  'categories/gym.svg': category(stroke('M22 32h20M12 20h6v24h-6ZM46 20h6v24h-6Z') + line('M6 27v10M58 27v10', CLAY, 4.5)),
  'categories/room.svg': category(stroke('M10 56V10h30v46M4 56h56M40 18h14v38') + disc(32, 34, 3, CLAY)),
  'categories/sauna.svg': category(
    stroke('M8 56h48M14 56V40h36v16M14 48h36') +
      line('M22 32c-6-7 6-11 0-20M32 32c-6-7 6-11 0-20M42 32c-6-7 6-11 0-20', CLAY, 3.5),
  ),
};
