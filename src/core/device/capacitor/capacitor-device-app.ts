import { DeviceApp } from '../device-app';
import { fromListener } from './from-listener';

export class CapacitorDeviceApp extends DeviceApp {
  readonly resumed = fromListener<void>(async (notify) => {
    const { App } = await import('@capacitor/app');
    return App.addListener('resume', notify);
  });

  async exit(): Promise<void> {
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  }
}
