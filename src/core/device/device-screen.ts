/** The device's screen around the app. In a browser these do nothing. */
export abstract class DeviceScreen {
  abstract hideSplashScreen(): Promise<void>;
  abstract setLightStatusBar(): Promise<void>;
  abstract lockPortrait(): Promise<void>;
  /** From 0 to 1; some devices say -1 for the member's own setting, which may be set again as such. */
  abstract getBrightness(): Promise<number>;
  abstract setBrightness(brightness: number): Promise<void>;
}
