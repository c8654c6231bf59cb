import type { Provider } from '@angular/core';
import { Platforms } from '@app/models/common/enumerations';
import { browserDevice } from './browser/browser-device';
import { DevicePlatform } from './device-platform';

/** Providers of the native features for the current platform. A browser does not load the Capacitor plugins. */
export async function loadDevice(): Promise<Provider[]> {
  return DevicePlatform.name === Platforms.WEB ? browserDevice : (await import('./capacitor/capacitor-device')).capacitorDevice;
}
