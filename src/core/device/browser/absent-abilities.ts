import { EMPTY } from 'rxjs';
import { BarcodeScanner } from '../barcode-scanner';
import { Biometrics, BiometryKind, IdentityCheckFailure, type BiometryState } from '../biometrics';
import { DeviceFiles } from '../device-files';
import { DeviceScreen } from '../device-screen';
import { Keyboard } from '../keyboard';
import { LocalNotifications } from '../local-notifications';
import { OldAppStorage } from '../old-app-storage';
import { PushNotifications } from '../push-notifications';
import { StoreReview } from '../store-review';

// Native features without a browser version: they report that they are not available, do nothing, or reject where a result is expected.

const done = () => Promise.resolve();
const no = () => Promise.resolve(false);
const notAvailable = () => Promise.reject(new Error('Not available in a browser'));

export class BrowserDeviceScreen extends DeviceScreen {
  readonly hideSplashScreen = done;
  readonly setLightStatusBar = done;
  readonly lockPortrait = done;
  readonly getBrightness = () => Promise.resolve(1);
  readonly setBrightness = done;
}

export class BrowserKeyboard extends Keyboard {
  readonly isOpen = EMPTY;
  readonly showAccessoryBar = done;
}

export class BrowserPushNotifications extends PushNotifications {
  readonly isAvailable = () => false;
  readonly hasPermission = no;
  readonly requestPermission = no;
  readonly register = done;
  readonly onRegistered = done;
  readonly onRegistrationFailed = done;
  readonly onReceived = done;
  readonly onTapped = done;
  readonly removeListeners = done;
  readonly removeDelivered = done;
  readonly createChannel = done;
}

export class BrowserLocalNotifications extends LocalNotifications {
  readonly requestPermission = no;
  readonly show = done;
  readonly onTapped = done;
}

export class BrowserDeviceFiles extends DeviceFiles {
  readonly requestPermission = no;
  readonly exists = no;
  readonly save = notAvailable;
  readonly saveInCache = notAvailable;
  readonly open = notAvailable;
}

export class BrowserBarcodeScanner extends BarcodeScanner {
  readonly isAvailable = () => false;
  readonly start = notAvailable;
  readonly stop = done;
}

export class BrowserBiometrics extends Biometrics {
  readonly getState = (): Promise<BiometryState> => Promise.resolve({ isAvailable: false, kind: BiometryKind.NONE });
  readonly verifyIdentity = () => Promise.reject(new IdentityCheckFailure('Not available in a browser', ''));
}

export class BrowserStoreReview extends StoreReview {
  readonly request = done;
}

export class BrowserOldAppStorage extends OldAppStorage {
  readonly read = () => Promise.resolve(null);
  readonly write = done;
  readonly remove = done;
}
