import type { Provider } from '@angular/core';
import { Platforms } from '@app/models/common/enumerations';
import { BarcodeScanner } from './barcode-scanner';
import { Biometrics } from './biometrics';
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
} from './browser/absent-abilities';
import { BrowserDeviceApp } from './browser/browser-device-app';
import { BrowserDeviceInfo } from './browser/browser-device-info';
import { BrowserGeolocation } from './browser/browser-geolocation';
import { BrowserNetwork } from './browser/browser-network';
import { BrowserPhotoPicker } from './browser/browser-photo-picker';
import { BrowserSecureStorage } from './browser/browser-secure-storage';
import { BrowserShareSheet } from './browser/browser-share-sheet';
import { CapacitorBarcodeScanner } from './capacitor/capacitor-barcode-scanner';
import { CapacitorBiometrics } from './capacitor/capacitor-biometrics';
import { CapacitorDeviceApp } from './capacitor/capacitor-device-app';
import { CapacitorDeviceFiles } from './capacitor/capacitor-device-files';
import { CapacitorDeviceInfo } from './capacitor/capacitor-device-info';
import { CapacitorDeviceScreen } from './capacitor/capacitor-device-screen';
import { CapacitorGeolocation } from './capacitor/capacitor-geolocation';
import { CapacitorKeyboard } from './capacitor/capacitor-keyboard';
import { CapacitorLocalNotifications } from './capacitor/capacitor-local-notifications';
import { CapacitorNetwork } from './capacitor/capacitor-network';
import { CapacitorOldAppStorage } from './capacitor/capacitor-old-app-storage';
import { CapacitorPhotoPicker } from './capacitor/capacitor-photo-picker';
import { CapacitorPushNotifications } from './capacitor/capacitor-push-notifications';
import { CapacitorSecureStorage } from './capacitor/capacitor-secure-storage';
import { CapacitorShareSheet } from './capacitor/capacitor-share-sheet';
import { CapacitorStoreReview } from './capacitor/capacitor-store-review';
import { DeviceApp } from './device-app';
import { DeviceFiles } from './device-files';
import { DeviceInfo } from './device-info';
import { DevicePlatform } from './device-platform';
import { DeviceScreen } from './device-screen';
import { Geolocation } from './geolocation';
import { Keyboard } from './keyboard';
import { LocalNotifications } from './local-notifications';
import { Network } from './network';
import { OldAppStorage } from './old-app-storage';
import { PhotoPicker } from './photo-picker';
import { PushNotifications } from './push-notifications';
import { SecureStorage } from './secure-storage';
import { ShareSheet } from './share-sheet';
import { StoreReview } from './store-review';

/** Every native ability in the form of the platform that the app runs on. */
export function provideDevice(): Provider[] {
  const isBrowser = DevicePlatform.name === Platforms.WEB;
  return [
    { provide: BarcodeScanner, useClass: isBrowser ? BrowserBarcodeScanner : CapacitorBarcodeScanner },
    { provide: Biometrics, useClass: isBrowser ? BrowserBiometrics : CapacitorBiometrics },
    { provide: DeviceApp, useClass: isBrowser ? BrowserDeviceApp : CapacitorDeviceApp },
    { provide: DeviceFiles, useClass: isBrowser ? BrowserDeviceFiles : CapacitorDeviceFiles },
    { provide: DeviceInfo, useClass: isBrowser ? BrowserDeviceInfo : CapacitorDeviceInfo },
    { provide: DeviceScreen, useClass: isBrowser ? BrowserDeviceScreen : CapacitorDeviceScreen },
    { provide: Geolocation, useClass: isBrowser ? BrowserGeolocation : CapacitorGeolocation },
    { provide: Keyboard, useClass: isBrowser ? BrowserKeyboard : CapacitorKeyboard },
    { provide: LocalNotifications, useClass: isBrowser ? BrowserLocalNotifications : CapacitorLocalNotifications },
    { provide: Network, useClass: isBrowser ? BrowserNetwork : CapacitorNetwork },
    { provide: OldAppStorage, useClass: isBrowser ? BrowserOldAppStorage : CapacitorOldAppStorage },
    { provide: PhotoPicker, useClass: isBrowser ? BrowserPhotoPicker : CapacitorPhotoPicker },
    { provide: PushNotifications, useClass: isBrowser ? BrowserPushNotifications : CapacitorPushNotifications },
    { provide: SecureStorage, useClass: isBrowser ? BrowserSecureStorage : CapacitorSecureStorage },
    { provide: ShareSheet, useClass: isBrowser ? BrowserShareSheet : CapacitorShareSheet },
    { provide: StoreReview, useClass: isBrowser ? BrowserStoreReview : CapacitorStoreReview },
  ];
}
