// Makes the production web build: npm run build -- [--settings FILE] [--edition talvo|teskfit|teskplay] [--beside]
// The edition can also be named in EDITION, as for the native shells. With --beside the build in www/ stays as it is.
import { parseArgs } from 'node:util';
import { addContentPolicy } from './content-policy.ts';
import { ended, start } from './run.ts';
import { readSettings } from './settings.ts';
import { finishStart } from './start-weight.ts';

const { values } = parseArgs({
  options: {
    beside: { type: 'boolean', default: false },
    edition: { type: 'string', default: process.env['EDITION'] ?? 'talvo' },
    settings: { type: 'string' },
  },
});
const output = new URL(values.beside ? '../.angular/beside/' : '../www/', import.meta.url);

let settings;
try {
  settings = readSettings(values.settings);
} catch (failure) {
  console.error(`${(failure as Error).message} Give the build's settings in the environment, or in a file with --settings FILE.`);
  console.error(
    'tools/stand-in.env lists them all: npm run build -- --settings tools/stand-in.env builds for the stand-in back office.',
  );
  process.exit(1);
}
const code = await ended(
  start('ng', [
    'build',
    '--configuration',
    ['production', values.edition, ...(values.beside ? ['beside'] : [])].join(),
    '--stats-json',
    '--define',
    `BUILD_SETTINGS=${JSON.stringify(settings)}`,
  ]),
);
if (code) process.exit(code);
addContentPolicy(settings, output);
process.exit(finishStart(values.edition, output));
