/** Data that the previous app stored on the device. */
export abstract class OldAppStorage {
  /** Null when nothing is stored under the key. */
  abstract read(key: string): Promise<unknown>;
  abstract write(key: string, value: unknown): Promise<void>;
  abstract remove(key: string): Promise<void>;
}
