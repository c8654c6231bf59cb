import type { Provider } from '@angular/core';
import { BarcodeScanner } from '../barcode-scanner';
import { Biometrics } from '../biometrics';
import { DeviceApp } from '../device-app';
import { DeviceFiles } from '../device-files';
import { DeviceInfo } from '../device-info';
import { DeviceScreen } from '../device-screen';
import { Geolocation } from '../geolocation';
import { Keyboard } from '../keyboard';
import { LocalNotifications } from '../local-notifications';
import { Network } from '../network';
import { OldAppStorage } from '../old-app-storage';
import { PhotoPicker } from '../photo-picker';
import { PushNotifications } from '../push-notifications';
import { SecureStorage } from '../secure-storage';
import { ShareSheet } from '../share-sheet';
import { StoreReview } from '../store-review';
import {
  BrowserBarcodeScanner,
  BrowserBiometrics,
  BrowserDeviceFiles,
  BrowserDeviceScreen,
  BrowserKeyboard,
  BrowserLocalNotifications,
  BrowserOldAppStorage,
  BrowserPushNotifications,
  BrowserStoreReview,
} from './absent-abilities';
import { BrowserDeviceApp } from './browser-device-app';
import { BrowserDeviceInfo } from './browser-device-info';
import { BrowserGeolocation } from './browser-geolocation';
import { BrowserNetwork } from './browser-network';
import { BrowserPhotoPicker } from './browser-photo-picker';
import { BrowserSecureStorage } from './browser-secure-storage';
import { BrowserShareSheet } from './browser-share-sheet';

/** The native features in a browser. */
export const browserDevice: Provider[] = [
  { provide: BarcodeScanner, useClass: BrowserBarcodeScanner },
  { provide: Biometrics, useClass: BrowserBiometrics },
  { provide: DeviceApp, useClass: BrowserDeviceApp },
  { provide: DeviceFiles, useClass: BrowserDeviceFiles },
  { provide: DeviceInfo, useClass: BrowserDeviceInfo },
  { provide: DeviceScreen, useClass: BrowserDeviceScreen },
  { provide: Geolocation, useClass: BrowserGeolocation },
  { provide: Keyboard, useClass: BrowserKeyboard },
  { provide: LocalNotifications, useClass: BrowserLocalNotifications },
  { provide: Network, useClass: BrowserNetwork },
  { provide: OldAppStorage, useClass: BrowserOldAppStorage },
  { provide: PhotoPicker, useClass: BrowserPhotoPicker },
  { provide: PushNotifications, useClass: BrowserPushNotifications },
  { provide: SecureStorage, useClass: BrowserSecureStorage },
  { provide: ShareSheet, useClass: BrowserShareSheet },
  { provide: StoreReview, useClass: BrowserStoreReview },
];
