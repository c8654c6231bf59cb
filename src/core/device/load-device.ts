import type { Provider } from '@angular/core';
import { Platforms } from '@app/models/common/enumerations';
import { browserDevice } from './browser/browser-device';
import { DevicePlatform } from './device-platform';

/** Every native ability in the form of the platform that the app runs on. A browser never loads those of the shell. */
export async function loadDevice(): Promise<Provider[]> {
  return DevicePlatform.name === Platforms.WEB ? browserDevice : (await import('./capacitor/capacitor-device')).capacitorDevice;
}
