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
   * Returns a picture as a data URL, from the camera or the photo library; a browser asks for a file. Null when the member
   * cancels or it fails, and an empty text for a file that is no picture.
   */
  abstract pick(request: PhotoRequest): Promise<string | null>;
}
