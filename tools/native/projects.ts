/*
 * Turns Capacitor's template into finished Android and iOS projects for one edition. Capacitor
 * adds both platforms to a cleared folder. Each is then patched as text with edit, which expects
 * the untouched template, so the steps cannot be run twice over one project. What the plugins need
 * comes in by two ways: collect joins pieces of source text, and merge unites settings that have
 * keys. The version in package.json gives both stores their numbers. The pictures come last,
 * because finishing Android removes the template's own.
 */
import { spawnSync } from 'node:child_process';
import { copyFileSync, globSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { needBrowser } from '../browser.ts';
import { readEdition, type Edition } from './edition.ts';
import { plugins, type Needs, type Reason } from './needs.ts';
import { drawPictures } from './pictures.ts';

const ROOT = join(import.meta.dirname, '../..');
/**
 * The Podfile and the Xcode project both get this value, so that the pods and the app agree on the
 * oldest system.
 */
const IOS_VERSION = '17.0';

/** Where the tests find theirs. */
export const CHECKED_PROJECTS = join(ROOT, '.angular/native');

/** Makes the projects for the tests, with a placeholder for the push file. */
export async function makeCheckedProjects(): Promise<void> {
  // It lies beside android/ and ios/, not within them, so it outlives the clearing in
  // makeProjects, which copies it afterwards.
  const pushFile = join(CHECKED_PROJECTS, 'google-services.json');
  write(pushFile, '{}');
  await makeProjects({ edition: readEdition('talvo'), folder: CHECKED_PROJECTS, pushFile, browserPath: needBrowser() });
}

const load = createRequire(import.meta.url);
/**
 * The cast names just the two functions used here; nothing checks it at run time.
 */
const plist = load('plist') as { parse(text: string): Record<string, unknown>; build(value: object): string };

interface Order {
  edition: Edition;
  /** Where `android/` and `ios/` are made anew. */
  folder: string;
  /** Google's settings of the push messages on Android. */
  pushFile: string;
  browserPath: string;
}

/** Makes the Android and the iOS project of an edition around the web build in www/, with all that the plugins and the stores ask for. */
export async function makeProjects({ edition, folder, pushFile, browserPath }: Order): Promise<void> {
  // Capacitor refuses to add a platform whose folder exists. With force, a first run without these
  // folders passes too.
  for (const platform of ['android', 'ios']) rmSync(join(folder, platform), { recursive: true, force: true });
  addPlatform(edition, folder, 'android');
  // finishIos edits a Podfile, which the project has only with CocoaPods.
  addPlatform(edition, folder, 'ios', '--packagemanager', 'CocoaPods');

  const { version } = JSON.parse(readFileSync(join(ROOT, 'package.json'), 'utf8')) as { version: string };
  finishAndroid(join(folder, 'android'), version);
  copyFileSync(pushFile, join(folder, 'android/app/google-services.json'));
  finishIos(join(folder, 'ios/App'), version);
  // This has to follow finishAndroid, which would delete a splash or ic_launcher picture written
  // earlier.
  for (const [file, content] of Object.entries(await drawPictures(edition, browserPath))) write(join(folder, file), content);
}

/** A whole number that grows with each version: the stores refuse an update without a larger one. */
export function buildNumber(version: string): number {
  const parts = version.split('.').map(Number);
  // A part that is no number becomes NaN and fails both comparisons, so "1.2.3-beta" is refused.
  // The limit of 100 keeps the order: 1.100.0 would give 20000, the same as 2.0.0.
  if (parts.length !== 3 || !parts.every((part) => part >= 0 && part < 100)) {
    throw new Error(`The version ${version} must be three numbers below 100.`);
  }
  // Each part takes two decimal places: 1.2.3 goes through 1 and 102 to 10203, and 1.10.0 gives
  // 11000, which is larger.
  return parts.reduce((sum, part) => sum * 100 + part, 0);
}

function addPlatform({ name }: Edition, folder: string, ...args: string[]): void {
  // Capacitor would already build with the tools of Google and Apple, where it finds them.
  const withoutTools = { PATH: '', HOME: folder, CAPACITOR_COCOAPODS_PATH: process.execPath };
  // Node is named by its full path, since PATH is empty for the child. The edition and the folder
  // travel as environment variables, because the child shares no memory with this process.
  const { status, stdout, stderr } = spawnSync(process.execPath, [join(ROOT, 'node_modules/.bin/cap'), 'add', ...args], {
    cwd: ROOT,
    env: { ...process.env, ...withoutTools, CAP_TELEMETRY_DISABLED: '1', EDITION: name, NATIVE_FOLDER: folder },
    encoding: 'utf8',
  });
  // The status is null when the process could not start or was killed, and that counts as a
  // failure too.
  if (status !== 0) throw new Error(`Capacitor could not make the project for ${args[0]}.\n${stdout}${stderr}`);
}

function finishAndroid(project: string, version: string): void {
  const resources = join(project, 'app/src/main/res');
  for (const picture of globSync(`${resources}/{drawable,mipmap}*/{splash,ic_launcher}*`)) rmSync(picture);
  // Without force this throws when the template has no such file, much as edit does for a missing
  // text.
  rmSync(join(resources, 'values/ic_launcher_background.xml'));

  // The changes run in this order, each on the result of the one before. The tools namespace must
  // be declared for plugin texts that use tools: attributes.
  edit(
    join(project, 'app/src/main/AndroidManifest.xml'),
    ['<manifest ', '<manifest xmlns:tools="http://schemas.android.com/tools" '],
    [
      'android:allowBackup="true"',
      // Sessions would be copied to another device without their passwords, which stay in the key store.
      `android:allowBackup="false"
        android:dataExtractionRules="@xml/data_extraction_rules"
        android:requestLegacyExternalStorage="true"`,
    ],
    ['android:name=".MainActivity"', 'android:name=".MainActivity"\n            android:screenOrientation="portrait"'],
    ['</application>', `    ${collect('application', '\n        ')}\n    </application>`],
    ['</manifest>', `    ${collect('manifest')}\n</manifest>`],
  );
  // The same exclusions serve the cloud backup and the move to a new device. The manifest refers
  // to the file by name, so renaming one means renaming the other.
  const nothing = ['root', 'file', 'database', 'sharedpref', 'external']
    .map((domain) => `<exclude domain="${domain}" />`)
    .join('');
  write(
    join(resources, 'xml/data_extraction_rules.xml'),
    `<data-extraction-rules>
    <cloud-backup>${nothing}</cloud-backup>
    <device-transfer>${nothing}</device-transfer>
</data-extraction-rules>
`,
  );
  edit(
    join(resources, 'values/styles.xml'),
    [
      'Theme.AppCompat.DayNight.NoActionBar">',
      // This ground shows behind the clock, whose letters are dark.
      'Theme.AppCompat.Light.NoActionBar">\n        <item name="android:windowBackground">@color/page</item>',
    ],
    [
      '<item name="android:background">@drawable/splash</item>',
      `<item name="android:background">@drawable/splash</item>
        <item name="windowSplashScreenBackground">@color/page</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/splash_logo</item>`,
    ],
  );
  // The folders above this file follow the app's package name, hence the search.
  edit(
    globSync(`${project}/app/src/main/java/**/MainActivity.java`)[0],
    ['import android.os.Bundle;', 'import android.os.Bundle;\nimport android.webkit.CookieManager;'],
    [
      'EdgeToEdge.enable(this);',
      `EdgeToEdge.enable(this);
        // Banks may need their cookies, and their payment pages are shown in a frame.
        if (bridge != null) CookieManager.getInstance().setAcceptThirdPartyCookies(bridge.getWebView(), true);`,
    ],
  );
  // Version 1.4.2 becomes versionCode 10402 and versionName "1.4.2".
  edit(
    join(project, 'app/build.gradle'),
    ['versionCode 1', `versionCode ${buildNumber(version)}`],
    ['versionName "1.0"', `versionName "${version}"`],
  );
  const properties = Object.values(plugins).flatMap(({ gradle }) => gradle ?? []);
  // The lines are appended, so the template's own stay. The set drops a line that several plugins
  // ask for.
  writeFileSync(join(project, 'gradle.properties'), [...new Set(properties)].join('\n') + '\n', { flag: 'a' });
}

function finishIos(project: string, version: string): void {
  const infoPlist = join(project, 'App/Info.plist');
  const needs = merge('infoPlist');
  const reasons = Object.entries(needs).filter((entry): entry is [string, Reason] => isReason(entry[1]));
  // Later spreads win: the template's values, then the plugins', then the Spanish text in place of
  // each reason object, since the system wants a plain string there. The fixed values at the end
  // override them all.
  const info: Record<string, unknown> = {
    ...plist.parse(readFileSync(infoPlist, 'utf8')),
    ...needs,
    ...Object.fromEntries(reasons.map(([key, { es }]) => [key, es])),
    // Without these the web view takes every iPhone for an English one.
    CFBundleDevelopmentRegion: 'es',
    CFBundleLocalizations: ['es', 'en'],
    UIUserInterfaceStyle: 'Light',
    // Only the encryption of the system itself, which needs no papers.
    ITSAppUsesNonExemptEncryption: false,
  };
  // With the iPad's own list gone, the general list of orientations holds there as well.
  delete info['UISupportedInterfaceOrientations~ipad'];
  writeFileSync(infoPlist, plist.build(info));

  write(join(project, 'App/App.entitlements'), plist.build(merge('entitlements')));
  // Each type of interface carries one code, as the merged object has one value for each key.
  write(
    join(project, 'App/PrivacyInfo.xcprivacy'),
    plist.build({
      NSPrivacyTracking: false,
      NSPrivacyAccessedAPITypes: Object.entries(merge('privacy')).map(([type, code]) => ({
        NSPrivacyAccessedAPIType: type,
        NSPrivacyAccessedAPITypeReasons: [code],
      })),
    }),
  );
  const translate = (value: string) => ({ stringUnit: { state: 'translated', value } });
  // Taken from the same reasons as Info.plist, so the Spanish texts in both are the same.
  const strings = reasons.map(([key, { es, en }]) => [key, { localizations: { es: translate(es), en: translate(en) } }]);
  write(
    join(project, 'App/InfoPlist.xcstrings'),
    JSON.stringify({ sourceLanguage: 'es', strings: Object.fromEntries(strings), version: '1.0' }, null, 2),
  );

  // The last pattern has no m flag, so it finds only the brace that ends the file. The plugins'
  // methods go in before it, and the brace is put back.
  edit(
    join(project, 'App/AppDelegate.swift'),
    ['import Capacitor\n', 'import Capacitor\nimport UserNotifications\n'],
    ['UIApplicationDelegate {', 'UIApplicationDelegate, UNUserNotificationCenterDelegate {'],
    [/}\s*$/g, `${collect('appDelegate')}}\n`],
  );
  edit(join(project, 'Podfile'), [/platform :ios, '[\d.]+'/g, `platform :ios, '${IOS_VERSION}'`]);
  editXcodeProject(join(project, 'App.xcodeproj/project.pbxproj'), version);
}

function editXcodeProject(file: string, version: string): void {
  const added = [
    { name: 'InfoPlist.xcstrings', type: 'text.json.xcstrings', id: 'A0' },
    { name: 'PrivacyInfo.xcprivacy', type: 'text.xml', id: 'A1' },
  ].map(({ name, type, id }) => {
    // Xcode's identifiers have 24 hexadecimal digits: A0 is filled with zeros to 23, then 1 marks
    // the file and 2 its place in the build. A further file needs a prefix of its own.
    const [reference, buildFile] = [`${id.padEnd(23, '0')}1 /* ${name} */`, `${id.padEnd(23, '0')}2 /* ${name} in Resources */`];
    return {
      reference,
      buildFile,
      referenceLine: `${reference} = {isa = PBXFileReference; lastKnownFileType = ${type}; path = ${name}; sourceTree = "<group>"; };`,
      buildLine: `${buildFile} = {isa = PBXBuildFile; fileRef = ${reference}; };`,
    };
  });
  const lines = (field: keyof (typeof added)[number], end: string): string =>
    added.map((entry) => `\t\t${entry[field]}${end}\n`).join('');
  // A new file must stand in four places: two definitions, the group and the resources phase. The
  // two lookbehind patterns match an empty spot just after the opening bracket, so they insert and
  // remove nothing.
  edit(
    file,
    [/IPHONEOS_DEPLOYMENT_TARGET = [\d.]+;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${IOS_VERSION};`],
    ['CURRENT_PROJECT_VERSION = 1;', `CURRENT_PROJECT_VERSION = ${buildNumber(version)};`],
    ['MARKETING_VERSION = 1.0;', `MARKETING_VERSION = ${version};`],
    ['CODE_SIGN_STYLE = Automatic;', 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\tCODE_SIGN_STYLE = Automatic;'],
    ['developmentRegion = en;', 'developmentRegion = es;'],
    ['knownRegions = (\n', 'knownRegions = (\n\t\t\t\tes,\n'],
    ['/* End PBXBuildFile section */', `${lines('buildLine', '')}/* End PBXBuildFile section */`],
    ['/* End PBXFileReference section */', `${lines('referenceLine', '')}/* End PBXFileReference section */`],
    // The group of the app's files, then what is copied into the app.
    [/(?<=\/\* App \*\/ = {\n\t\t\tisa = PBXGroup;\n\t\t\tchildren = \(\n)/g, lines('reference', ',')],
    [/(?<=isa = PBXResourcesBuildPhase;\n.*\n\t\t\tfiles = \(\n)/g, lines('buildFile', ',')],
  );
}

/**
 * The test for null comes before "in", which would throw on it; typeof null is "object" too.
 */
const isReason = (value: unknown): value is Reason => typeof value === 'object' && value !== null && 'es' in value;

/** The texts of all plugins, each once. */
const collect = (field: 'manifest' | 'application' | 'appDelegate', between = '\n    '): string =>
  [...new Set(Object.values(plugins).flatMap((needs) => needs[field] ?? []))].join(between);

/**
 * The merge is shallow: where two plugins set one key, the later one's value replaces the other,
 * lists included. The fresh object keeps the plugins' own ones unchanged.
 */
const merge = <Field extends 'infoPlist' | 'entitlements' | 'privacy'>(field: Field): NonNullable<Needs[Field]> =>
  Object.assign({}, ...Object.values(plugins).map((needs) => needs[field]));

function write(file: string, content: string | Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

/** Fails when Capacitor's template no longer has a text, which a new version may change. */
function edit(file: string, ...changes: [from: string | RegExp, to: string][]): void {
  const text = changes.reduce(
    (before, [from, to]) => {
      // The replacement is a function so that a $ in the new text stays a plain character. A
      // pattern needs the g flag, or replaceAll throws.
      const after = before.replaceAll(from, () => to);
      if (after === before) throw new Error(`${file} lacks ${from}.`);
      return after;
    },
    readFileSync(file, 'utf8'),
  );
  // Written once, after all changes have passed, so a failed edit leaves the file as it was.
  writeFileSync(file, text);
}
