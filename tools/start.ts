// Runs the app with the stand-in back office beside it: npm start [-- --edition talvo|teskfit|teskplay]
import { parseArgs } from 'node:util';
import { ended, expectFree, start, startScript, stopAll } from './run.ts';

const EDITIONS = ['talvo', 'teskfit', 'teskplay'];

const { values } = parseArgs({ options: { edition: { type: 'string', default: 'talvo' } } });
if (!EDITIONS.includes(values.edition)) {
  console.error(`There is no edition "${values.edition}". Choose one of ${EDITIONS.join(', ')}.`);
  process.exit(1);
}
// This must come before the two starts, or their own servers could be found at the ports.
await expectFree(4200, 4210);
const backOffice = startScript('back-office/server.ts');
const app = start('ng', ['serve', '--configuration', values.edition]);
/**
 * Whichever ends first gives the exit code; the other is then stopped, so neither is left running
 * alone.
 */
const code = await Promise.race([ended(backOffice), ended(app)]);
stopAll();
process.exit(code);
