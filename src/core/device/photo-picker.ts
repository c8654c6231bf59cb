export interface PhotoRequest {
  /** From 0 to 100. */
  quality: number;
  width: number;
  height: number;
  cancelText: string;
  galleryText: string;
  cameraText: string;
}

export abstract class PhotoPicker {
  /**
   * One picture as a data address, from the camera or the library as the member chooses; a browser asks for a file.
   * Null when the member cancels or no picture can be had.
   */
  abstract pick(request: PhotoRequest): Promise<string | null>;
}
