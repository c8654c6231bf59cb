export abstract class DeviceInfo {
  /** Unique to this device; the empty text in a browser. */
  abstract getId(): Promise<string>;
  abstract getModel(): Promise<string>;
  /** "15" or "17.4.1". */
  abstract getOsVersion(): Promise<string>;
}
