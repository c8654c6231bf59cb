import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const MAC_CHROME = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

/** The browser for the journeys: the one of the setting CHROMIUM_PATH, else one on this machine, else none. */
export function findBrowser(): string | undefined {
  const onPath = (process.env.PATH ?? '').split(delimiter).flatMap((folder) => NAMES.map((name) => join(folder, name)));
  return [process.env.CHROMIUM_PATH, ...onPath, MAC_CHROME, chromium.executablePath()].find((path) => path && runs(path));
}

/** One that lacks the system's libraries is there, but of no use. */
function runs(path: string): boolean {
  try {
    return existsSync(path) && execFileSync(path, ['--version'], { stdio: ['ignore', 'pipe', 'ignore'] }).length > 0;
  } catch {
    return false;
  }
}

/** Installs a browser where there is none; throws one sentence that says what to install where that fails. */
export function needBrowser(): string {
  const found = findBrowser();
  if (found) return found;
  const isLinuxRoot = process.platform === 'linux' && process.getuid?.() === 0;
  const download = [process.execPath, 'node_modules/.bin/playwright', 'install', 'chromium'];
  const attempts = isLinuxRoot
    ? [
        [...download, '--with-deps'],
        ['apt-get', 'update'],
        ['apt-get', 'install', '-y', 'chromium'],
      ]
    : [download];
  for (const [command, ...args] of attempts) {
    try {
      execFileSync(command, args, { stdio: 'inherit' });
    } catch {
      continue;
    }
    const installed = findBrowser();
    if (installed) return installed;
  }
  throw new Error('The tests need a browser: install Chromium or Chrome, or name its program in CHROMIUM_PATH.');
}
