import {
  DestroyRef,
  inject,
  provideEnvironmentInitializer,
  type AbstractType,
  type EnvironmentProviders,
  type Provider,
} from '@angular/core';
import { BarcodeScanner } from '@app/core/device/barcode-scanner';
import { Biometrics, BiometryKind, type BiometryState, type IdentityCheckFailure } from '@app/core/device/biometrics';
import { DeviceApp } from '@app/core/device/device-app';
import { DeviceFiles } from '@app/core/device/device-files';
import { DeviceInfo } from '@app/core/device/device-info';
import { DeviceScreen } from '@app/core/device/device-screen';
import { Geolocation, type GeoPosition } from '@app/core/device/geolocation';
import { Keyboard } from '@app/core/device/keyboard';
import { LocalNotifications, type FileNotice } from '@app/core/device/local-notifications';
import { Network } from '@app/core/device/network';
import { OldAppStorage } from '@app/core/device/old-app-storage';
import { PhotoPicker } from '@app/core/device/photo-picker';
import { PushNotifications, type PushChannel, type PushMessage } from '@app/core/device/push-notifications';
import { SecureStorage } from '@app/core/device/secure-storage';
import { ShareSheet } from '@app/core/device/share-sheet';
import { StoreReview } from '@app/core/device/store-review';
import { Platforms } from '@app/models/common/enumerations';
import { Subject, type Subscription } from 'rxjs';

/** A device whose state a test sets, whose events it fires and whose doings it reads. */
export class ScriptedDevice {
  platform: `${Platforms}` = Platforms.WEB;
  isConnected = true;
  id = 'device-1';
  model = 'Test phone';
  osVersion = '15';

  isPushAllowed = true;
  areFilesAllowed = true;
  isCameraAllowed = true;
  locationPermission: PermissionState = 'granted';
  position: GeoPosition = { latitude: 40.4, longitude: -3.7 };
  biometry: BiometryState = { isAvailable: false, kind: BiometryKind.NONE };
  identityFailure: IdentityCheckFailure | null = null;
  photo: string | null = null;
  brightness = 0.5;

  /** Names and contents (base64) in the Documents directory. */
  readonly files = new Map<string, string>();
  readonly cachedFiles = new Map<string, string>();
  readonly secrets = new Map<string, string>();
  readonly oldAppValues = new Map<string, unknown>();

  readonly openedFiles: { address: string; contentType: string | null }[] = [];
  readonly notices: FileNotice[] = [];
  readonly channels: PushChannel[] = [];
  readonly sharedUrls: string[] = [];
  hasExited = false;
  isSplashScreenHidden = false;
  isPushRegistrationAsked = false;
  isScanning = false;
  deliveredPushes = 0;
  askedReviews = 0;

  readonly resumed = new Subject<void>();
  readonly keyboardOpen = new Subject<boolean>();
  readonly pushRegistered = new Subject<string>();
  readonly pushRegistrationFailed = new Subject<string>();
  readonly pushReceived = new Subject<PushMessage>();
  readonly pushTapped = new Subject<PushMessage>();
  readonly noticeTapped = new Subject<Pick<FileNotice, 'title' | 'uri'>>();
  readonly scanned = new Subject<string>();

  /** Runs what the hardware back button would: the highest priority, of equal ones the latest, then as far as each passes on. */
  pressBack(): void {
    const waiting: { priority: number; action: (next: () => void) => unknown }[] = [];
    const register = (priority: number, action: (next: () => void) => unknown) => waiting.unshift({ priority, action });
    document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
    waiting.sort((one, other) => other.priority - one.priority);
    const runNext = () => void waiting.shift()?.action(runNext);
    runNext();
  }
}

class ScriptedDeviceApp extends DeviceApp {
  private readonly destroyRef = inject(DestroyRef);
  private readonly device = inject(ScriptedDevice);

  readonly resumed = this.device.resumed.asObservable();

  async exit(): Promise<void> {
    this.device.hasExited = true;
  }

  /** The document, which tells of the button, outlives the test. */
  override onBackButton(priority: number, action: () => void): Subscription {
    const subscription = super.onBackButton(priority, action);
    this.destroyRef.onDestroy(() => subscription.unsubscribe());
    return subscription;
  }
}

class ScriptedPushNotifications extends PushNotifications {
  private readonly device = inject(ScriptedDevice);
  private listeners: Subscription[] = [];

  isAvailable = () => this.device.platform !== Platforms.WEB;
  hasPermission = async () => this.device.isPushAllowed;
  requestPermission = async () => this.device.isPushAllowed;
  register = async () => void (this.device.isPushRegistrationAsked = true);
  onRegistered = this.listenTo(this.device.pushRegistered);
  onRegistrationFailed = this.listenTo(this.device.pushRegistrationFailed);
  onReceived = this.listenTo(this.device.pushReceived);
  onTapped = this.listenTo(this.device.pushTapped);
  removeDelivered = async () => void (this.device.deliveredPushes = 0);
  createChannel = async (channel: PushChannel) => void this.device.channels.push(channel);

  async removeListeners(): Promise<void> {
    this.listeners.forEach((listener) => listener.unsubscribe());
    this.listeners = [];
  }

  private listenTo<T>(event: Subject<T>): (listener: (value: T) => void) => Promise<void> {
    return async (listener) => void this.listeners.push(event.subscribe(listener));
  }
}

class ScriptedBarcodeScanner extends BarcodeScanner {
  private readonly device = inject(ScriptedDevice);
  private listener?: Subscription;

  isAvailable = () => this.device.platform !== Platforms.WEB;

  async start(onCode: (text: string) => void): Promise<void> {
    if (!this.device.isCameraAllowed) throw new Error('The camera is refused');
    this.listener = this.device.scanned.subscribe(onCode);
    this.device.isScanning = true;
  }

  async stop(): Promise<void> {
    this.listener?.unsubscribe();
    this.device.isScanning = false;
  }
}

function scriptFiles(device: ScriptedDevice): DeviceFiles {
  const write = (files: Map<string, string>, directory: string) => async (name: string, base64: string) => {
    files.set(name, base64);
    return `file:///${directory}/${name}`;
  };
  return {
    requestPermission: async () => device.areFilesAllowed,
    exists: async (name) => device.files.has(name),
    save: write(device.files, 'documents'),
    saveInCache: write(device.cachedFiles, 'cache'),
    open: async (address, contentType) => void device.openedFiles.push({ address, contentType }),
  };
}

function scriptScreen(device: ScriptedDevice): DeviceScreen {
  return {
    hideSplashScreen: async () => void (device.isSplashScreenHidden = true),
    setLightStatusBar: async () => undefined,
    lockPortrait: async () => undefined,
    getBrightness: async () => device.brightness,
    setBrightness: async (brightness) => void (device.brightness = brightness),
  };
}

function scriptBiometrics(device: ScriptedDevice): Biometrics {
  return {
    getState: async () => device.biometry,
    verifyIdentity: async () => {
      if (device.identityFailure) throw device.identityFailure;
    },
  };
}

function scriptSecrets({ secrets }: ScriptedDevice): SecureStorage {
  return {
    get: async (key) => secrets.get(key) ?? null,
    set: async (key, value) => void secrets.set(key, value),
    remove: async (key) => void secrets.delete(key),
    keys: async () => [...secrets.keys()],
  };
}

/** Makes the native bridge say so too, since the platform's name is read without injection. */
function claimPlatform(): void {
  const { platform } = inject(ScriptedDevice);
  if (platform === Platforms.WEB) return;
  const shell = globalThis as { Capacitor?: unknown };
  shell.Capacitor = { getPlatform: () => platform, isNativePlatform: () => true, isPluginAvailable: () => true, Plugins: {} };
  inject(DestroyRef).onDestroy(() => delete shell.Capacitor);
}

/**
 * Every native ability of a device that the test scripts: `provideScriptedDevice({ platform: 'android' })`, then
 * `TestBed.inject(ScriptedDevice)` to fire events and see what the app did.
 */
export function provideScriptedDevice(state: Partial<ScriptedDevice> = {}): (Provider | EnvironmentProviders)[] {
  const script = <T>(provide: AbstractType<T>, useFactory: (device: ScriptedDevice) => T): Provider => ({
    provide,
    useFactory,
    deps: [ScriptedDevice],
  });
  return [
    { provide: ScriptedDevice, useFactory: () => Object.assign(new ScriptedDevice(), state) },
    provideEnvironmentInitializer(claimPlatform),
    { provide: DeviceApp, useClass: ScriptedDeviceApp },
    { provide: PushNotifications, useClass: ScriptedPushNotifications },
    { provide: BarcodeScanner, useClass: ScriptedBarcodeScanner },
    script(Biometrics, scriptBiometrics),
    script(DeviceFiles, scriptFiles),
    script(DeviceScreen, scriptScreen),
    script(SecureStorage, scriptSecrets),
    script(DeviceInfo, (device) => ({
      getId: async () => device.id,
      getModel: async () => device.model,
      getOsVersion: async () => device.osVersion,
    })),
    script(Geolocation, (device) => ({
      getPermission: async () => device.locationPermission,
      requestPermission: async () => device.locationPermission,
      getCurrentPosition: async () => device.position,
    })),
    script(Keyboard, (device) => ({ isOpen: device.keyboardOpen, showAccessoryBar: async () => undefined })),
    script(LocalNotifications, (device) => ({
      requestPermission: async () => true,
      show: async (notice) => void device.notices.push(notice),
      onTapped: async (listener) => void device.noticeTapped.subscribe(listener),
    })),
    script(Network, (device) => ({ isConnected: async () => device.isConnected })),
    script(OldAppStorage, ({ oldAppValues }) => ({
      read: async (key) => oldAppValues.get(key) ?? null,
      write: async (key, value) => void oldAppValues.set(key, value),
      remove: async (key) => void oldAppValues.delete(key),
    })),
    script(PhotoPicker, (device) => ({ pick: async () => device.photo })),
    script(ShareSheet, ({ sharedUrls }) => ({ share: async (url) => void sharedUrls.push(url) })),
    script(StoreReview, (device) => ({ request: async () => void device.askedReviews++ })),
  ];
}
