// Runs all tests: the units (those about dates in two time zones), the stand-in back office, the native
// projects and the journeys on the production build.
import { globSync, readFileSync } from 'node:fs';
import { needBrowser } from './browser.ts';
import { ended, start, startScript } from './run.ts';

const NAMES_A_DATE = /\bDate\b|\d{4}-\d\d-\d\d/;

async function must(name: string, run: Promise<number>): Promise<void> {
  if (await run) {
    console.error(`Failed: ${name}.`);
    process.exit(1);
  }
}

let browser = '';
try {
  browser = needBrowser();
} catch (failure) {
  console.error((failure as Error).message);
  process.exit(1);
}
const specsAboutDates = globSync('src/**/*.spec.ts').filter((file) => NAMES_A_DATE.test(readFileSync(file, 'utf8')));
// One time zone on each side of UTC.
await must('unit tests', ended(start('ng', ['test'], { TZ: 'Europe/Madrid' })));
await must(
  'unit tests about dates, west of UTC',
  ended(start('ng', ['test', ...specsAboutDates.flatMap((file) => ['--include', file])], { TZ: 'America/Lima' })),
);
await must('back office', ended(startScript('--test', ['back-office/**/*.test.ts'])));
const build = (...args: string[]) => ended(startScript('tools/build.ts', ['--settings', 'tools/stand-in.env', ...args]));
// Two at a time take hardly longer than one.
const builds = Promise.all([build(), build('--edition', 'teskfit', '--beside')]);
await must(
  'production builds',
  builds.then((codes) => Math.max(...codes)),
);
// The journey on a phone needs these projects too.
await must('native projects', ended(startScript('--test', ['tools/native/projects.test.ts'], { CHROMIUM_PATH: browser })));
await must('journeys', ended(start('playwright', ['test'], { CHROMIUM_PATH: browser })));
