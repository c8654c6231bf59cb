import { readFileSync, rmSync } from 'node:fs';
import { compress } from './compress.ts';

interface BuildOutput {
  entryPoint?: string;
  imports: { path: string; kind: string }[];
}

const OUTPUT = new URL('../www/', import.meta.url);
const STATS = new URL('browser-stats.json', OUTPUT);
const LOGIN_PAGE = 'src/pages/account/login/login.page.ts';
const LIMIT = 190_000;

/** The login page is the first that a member waits for. Gives an exit code. */
export function checkStartWeight(): number {
  const { outputs } = JSON.parse(readFileSync(STATS, 'utf8')) as { outputs: Record<string, BuildOutput> };
  rmSync(STATS);
  const index = readFileSync(new URL('index.html', OUTPUT), 'utf8');
  const starts = Object.keys(outputs).filter((name) => index.includes(name) || outputs[name].entryPoint === LOGIN_PAGE);
  const files = new Set<string>();
  const add = (name: string) => {
    if (files.has(name) || !outputs[name]) return;
    files.add(name);
    outputs[name].imports.filter(({ kind }) => kind !== 'dynamic-import').forEach(({ path }) => add(path));
  };
  starts.forEach(add);
  const weight = [...files].reduce((sum, name) => sum + compress(name, () => readFileSync(new URL(name, OUTPUT))).length, 0);
  const summary = `The login page takes ${Math.round(weight / 1000)} kB of code to transfer; ${LIMIT / 1000} kB are allowed.`;
  (weight > LIMIT ? console.error : console.log)(summary);
  return weight > LIMIT ? 1 : 0;
}
