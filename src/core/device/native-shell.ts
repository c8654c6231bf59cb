/** The Capacitor configuration of every edition: the settings of its plugins. */
export const nativeShell = {
  webDir: 'www',
  server: { androidScheme: 'http' },
  plugins: {
    SplashScreen: {
      launchAutoHide: false,
      androidScaleType: 'CENTER_CROP',
      showSpinner: false,
      splashFullScreen: false,
      splashImmersive: false,
    },
    LocalNotifications: { smallIcon: 'ic_download', iconColor: '#666666' },
    Keyboard: { resize: 'ionic', resizeOnFullScreen: true },
  },
} as const;
