import type { CapacitorConfig } from '@capacitor/cli';
import { nativeShell } from './src/core/device/native-shell';
import { customization as talvo } from './src/customization';
import { customization as teskfit } from './src/customization.teskfit';
import { customization as teskplay } from './src/customization.teskplay';

const edition = { talvo, teskfit, teskplay }[process.env['EDITION'] ?? 'talvo'];
if (!edition) throw new Error(`There is no edition "${process.env['EDITION']}".`);

/** The tests make their projects beside those for Android Studio and Xcode. */
const folder = process.env['NATIVE_FOLDER'] ?? '.';

const config: CapacitorConfig = {
  appId: edition.appId,
  appName: edition.appName,
  ...nativeShell,
  android: { ...nativeShell.android, path: `${folder}/android` },
  ios: { path: `${folder}/ios` },
};

export default config;
