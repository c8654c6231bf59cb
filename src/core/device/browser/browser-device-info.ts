import { DeviceInfo } from '../device-info';

export class BrowserDeviceInfo extends DeviceInfo {
  getId(): Promise<string> {
    return Promise.resolve('');
  }

  /** Reads the device from the user agent: the first brackets of "Mozilla/5.0 (Linux; Android 15; Pixel 9) ...". */
  getModel(): Promise<string> {
    return Promise.resolve(/\(([^)]*)\)/.exec(navigator.userAgent)?.[1] ?? '');
  }

  getOsVersion(): Promise<string> {
    return Promise.resolve('');
  }
}
