import type { CapacitorConfig } from '@capacitor/cli';
import { nativeShell } from './src/core/device/native-shell';
import { customization as talvo } from './src/customization';
import { customization as teskfit } from './src/customization.teskfit';
import { customization as teskplay } from './src/customization.teskplay';

const edition = { talvo, teskfit, teskplay }[process.env['EDITION'] ?? 'talvo'];
if (!edition) throw new Error(`There is no edition "${process.env['EDITION']}".`);

const config: CapacitorConfig = { appId: edition.appId, appName: edition.appName, ...nativeShell };

export default config;
