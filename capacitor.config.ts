import type { CapacitorConfig } from '@capacitor/cli';
import { nativeShell } from './src/core/device/native-shell';

const config: CapacitorConfig = { ...nativeShell };

export default config;
