/*
 * Checks the generated Android and iOS projects against what the installed plugins ask for. The
 * projects are made once, before the suite, and its tests only read them. What a plugin needs is
 * gathered from its README, manifest and Android code in node_modules, then compared with the
 * projects and with the table in needs.ts. The tests after the suite need no projects: they try
 * the build number, the server check and the push file. Paths to package.json and node_modules are
 * relative, so the tests must start in the folder that holds both.
 */
import { DOMParser, type Element } from '@xmldom/xmldom';
import assert from 'node:assert/strict';
import { existsSync, globSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import { checkServers, findPushFile } from './given.ts';
import { plugins } from './needs.ts';
import { buildNumber, CHECKED_PROJECTS, makeCheckedProjects } from './projects.ts';

const load = createRequire(import.meta.url);
const plist = load('plist') as { parse(text: string): Record<string, unknown> };
/**
 * Typed only as far as the last test of the suite goes: objects are grouped by their kind, then
 * keyed by id.
 */
const xcode = load('xcode') as {
  project(file: string): { parseSync(): { hash: { project: { objects: Record<string, Record<string, PbxObject>> } } } };
};
interface PbxObject {
  fileRef?: string;
  path?: string;
  files?: { value: string }[];
}

const MANIFEST = 'android/app/src/main/AndroidManifest.xml';

const read = (file: string): string => readFileSync(join(CHECKED_PROJECTS, file), 'utf8');
const readPlist = (file: string) => plist.parse(read(file));
const elements = (text: string, tag: string): Element[] => [
  ...new DOMParser().parseFromString(text, 'text/xml').getElementsByTagName(tag),
];

const permissions = (manifest: string): Element[] => elements(manifest, 'uses-permission');
/**
 * Shortens `android.permission.CAMERA` to `CAMERA`, the form that findNeeds and `brings` use.
 * Names of features and settings stay whole.
 */
const nameOf = (element: Element): string => element.getAttribute('android:name')!.replace('android.permission.', '');

/**
 * A glob gives an empty list for a plugin without this manifest, where reading the file directly
 * would throw.
 */
const readManifests = (plugin: string): string[] =>
  globSync(`node_modules/${plugin}/android/src/main/AndroidManifest.xml`).map((file) => readFileSync(file, 'utf8'));

/** All keys and texts of a property list. */
const words = (value: unknown): string[] =>
  typeof value === 'object' && value !== null
    ? Object.entries(value).flatMap(([key, inner]) => [key, ...words(inner)])
    : [String(value)];

/** The installed packages that bring native code. */
const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8')) as { dependencies: Record<string, string> };
/**
 * A plugin of Capacitor has a `capacitor` field in its package.json; other dependencies are passed
 * over.
 */
const installed = Object.keys(dependencies).filter(
  (name) => 'capacitor' in (JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')) as object),
);

/** What a plugin's README tells to add to the projects, and the permissions that its Android code asks the member for. */
function findNeeds(plugin: string): string[] {
  const folder = `node_modules/${plugin}`;
  const code = globSync(`${folder}/android/src/main/**/*.{java,kt}`).map((file) => readFileSync(file, 'utf8'));
  const readme = readFileSync(`${folder}/README.md`, 'utf8');
  // Each pattern catches the bare name in its first group, so `Manifest.permission.CAMERA` and a
  // README's `<uses-permission>` both give `CAMERA`. The last one is greedy and takes the label
  // after the last comma of the line, which tells the AppDelegate methods apart.
  const found = [
    ...code.join('\n').matchAll(/Manifest\.permission\.(\w+)/g),
    ...readme.matchAll(/<(?:uses-\w+|meta-data|service)\s+android:name="(?:android\.permission\.)?([\w.]+)"/g),
    ...readme.matchAll(/(?:`|<key>)((?:NS|UI|LS|CFBundle)[A-Z]\w+)(?:`|<\/key>)/g),
    ...readme.matchAll(/\b(NSPrivacyAccessedAPICategory\w+)/g),
    ...readme.matchAll(/func application\(.*, (\w+)/g),
  ];
  return [...new Set(found.map(([, need]) => need))];
}

describe('the native projects', () => {
  before(makeCheckedProjects);

  it('have what the plugins ask for', () => {
    // The manifests of the plugins count as well, because Android merges them into the app's when
    // it builds. For property lists both keys and values go in.
    const made = new Set([
      ...[read(MANIFEST), ...installed.flatMap(readManifests)].flatMap((text) =>
        ['uses-permission', 'uses-feature', 'meta-data'].flatMap((tag) => elements(text, tag).map(nameOf)),
      ),
      ...words(readPlist('ios/App/App/Info.plist')),
      ...words(readPlist('ios/App/App/PrivacyInfo.xcprivacy')),
      ...[...read('ios/App/App/AppDelegate.swift').matchAll(/func application\(\s*.*,\s*(\w+)/g)].map(([, name]) => name),
    ]);
    const missing = installed.flatMap((name) => {
      const entry = plugins[name];
      if (!entry) return [`${name} has no entry in tools/native/needs.ts`];
      // A need is met when the projects have it, or when `notNeeded` gives a reason to do without
      // it.
      return findNeeds(name)
        .filter((need) => !made.has(need) && !entry.notNeeded?.[need])
        .map((need) => `${name} asks for ${need}`);
    });
    // Comparing with an empty list makes a failure print everything that is missing at once.
    assert.deepEqual(missing, []);
    assert.deepEqual(readPlist('ios/App/App/App.entitlements'), { 'aps-environment': 'development' });
    assert.match(read('android/gradle.properties'), /^android\.r8\.proguardAndroidTxt\.disallowed=false$/m);
  });

  it('ask for no permission that nobody has looked at', () => {
    // A permission that the app's manifest takes out with `tools:node="remove"` is in here too, so
    // it counts as looked at.
    const known = new Set(permissions(read(MANIFEST)).map(nameOf));
    const unknown = installed.flatMap((name) =>
      readManifests(name)
        .flatMap(permissions)
        .map(nameOf)
        .filter((need) => !known.has(need) && !plugins[name]?.brings?.includes(need))
        .map((need) => `${name} brings ${need}`),
    );
    assert.deepEqual(unknown, []);
  });

  it('name no file that is missing', () => {
    // `plugins` gets another name here, as the table from needs.ts already has that one.
    const { plugins: settings, server, android } = JSON.parse(read('android/app/src/main/assets/capacitor.config.json'));
    // `cwd` makes the paths relative to the checked projects, which is what `read` expects.
    const resources = globSync('android/app/src/main/res/**/*.*', { cwd: CHECKED_PROJECTS });
    const texts = [MANIFEST, ...resources.filter((file) => file.endsWith('.xml'))].map(read);
    // Colours are left out because they are entries in a values file and have no file of their
    // own. For the rest, `drawable-xxxhdpi/splash_logo.png` counts as `drawable/splash_logo`
    // below.
    const named = texts.flatMap((text) => [...text.matchAll(/@((?:drawable|mipmap|xml)\/\w+)/g)].map(([, name]) => name));
    // A folder's name may go on with the screens that it is for.
    const there = new Set(resources.map((file) => file.replace(/.*\/(\w+)[^/]*\/(\w+)\.\w+$/, '$1/$2')));
    // The small icon is named in Capacitor's configuration and not in the XML, so it is added by
    // hand.
    const missing = [...named, `drawable/${settings.LocalNotifications.smallIcon}`].filter((name) => !there.has(name));
    assert.deepEqual(missing, []);
    // The page for old web views asks for the version that the shell does.
    assert.match(read(`android/app/src/main/assets/public/${server.errorPath}`), new RegExp(`< ${android.minWebViewVersion}\\b`));

    const { objects } = xcode.project(join(CHECKED_PROJECTS, 'ios/App/App.xcodeproj/project.pbxproj')).parseSync().hash.project;
    const [resourcesOfApp] = Object.values(objects['PBXResourcesBuildPhase']);
    // Follows the ids from the build phase to the build file and on to the file reference. An
    // entry that points elsewhere, such as a group of translations, gives undefined and matches
    // nothing.
    const copied = resourcesOfApp.files!.map(
      ({ value }) => objects['PBXFileReference'][objects['PBXBuildFile'][value].fileRef!]?.path,
    );
    // Xcode copies a file into the app only if the project lists it, so being on disk isn't
    // enough, and neither is being listed.
    for (const name of ['InfoPlist.xcstrings', 'PrivacyInfo.xcprivacy']) {
      assert.ok(copied.includes(name), name);
      assert.ok(existsSync(join(CHECKED_PROJECTS, 'ios/App/App', name)), name);
    }
  });
});

it('the build number grows with each version', () => {
  // The versions are in rising order and each step crosses a different boundary: a patch, a minor
  // with a leading zero before it, and a major.
  const versions = ['5.09.20', '5.10.1', '5.10.2', '5.11.0', '6.0.0'].map(buildNumber);
  assert.deepEqual(
    versions,
    versions.toSorted((one, other) => one - other),
  );
  // Sorting leaves equal numbers in place, so the comparison above would let two versions share
  // one.
  assert.equal(new Set(versions).size, versions.length);
  assert.throws(() => buildNumber('5.9.100'));
});

it('servers that a phone cannot reach are refused', () => {
  const servers = { apiUrl: 'https://site.test/api/', baseUrl: 'https://site.test/', tesklinkUrl: '' };
  // Must pass without throwing, so that each failure below comes from the one address that was
  // swapped in.
  checkServers(servers);
  for (const address of ['http://site.test/', 'https://localhost:4210/', 'https://127.0.0.1/']) {
    // Puts each bad address in each of the three settings, nine cases in all. The pattern belongs
    // to the message of checkServers, so an error from parsing the URL wouldn't pass.
    for (const name of Object.keys(servers)) assert.throws(() => checkServers({ ...servers, [name]: address }), /https and/);
  }
});

it('the push file must be there and know the app', () => {
  const folder = mkdtempSync(join(tmpdir(), 'push-'));
  after(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'google-services.json');
  // The folder is still empty here, so the missing file is what makes it throw.
  assert.throws(() => findPushFile(folder, 'app.teskfit.members'), /google-services\.json/);
  const client = [{ client_info: { android_client_info: { package_name: 'app.talvo.members' } } }];
  writeFileSync(file, JSON.stringify({ client }));
  // Now the file is valid but names another app, and the message has to carry the id that was
  // asked for.
  assert.throws(() => findPushFile(folder, 'app.teskfit.members'), /app\.teskfit\.members/);
  assert.equal(findPushFile(folder, 'app.talvo.members'), file);
  // A web page saved under the name of the file isn't JSON; the parse error must come back with
  // the file's name.
  writeFileSync(file, '<html>');
  assert.throws(() => findPushFile(folder, 'app.talvo.members'), /google-services\.json is broken/);
});
