// Draws the icon font: node tools/icons/build-icons.ts
import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { format } from 'prettier';
import { icons, onlyBolder, ownShapes, type Weight } from './icons.ts';

interface IconSet {
  icons: Record<string, { body: string }>;
}
interface Path {
  translate(x: number, y: number): Path;
  scale(x: number, y: number): Path;
  unarc(): Path;
  abs(): Path;
  round(digits: number): Path;
  toString(): string;
}

/**
 * createRequire gives this ES module a `require`, which loads the three packages below and finds
 * the JSON of the set inside node_modules.
 */
const load = createRequire(import.meta.url);
const svgPath = load('svgpath') as (path: string) => Path;
const svgToTtf = load('svg2ttf') as (font: string, options: object) => { buffer: Uint8Array };
const { compress } = load('wawoff2') as { compress(font: Uint8Array): Promise<Uint8Array> };
const set = JSON.parse(readFileSync(load.resolve('@iconify-json/ph/icons.json'), 'utf8')) as IconSet;

const root = new URL('../../', import.meta.url);
const fontFile = new URL('src/assets/fonts/icons.woff2', root);
const styleFile = new URL('src/shared/theme/icons.css', root);

const weights: Weight[] = ['light', 'regular', 'solid'];
/**
 * Each list starts with the weight itself, so a weight that the font carries is shown as it is. An
 * icon with only `s` falls through to solid for all three.
 */
const nearest: Record<Weight, Weight[]> = {
  light: ['light', 'regular', 'solid'],
  regular: ['regular', 'light', 'solid'],
  solid: ['solid', 'regular', 'light'],
};
/**
 * The em is 512 high: 448 above the baseline and 448 - 512 = -64 below it.
 */
const unitsPerEm = 512;
const ascent = 448;
// The set draws on 256 units with a wide margin; a little of it is cut, so that icons look as large as the text beside them.
const margin = 12;

function drawing(name: string, weight: Weight): string {
  if (name.startsWith('own:')) return ownShapes[name.slice(4)](weight);
  // In solid, `check` becomes `check-bold` because it is in onlyBolder, while `bell` becomes
  // `bell-fill`. Regular has the bare name.
  const suffix = { light: '-light', regular: '', solid: onlyBolder.has(name) ? '-bold' : '-fill' }[weight];
  const icon = set.icons[name + suffix];
  if (!icon) throw new Error(`The icon set has no "${name}${suffix}"`);
  // The space before `d=` keeps attributes that merely end in d, such as `id=`, out. Several paths
  // of one icon join into one outline.
  return [...icon.body.matchAll(/ d="([^"]+)"/g)].map((match) => match[1]).join('');
}

function glyph(path: string, code: number): string {
  const scale = unitsPerEm / (256 - 2 * margin);
  // The order matters: cut the margin, scale and flip, then lift. Fonts count y upwards, so y = 12
  // lands on 448, and y = 244 becomes 232, then -512, then -64, the descent. Arcs become curves
  // first, as font outlines have none.
  const outline = svgPath(path)
    .abs()
    .unarc()
    .translate(-margin, -margin)
    .scale(scale, -scale)
    .translate(0, ascent)
    .round(0)
    .toString();
  return `<glyph glyph-name="u${code.toString(16)}" unicode="&#x${code.toString(16)};" d="${outline}"/>`;
}

const codes = new Map<string, number>();
const glyphs: string[] = [];

/**
 * The outline is the key, so `location-dot` and `map-marker-alt`, both a light `map-pin`, share
 * one glyph. Codes count up from e000, where Unicode's private use area begins.
 */
function codeOf(name: string, weight: Weight): number {
  const path = drawing(name, weight);
  const known = codes.get(path);
  if (known) return known;
  const code = 0xe000 + codes.size;
  codes.set(path, code);
  glyphs.push(glyph(path, code));
  return code;
}

const rules = Object.entries(icons).map(([className, entry]) => {
  const [carried, name] = entry.split(' ');
  const values = weights.map((weight) => {
    // The first letter of a weight is looked up in the entry. `bell` has `ls`, so its regular
    // tries r, then finds l and shows the light drawing. Every entry needs at least one of the
    // three letters.
    const shown = nearest[weight].find((candidate) => carried.includes(candidate[0]))!;
    return `--${weight[0]}: '\\${codeOf(name, shown).toString(16)}'`;
  });
  return `.fa-${className} { ${values.join('; ')} }`;
});

/**
 * This must come after the rules, because making them is what fills `glyphs`.
 */
const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="icons" horiz-adv-x="${unitsPerEm}">
<font-face font-family="Icons" units-per-em="${unitsPerEm}" ascent="${ascent}" descent="${ascent - unitsPerEm}"/>
<missing-glyph horiz-adv-x="${unitsPerEm}"/>${glyphs.join('\n')}</font></defs></svg>`;

/**
 * A fixed time stamp keeps the bytes the same for the same drawings, and with them the version
 * below.
 */
const font = await compress(svgToTtf(svgFont, { ts: 0, version: '1.0' }).buffer);
writeFileSync(fontFile, font);

// The query lets a browser keep the font until an icon changes.
const version = createHash('sha256').update(font).digest('hex').slice(0, 8);
const style = `/* Written by tools/icons/build-icons.ts */
@font-face {
  font-family: 'Icons';
  font-display: block;
  src: url('/assets/fonts/icons.woff2?v=${version}') format('woff2');
}

.fal,
.far,
.fas,
.fa-solid {
  display: inline-block;
  font-family: 'Icons';
  font-style: normal;
  font-weight: 400;
  line-height: var(--unzoom);
  text-transform: none;
  vertical-align: -0.125em;
  -webkit-font-smoothing: antialiased;
}

/* An icon stays as large as it is drawn. */
:is(.fal, .far, .fas, .fa-solid)::before { display: block; font-size: calc(1em * var(--unzoom)); line-height: 1 }
.fal::before { content: var(--l) }
.far::before { content: var(--r) }
.fas::before,
.fa-solid::before { content: var(--s) }

${rules.join('\n')}
`;
writeFileSync(styleFile, await format(style, { parser: 'css', singleQuote: true }));
console.log(`${codes.size} drawings, ${Math.round(font.length / 102.4) / 10} kB`);
