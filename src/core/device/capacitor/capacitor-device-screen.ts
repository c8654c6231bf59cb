import type { Style } from '@capacitor/status-bar';
import { DeviceScreen } from '../device-screen';

export class CapacitorDeviceScreen extends DeviceScreen {
  /** As it was before the app changed it. */
  private foundBrightness = -1;
  /** Null while the app leaves it alone. */
  private ownBrightness: number | null = null;
  private whileInFront?: Promise<void>;

  async hideSplashScreen(): Promise<void> {
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide();
  }

  async setLightStatusBar(): Promise<void> {
    const { StatusBar } = await import('@capacitor/status-bar');
    await StatusBar.setStyle({ style: 'LIGHT' as Style });
  }

  async lockPortrait(): Promise<void> {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation: 'portrait' });
  }

  async getBrightness(): Promise<number> {
    const { ScreenBrightness } = await import('@capacitor-community/screen-brightness');
    const { brightness } = await ScreenBrightness.getBrightness();
    if (this.ownBrightness === null) this.foundBrightness = brightness;
    return brightness;
  }

  async setBrightness(brightness: number): Promise<void> {
    this.ownBrightness = brightness === this.foundBrightness ? null : brightness;
    this.whileInFront ??= this.keepBrightnessInFront();
    await this.applyBrightness(brightness);
  }

  /** An iPhone keeps it for all apps. */
  private async keepBrightnessInFront(): Promise<void> {
    const { App } = await import('@capacitor/app');
    await App.addListener('appStateChange', ({ isActive }) => {
      if (this.ownBrightness !== null) void this.applyBrightness(isActive ? this.ownBrightness : this.foundBrightness);
    });
  }

  private async applyBrightness(brightness: number): Promise<void> {
    const { ScreenBrightness } = await import('@capacitor-community/screen-brightness');
    await ScreenBrightness.setBrightness({ brightness });
  }
}
