/** Scans with the camera, whose picture lies behind the app. A browser cannot. */
export abstract class BarcodeScanner {
  abstract isAvailable(): boolean;
  /** Rejects when the camera is refused. */
  abstract start(onCode: (text: string) => void): Promise<void>;
  abstract stop(): Promise<void>;
}
