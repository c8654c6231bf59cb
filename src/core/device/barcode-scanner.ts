/** Scans codes with the camera, whose picture is shown behind the web view. Not available in a browser. */
export abstract class BarcodeScanner {
  abstract isAvailable(): boolean;
  /** Rejects without permission for the camera. */
  abstract start(onCode: (text: string) => void): Promise<void>;
  abstract stop(): Promise<void>;
}
