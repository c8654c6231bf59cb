/** What the system shows when it asks the member for a permission. */
export interface Reason {
  es: string;
  en: string;
}

export interface Needs {
  /** Elements of Android's manifest, and of the `application` in it. */
  manifest?: string[];
  /** Permissions that the plugin's own manifest brings and the app may have. */
  brings?: string[];
  application?: string[];
  /** Lines of `gradle.properties`. */
  gradle?: string[];
  infoPlist?: Record<string, Reason | boolean | string | string[]>;
  entitlements?: Record<string, string>;
  /** Members of iOS's AppDelegate. */
  appDelegate?: string;
  /** Interfaces of iOS that Apple wants a reason for, and the code of that reason. */
  privacy?: Record<string, string>;
  /** What the plugin asks for only where an app uses more of it, and why this one doesn't. */
  notNeeded?: Record<string, string>;
}

const permission = (name: string, extra = ''): string => `<uses-permission android:name="android.permission.${name}"${extra} />`;
/** Takes out what a plugin brings. */
const withoutPermission = (name: string): string => permission(name, ' tools:node="remove"');
/** A device without it may install the app too. */
const optional = (feature: string): string =>
  `<uses-feature android:name="android.hardware.${feature}" android:required="false" />`;
const setting = (name: string, value: string): string =>
  `<meta-data android:name="com.google.firebase.messaging.${name}" ${value} />`;

const UP_TO_ANDROID_10 = ' android:maxSdkVersion="29"';
/** Two plugins name a ProGuard file that the Gradle plugin no longer accepts. */
const OLD_PROGUARD_FILE = ['android.r8.proguardAndroidTxt.disallowed=false'];

const camera: Reason = {
  es: 'Para leer códigos QR y hacerte la foto de perfil.',
  en: 'To read QR codes and take your profile photo.',
};
const location: Reason = {
  es: 'Para mostrarte primero los centros más cercanos.',
  en: 'To show you the nearest centres first.',
};

/** What each plugin needs in the native projects beyond what Capacitor writes there. The tests fail for a plugin that is missing. */
export const plugins: Record<string, Needs> = {
  '@aparajita/capacitor-biometric-auth': {
    infoPlist: {
      NSFaceIDUsageDescription: {
        es: 'Para entrar sin escribir tu contraseña.',
        en: 'To log in without typing your password.',
      },
    },
  },
  '@aparajita/capacitor-secure-storage': {},
  '@capacitor-community/file-opener': {},
  '@capacitor-community/in-app-review': { gradle: OLD_PROGUARD_FILE },
  '@capacitor-community/screen-brightness': { gradle: OLD_PROGUARD_FILE },
  '@capacitor-mlkit/barcode-scanning': {
    manifest: [permission('CAMERA'), optional('camera')],
    infoPlist: { NSCameraUsageDescription: camera },
    notNeeded: { 'com.google.mlkit.vision.DEPENDENCIES': "the app draws its own scanner and doesn't open Google's" },
  },
  '@capacitor/app': {
    notNeeded: { CFBundleURLTypes: 'no link opens the app', CFBundleURLSchemes: 'as above', CFBundleURLName: 'as above' },
  },
  '@capacitor/camera': {
    infoPlist: {
      NSCameraUsageDescription: camera,
      NSPhotoLibraryUsageDescription: { es: 'Para elegir tu foto de perfil.', en: 'To choose your profile photo.' },
      NSPhotoLibraryAddUsageDescription: {
        es: 'Para guardar en tu galería las fotos que hagas aquí.',
        en: 'To save the photos that you take here to your library.',
      },
    },
    notNeeded: { 'com.google.android.gms.metadata.ModuleDependencies': 'older devices choose a photo as a document' },
  },
  '@capacitor/device': {},
  '@capacitor/filesystem': {
    manifest: [permission('READ_EXTERNAL_STORAGE', UP_TO_ANDROID_10), permission('WRITE_EXTERNAL_STORAGE', UP_TO_ANDROID_10)],
    // Members find their downloads in the Files app.
    infoPlist: { UIFileSharingEnabled: true, LSSupportsOpeningDocumentsInPlace: true },
    privacy: { NSPrivacyAccessedAPICategoryFileTimestamp: 'C617.1' },
  },
  '@capacitor/geolocation': {
    manifest: [
      permission('ACCESS_COARSE_LOCATION'),
      permission('ACCESS_FINE_LOCATION'),
      optional('location'),
      optional('location.gps'),
    ],
    infoPlist: { NSLocationWhenInUseUsageDescription: location, NSLocationAlwaysAndWhenInUseUsageDescription: location },
  },
  '@capacitor/keyboard': {},
  '@capacitor/local-notifications': {
    // Google Play grants exact times only to alarm clocks and calendars.
    manifest: [withoutPermission('SCHEDULE_EXACT_ALARM')],
    brings: ['POST_NOTIFICATIONS', 'RECEIVE_BOOT_COMPLETED', 'WAKE_LOCK'],
  },
  '@capacitor/network': { brings: ['ACCESS_NETWORK_STATE'] },
  '@capacitor/preferences': { privacy: { NSPrivacyAccessedAPICategoryUserDefaults: 'CA92.1' } },
  '@capacitor/push-notifications': {
    application: [
      setting('default_notification_icon', 'android:resource="@drawable/ic_push"'),
      setting('default_notification_channel_id', 'android:value="other"'),
    ],
    // Xcode makes it "production" for the store.
    entitlements: { 'aps-environment': 'development' },
    // Capacitor takes over notifications with its view, which is too late for the tap that starts the app.
    appDelegate: `
    private var startingTap: UNNotificationResponse?

    func application(_ application: UIApplication, willFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]? = nil) -> Bool {
        UNUserNotificationCenter.current().delegate = self
        NotificationCenter.default.addObserver(self, selector: #selector(handOverStartingTap), name: .capacitorViewDidAppear, object: nil)
        return true
    }

    func userNotificationCenter(_ center: UNUserNotificationCenter, didReceive response: UNNotificationResponse, withCompletionHandler completionHandler: @escaping () -> Void) {
        startingTap = response
        completionHandler()
    }

    @objc private func handOverStartingTap() {
        guard let tap = startingTap else { return }
        startingTap = nil
        let center = UNUserNotificationCenter.current()
        center.delegate?.userNotificationCenter?(center, didReceive: tap, withCompletionHandler: {})
    }

    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`,
  },
  '@capacitor/screen-orientation': {
    infoPlist: { UISupportedInterfaceOrientations: ['UIInterfaceOrientationPortrait'], UIRequiresFullScreen: true },
  },
  '@capacitor/share': {},
  '@capacitor/splash-screen': {},
  '@capacitor/status-bar': {
    notNeeded: {
      UIStatusBarHidden: 'the bar is always shown',
      UIStatusBarStyle: 'the style is in the configuration of Capacitor',
      UIStatusBarStyleLightContent: 'as above',
    },
  },
};
