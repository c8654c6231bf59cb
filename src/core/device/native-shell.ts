/** The Capacitor configuration of every edition: the settings of its plugins. */
export const nativeShell = {
  webDir: 'www',
  // On an older web view the app doesn't start: the page at `errorPath` tells the member to update it.
  android: { minWebViewVersion: 119 },
  server: { androidScheme: 'http', errorPath: 'assets/old-web-view.html' },
  plugins: {
    SplashScreen: {
      launchAutoHide: false,
      androidScaleType: 'CENTER_CROP',
      showSpinner: false,
      splashFullScreen: false,
      splashImmersive: false,
    },
    LocalNotifications: { smallIcon: 'ic_download', iconColor: '#666666' },
    // Dark letters, also when the device is in dark mode. iOS returns to these whenever the app's view appears again.
    StatusBar: { style: 'LIGHT' },
    SystemBars: { style: 'LIGHT' },
    Keyboard: { resize: 'ionic', resizeOnFullScreen: true },
  },
} as const;
