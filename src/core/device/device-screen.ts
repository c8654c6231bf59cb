/** Splash screen, status bar, orientation and brightness. Does nothing in a browser. */
export abstract class DeviceScreen {
  abstract hideSplashScreen(): Promise<void>;
  abstract setLightStatusBar(): Promise<void>;
  abstract lockPortrait(): Promise<void>;
  /** From 0 to 1. Some devices return -1 for the system's setting, which `setBrightness` accepts too. */
  abstract getBrightness(): Promise<number>;
  abstract setBrightness(brightness: number): Promise<void>;
}
