import { inject } from '@angular/core';
import type { CameraResultType, CameraSource } from '@capacitor/camera';
import { TranslateService } from '@ngx-translate/core';
import { PhotoPicker, type PhotoRequest } from '../photo-picker';
import { shrink } from '../shrink';

export class CapacitorPhotoPicker extends PhotoPicker {
  private readonly translateService = inject(TranslateService);

  async pick(request: PhotoRequest): Promise<string | null> {
    const { width, height, cancelText, galleryText, cameraText } = request;
    const { Camera } = await import('@capacitor/camera');
    try {
      const photo = await Camera.getPhoto({
        resultType: 'dataUrl' as CameraResultType,
        source: 'PROMPT' as CameraSource,
        allowEditing: false,
        // It loses quality only once, below.
        quality: 100,
        width,
        height,
        promptLabelHeader: this.translateService.instant('upload_photo'),
        promptLabelCancel: cancelText,
        promptLabelPhoto: galleryText,
        promptLabelPicture: cameraText,
      });
      return photo.dataUrl ? await shrink(photo.dataUrl, request) : null;
    } catch {
      return null;
    }
  }
}
