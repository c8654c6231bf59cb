/** The device's own files. A browser has none for the app: what should give a file rejects there. */
export abstract class DeviceFiles {
  abstract requestPermission(): Promise<boolean>;
  /** Whether the Documents directory holds a file of this name. */
  abstract exists(name: string): Promise<boolean>;
  /** Writes into the Documents directory and gives the file's address. */
  abstract save(name: string, base64: string): Promise<string>;
  /** Writes into the cache directory, over an earlier file of this name, and gives its address. */
  abstract saveInCache(name: string, base64: string): Promise<string>;
  abstract open(address: string, contentType: string | null): Promise<void>;
}
