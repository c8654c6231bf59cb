import { filter, fromEvent, map } from 'rxjs';
import { DeviceApp } from '../device-app';

export class BrowserDeviceApp extends DeviceApp {
  readonly resumed = fromEvent(document, 'visibilitychange').pipe(
    filter(() => document.visibilityState === 'visible'),
    map(() => undefined),
  );

  exit(): Promise<void> {
    return Promise.resolve();
  }
}
