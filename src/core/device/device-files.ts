/** The device's file system. In a browser the methods that return a file reject. */
export abstract class DeviceFiles {
  abstract requestPermission(): Promise<boolean>;
  /** Whether the Documents directory holds a file of this name. */
  abstract exists(name: string): Promise<boolean>;
  /** Writes into the Documents directory and returns the file's URI. */
  abstract save(name: string, base64: string): Promise<string>;
  /** Writes into the cache directory, replacing a file of the same name, and returns the file's URI. */
  abstract saveInCache(name: string, base64: string): Promise<string>;
  abstract open(address: string, contentType: string | null): Promise<void>;
}
