import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { compress } from './compress.ts';

interface BuildOutput {
  entryPoint?: string;
  imports: { path: string; kind: string }[];
}

const LOGIN_PAGE = 'src/pages/accounts/login/login.page.ts';
const LIMIT = 190_000;

/** The login page is the first that a member waits for: all that it needs is fetched at once and weighed. Gives an exit code. */
export function finishStart(edition: string, output: URL): number {
  const page = new URL('index.html', output);
  // The browser shows this title until the app has started.
  const title = `<title>${edition.replace(/^./, (letter) => letter.toUpperCase())}</title>`;
  const index = readFileSync(page, 'utf8').replace(/<title>.*<\/title>/, title);
  const files = findStartFiles(index, new URL('browser-stats.json', output));
  writeFileSync(page, announce(files, index));
  const weight = files.reduce((sum, name) => sum + compress(name, () => readFileSync(new URL(name, output))).length, 0);
  const summary = `The login page takes ${Math.round(weight / 1000)} kB of code to transfer; ${LIMIT / 1000} kB are allowed.`;
  (weight > LIMIT ? console.error : console.log)(summary);
  return weight > LIMIT ? 1 : 0;
}

function findStartFiles(index: string, stats: URL): string[] {
  const { outputs } = JSON.parse(readFileSync(stats, 'utf8')) as { outputs: Record<string, BuildOutput> };
  rmSync(stats);
  const files = new Set<string>();
  const add = (name: string) => {
    if (files.has(name) || !outputs[name]) return;
    files.add(name);
    outputs[name].imports.filter(({ kind }) => kind !== 'dynamic-import').forEach(({ path }) => add(path));
  };
  Object.keys(outputs)
    .filter((name) => index.includes(name) || outputs[name].entryPoint === LOGIN_PAGE)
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
