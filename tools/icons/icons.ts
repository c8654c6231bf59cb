/** Style class of the app, and the weight of the open set that draws it. */
export type Weight = 'light' | 'regular' | 'solid';

/**
 * Class name in the app (without "fa-"), the weights that the font carries (l, r, s), and the drawing: a name of the open set or
 * one of our own shapes. A weight that is missing shows the nearest one; add it here when a screen needs it.
 */
export const icons: Record<string, string> = {
  'address-book': 's address-book',
  'address-card': 'l identification-badge',
  'arrow-down-to-bracket': 'lr download-simple',
  'arrow-left': 'r arrow-left',
  'arrow-right': 'r arrow-right',
  'arrow-right-from-bracket': 'l sign-out',
  'arrow-up-arrow-down': 's arrows-down-up',
  'arrow-up-from-bracket': 'l export',
  'badge-check': 'r seal-check',
  'bag-shopping': 'ls handbag-simple',
  ban: 's prohibit',
  'basketball-ball': 'l basketball',
  bell: 'ls bell',
  biking: 's person-simple-bike',
  box: 's package',
  'boxing-glove': 'l boxing-glove',
  'building-columns': 'l bank',
  calendar: 'l calendar-blank',
  'calendar-alt': 'lrs calendar-dots',
  'calendar-check': 'l calendar-check',
  'calendar-xmark': 'rs calendar-x',
  camera: 'ls camera',
  check: 'lrs check',
  'chevron-down': 'lrs caret-down',
  'chevron-left': 'lrs caret-left',
  'chevron-right': 'lrs caret-right',
  'chevron-up': 'lrs caret-up',
  circle: 's circle',
  'clapperboard-play': 'l film-slate',
  'clipboard-list': 'l clipboard-text',
  clock: 'lr clock',
  comments: 'ls chats-circle',
  copy: 'r copy',
  'credit-card': 'lrs credit-card',
  cube: 'l cube',
  dice: 'l dice-five',
  dumbbell: 'ls barbell',
  'ellipsis-v': 's dots-three-vertical',
  'ellipsis-v-alt': 's dots-three-vertical',
  envelope: 'l envelope-simple',
  eraser: 'r eraser',
  'exclamation-circle': 'rs warning-circle',
  'exclamation-triangle': 'r warning',
  eye: 'l eye',
  facebook: 'l facebook-logo',
  'eye-slash': 'l eye-slash',
  file: 'ls file-text',
  'file-invoice': 's file-text',
  'file-signature': 'l signature',
  filter: 'lr funnel',
  fingerprint: 'l fingerprint',
  futbol: 'l soccer-ball',
  globe: 'l globe',
  'hand-holding-box': 'ls package',
  heart: 'rs heart',
  'heart-crack': 'r heart-break',
  heartbeat: 'l heartbeat',
  'home-alt': 'l house-line',
  'home-lg-alt': 'l house',
  'id-card': 'lrs identification-card',
  info: 's own:info',
  instagram: 'l instagram-logo',
  keyboard: 'r keyboard',
  language: 'l translate',
  lightbulb: 'l lightbulb',
  'lightbulb-on': 'lr lightbulb-filament',
  list: 's list',
  'location-dot': 'l map-pin',
  lock: 'l lock-simple',
  'magnifying-glass': 'l magnifying-glass',
  'map-marker-alt': 'l map-pin',
  medal: 'l medal',
  minus: 'ls minus',
  'money-bills': 'r money',
  'money-check-alt': 'r money-wavy',
  newspaper: 'l newspaper',
  'objects-column': 'l squares-four',
  'paper-plane-top': 's paper-plane-right',
  pause: 'rs pause',
  pen: 's pencil-simple',
  'pen-ruler': 's pencil-ruler',
  'pen-to-square': 'l note-pencil',
  'people-arrows': 'l own:people-arrows',
  phone: 'l phone',
  play: 'ls play',
  plus: 'ls plus',
  qrcode: 'l qr-code',
  question: 'l question-mark',
  'question-circle': 'r question',
  receipt: 'ls receipt',
  repeat: 'r repeat',
  rotate: 'l arrows-clockwise',
  route: 's path',
  running: 'l person-simple-run',
  'seal-exclamation': 'lr seal-warning',
  search: 'l magnifying-glass',
  shapes: 'l shapes',
  'share-nodes': 'r share-network',
  'sidebar-flip': 'r sidebar-simple',
  signature: 'r signature',
  slash: 's own:slash',
  'sliders-simple': 'lr sliders-horizontal',
  snooze: 'r bell-simple-z',
  star: 'ls star',
  stopwatch: 'ls timer',
  swimmer: 'l person-simple-swim',
  'table-tennis': 'l racquet',
  'thumbs-down': 'r thumbs-down',
  'thumbs-up': 'r thumbs-up',
  'ticket-alt': 'ls ticket',
  times: 'ls x',
  'trash-alt': 'lr trash',
  'triangle-exclamation': 'r warning',
  'unlock-alt': 'l lock-simple-open',
  user: 'ls user',
  'user-check': 'l user-check',
  'user-plus': 'l user-plus',
  users: 'l users',
  'volleyball-ball': 'l volleyball',
  wallet: 'l wallet',
  whistle: 'lrs own:whistle',
  'wifi-slash': 's wifi-slash',
  x: 's x',
  xmark: 'ls x',
  yoga: 'l person-simple-tai-chi',
};

/** Line drawings whose solid form in the set is a box: here they only grow bolder. */
export const onlyBolder = new Set([
  'arrow-left',
  'arrow-right',
  'arrows-clockwise',
  'arrows-down-up',
  'caret-down',
  'caret-left',
  'caret-right',
  'caret-up',
  'check',
  'dots-three-vertical',
  'download-simple',
  'export',
  'list',
  'magnifying-glass',
  'minus',
  'plus',
  'question-mark',
  'signature',
  'sliders-horizontal',
  'wifi-slash',
  'x',
]);

/**
 * Full widths; the shapes below pass half of them on, because a stroke reaches equally far to both
 * sides of its line.
 */
const strokes: Record<Weight, number> = { light: 12, regular: 16, solid: 24 };

/** Shapes that the set lacks, on its grid of 256 and in its stroke widths. */
export const ownShapes: Record<string, (weight: Weight) => string> = {
  info: (weight) => {
    const half = strokes[weight] / 2;
    // In solid, half is 12, so the dot has a radius of 12 * 1.7 = 20.4 and stands out from the
    // stem, which is 24 wide.
    return line(128, 112, 128, 200, half) + dot(128, 66, half * 1.7);
  },
  'people-arrows': (weight) => {
    const half = strokes[weight] / 2;
    const person = (x: number) => ring(x, 52, 26, half) + arch(x, 130, 42, half);
    // `tip` is how far the two barbs reach back from the point, with a sign against the direction
    // of the arrow. From 40 to 216 at y = 170 it is -20, so the barbs end at (196, 150) and (196,
    // 190).
    const arrow = (from: number, to: number, y: number, tip: number) =>
      line(from, y, to, y, half) + line(to, y, to + tip, y - 20, half) + line(to, y, to + tip, y + 20, half);
    // The upper arrow points right and the lower one left, 48 units apart.
    return person(72) + person(184) + arrow(40, 216, 170, -20) + arrow(216, 40, 218, 20);
  },
  slash: (weight) => line(48, 40, 208, 216, strokes[weight] / 2),
  whistle: (weight) => {
    const half = strokes[weight] / 2;
    // The solid body grows by 8, half a regular stroke, so it has the same outer edge as the
    // regular whistle.
    const body = whistleBody(weight === 'solid' ? 8 : half);
    // Solid is a filled body with a round hole. The other weights cut a smaller body out of the
    // larger one, which leaves a band of one stroke width, and put a dot inside it: radius 6 * 1.5
    // = 9 in light and 8 * 1.5 = 12 in regular.
    const hole = weight === 'solid' ? dot(152, 152, 22, true) : whistleBody(-half, true) + dot(152, 152, half * 1.5);
    // The solid rays stay as thin as the regular ones, 16 units and not 24.
    const rays = weight === 'solid' ? 8 : half;
    return body + hole + line(112, 32, 112, 56, rays) + line(152, 24, 152, 56, rays) + line(192, 32, 192, 56, rays);
  },
};

/** A straight stroke with round ends. */
function line(x1: number, y1: number, x2: number, y2: number, half: number): string {
  // The ends must differ, because the length is a divisor below.
  const length = Math.hypot(x2 - x1, y2 - y1);
  // (dx, dy) stands at a right angle to the stroke and is `half` long. From (128, 112) to (128,
  // 200) with half 12, the length is 88 and the result is (12, 0), so the outline starts at (140,
  // 112) and its round end leads over to (116, 112).
  const [dx, dy] = [((y2 - y1) / length) * half, ((x1 - x2) / length) * half];
  return `M${x1 + dx} ${y1 + dy}A${half} ${half} 0 0 0 ${x1 - dx} ${y1 - dy}L${x2 - dx} ${y2 - dy}A${half} ${half} 0 0 0 ${x2 + dx} ${y2 + dy}Z`;
}

/**
 * A full circle takes two half arcs, since an arc that ends where it starts draws nothing. A hole
 * runs the other way round: the font fills by direction, so opposite outlines cancel out where
 * they overlap.
 */
function dot(x: number, y: number, radius: number, hole = false): string {
  const sweep = hole ? 1 : 0;
  return `M${x - radius} ${y}a${radius} ${radius} 0 0 ${sweep} ${2 * radius} 0a${radius} ${radius} 0 0 ${sweep} ${-2 * radius} 0Z`;
}

/**
 * With radius 26 and half 6, a disc of 32 loses a hole of 20. The radius has to be larger than
 * half the stroke.
 */
function ring(x: number, y: number, radius: number, half: number): string {
  return dot(x, y, radius + half) + dot(x, y, radius - half, true);
}

/** The upper half of a ring: shoulders. */
function arch(x: number, y: number, radius: number, half: number): string {
  // For x = 72, radius 42 and half 6, the outer radius is 48 and the inner one 36. The path goes
  // from 24 over the top to 120, steps back 12 to 108, returns under the arc to 36, and closes.
  const [outer, inner] = [radius + half, radius - half];
  return `M${x - outer} ${y}a${outer} ${outer} 0 0 1 ${2 * outer} 0h${-2 * half}a${inner} ${inner} 0 0 0 ${-2 * inner} 0Z`;
}

/** The outline of a round whistle with its mouthpiece, moved outwards by `grow`. */
function whistleBody(grow: number, hole = false): string {
  // The top edge of the mouthpiece, 88 - grow, equals y - radius for every `grow`, so it runs into
  // the circle at its highest point without a kink. Change 64, 88 and 152 together.
  const [x, y, radius] = [152, 152, 64 + grow];
  const [left, top, bottom] = [32 - grow, 88 - grow, 136 + grow];
  // Where the lower edge of the mouthpiece meets the left side of the circle. With grow 8 the
  // radius is 72 and the edge lies 8 above the centre, so it is 152 - sqrt(5184 - 64), about 80.4.
  const meets = x - Math.sqrt(radius ** 2 - (bottom - y) ** 2);
  // Corners grow with the outline, to 12 for grow 8. For the inner outline the sum is negative, -2
  // for grow -6, and 1 takes its place so that the arcs keep a valid radius.
  const corner = Math.max(grow + 4, 1);
  // Both branches trace the same outline from the same point in opposite directions, so that the
  // hole cancels the body. A change to one belongs in the other too.
  return hole
    ? `M${left + corner} ${top}L${x} ${top}A${radius} ${radius} 0 1 1 ${meets} ${bottom}L${left + corner} ${bottom}A${corner} ${corner} 0 0 1 ${left} ${bottom - corner}L${left} ${top + corner}A${corner} ${corner} 0 0 1 ${left + corner} ${top}Z`
    : `M${left + corner} ${top}A${corner} ${corner} 0 0 0 ${left} ${top + corner}L${left} ${bottom - corner}A${corner} ${corner} 0 0 0 ${left + corner} ${bottom}L${meets} ${bottom}A${radius} ${radius} 0 1 0 ${x} ${top}Z`;
}
