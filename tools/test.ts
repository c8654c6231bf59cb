// Runs all tests: the units in two time zones, the stand-in back office, then the journeys on the production build.
import { needBrowser } from './browser.ts';
import { ended, start, startScript } from './run.ts';

/** One on each side of UTC. */
const TIME_ZONES = ['America/Lima', 'Europe/Madrid'];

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
for (const zone of TIME_ZONES) await must(`unit tests in ${zone}`, ended(start('ng', ['test'], { TZ: zone })));
await must('back office', ended(startScript('--test', ['back-office/**/*.test.ts'])));
await must('production build', ended(startScript('tools/build.ts', ['--settings', 'tools/stand-in.env'])));
await must('journeys', ended(start('playwright', ['test'], { CHROMIUM_PATH: browser })));
