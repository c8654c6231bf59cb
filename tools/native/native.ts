// Makes the projects for Android Studio and Xcode: npm run native -- --edition teskfit --settings FILE --push DIR
// The settings are those of npm run build; DIR holds the google-services.json of the edition's app id.
import { existsSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { needBrowser } from '../browser.ts';
import { ended, start, startScript } from '../run.ts';
import { readSettings } from '../settings.ts';
import { readEdition } from './edition.ts';
import { checkServers, findPushFile } from './given.ts';
import { makeProjects } from './projects.ts';

const { values } = parseArgs({
  options: {
    edition: { type: 'string', default: process.env['EDITION'] ?? 'talvo' },
    settings: { type: 'string' },
    push: { type: 'string', default: '.' },
  },
});

try {
  const edition = readEdition(values.edition);
  checkServers(readSettings(values.settings));
  const pushFile = findPushFile(values.push, edition.appId);
  const browserPath = needBrowser();
  const settings = values.settings ? ['--settings', values.settings] : [];
  const code = await ended(startScript('tools/build.ts', ['--edition', edition.name, ...settings]));
  if (code) process.exit(code);
  await makeProjects({ edition, folder: '.', pushFile, browserPath });
  // On a Mac this installs the libraries of the plugins.
  const failed = await ended(start('cap', ['update'], { CAP_TELEMETRY_DISABLED: '1', EDITION: edition.name }));
  if (!existsSync('ios/App/Pods')) {
    console.warn('Xcode cannot open the iOS project: it has no pods. Make the projects on the Mac with Xcode and CocoaPods.');
  }
  process.exit(failed);
} catch (failure) {
  console.error((failure as Error).message);
  process.exit(1);
}
