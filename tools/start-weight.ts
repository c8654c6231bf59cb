import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { compress } from './compress.ts';

interface BuildOutput {
  entryPoint?: string;
  imports: { path: string; kind: string }[];
  inputs: Record<string, unknown>;
}

const LOGIN_PAGE = 'src/pages/accounts/login/login.page.ts';
const LIMIT = 190_000;
/** What Ionic asks for by itself, at the first page, tap or switch: small, and nobody should be asked to reload for it. */
const KIT_STEPS = /@ionic\/core\/components\/p-/;

/** What a signed-in member's browser already has when another page opens. */
const FIRST_PAGE = ['src/pages/home/dashboard/dashboard.page.ts', 'src/core/screens/footer-menu/footer-menu.component.ts'];
const SESSION_PAGE = 'src/pages/activities/session/session-view.page.ts';
/** Pages with heavy parts that most members don't need at once, each with what it loads with its data. */
const PAGES = [
  [SESSION_PAGE, 'src/pages/activities/session/booked/activity-session-attended.component.ts'],
  [SESSION_PAGE, 'src/pages/activities/session/bookable/activity-session-option.component.ts'],
  [SESSION_PAGE, 'src/pages/courses/session/course-session.component.ts'],
  ['src/pages/records/benchmark/benchmark-details.page.ts'],
  ['src/pages/records/body/body-measure-details.page.ts'],
  ['src/pages/records/exercise/exercise-details.page.ts'],
];
const PAGE_LIMIT = 110_000;
/** Loaded when it is opened, never with a page. */
const CALENDAR = 'node_modules/@angular/material/fesm2022/datepicker.mjs';

/**
 * The login page is the first that a member waits for: all that it needs is fetched at once and weighed. Other pages are only
 * weighed. Gives an exit code.
 */
export function finishStart(edition: string, output: URL): number {
  const page = new URL('index.html', output);
  const stats = new URL('browser-stats.json', output);
  const { outputs } = JSON.parse(readFileSync(stats, 'utf8')) as { outputs: Record<string, BuildOutput> };
  rmSync(stats);
  // The browser shows this title until the app has started.
  const title = `<title>${edition.replace(/^./, (letter) => letter.toUpperCase())}</title>`;
  const index = readFileSync(page, 'utf8').replace(/<title>.*<\/title>/, title);
  const findFiles = (...sources: string[]) =>
    findWithImports(outputs, (name, source) => index.includes(name) || KIT_STEPS.test(source) || sources.includes(source));
  const weigh = (files: readonly string[]) =>
    files.reduce((sum, name) => sum + compress(name, () => readFileSync(new URL(name, output))).length, 0);

  const files = findFiles(LOGIN_PAGE);
  writeFileSync(page, announce(files, index));
  const weight = weigh(files);
  const summary = `The login page takes ${Math.round(weight / 1000)} kB of code to transfer; ${LIMIT / 1000} kB are allowed.`;
  (weight > LIMIT ? console.error : console.log)(summary);

  const known = new Set(findFiles(...FIRST_PAGE));
  const faults = PAGES.flatMap((sources) => {
    const kilobytes = Math.round(weigh(findFiles(...sources).filter((name) => !known.has(name))) / 1000);
    if (kilobytes * 1000 <= PAGE_LIMIT) return [];
    return `${sources.join(' with ')} takes ${kilobytes} kB of code to transfer; ${PAGE_LIMIT / 1000} kB are allowed.`;
  });
  const withCalendar = Object.values(outputs)
    .map(({ entryPoint = '' }) => entryPoint)
    .filter((source) => source.endsWith('.page.ts') && findFiles(source).some((name) => CALENDAR in outputs[name].inputs));
  faults.push(...withCalendar.map((source) => `${source} loads the calendar before it is opened.`));
  faults.forEach((fault) => console.error(fault));
  return weight > LIMIT || faults.length ? 1 : 0;
}

function findWithImports(outputs: Record<string, BuildOutput>, isWanted: (name: string, source: string) => boolean): string[] {
  const files = new Set<string>();
  const add = (name: string) => {
    if (files.has(name) || !outputs[name]) return;
    files.add(name);
    outputs[name].imports.filter(({ kind }) => kind !== 'dynamic-import').forEach(({ path }) => add(path));
  };
  Object.keys(outputs)
    .filter((name) => isWanted(name, outputs[name].entryPoint ?? ''))
    .forEach(add);
  return [...files];
}

/**
 * Left alone, a browser finds each file only when it has read the one that imports it: on a slow line that takes seconds.
 * They stand before the font, which may come last.
 */
function announce(files: string[], index: string): string {
  const links = files
    .filter((name) => name.endsWith('.js') && !index.includes(name))
    .map((name) => `<link rel="modulepreload" href="${name}">`);
  return index.replace(/<base [^>]*>/, (base) => base + links.join(''));
}
