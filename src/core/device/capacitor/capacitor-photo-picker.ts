import { inject } from '@angular/core';
import type { CameraResultType, CameraSource } from '@capacitor/camera';
import { TranslateService } from '@ngx-translate/core';
import { PhotoPicker, type PhotoRequest } from '../photo-picker';

export class CapacitorPhotoPicker extends PhotoPicker {
  private readonly translateService = inject(TranslateService);

  async pick({ quality, width, height, cancelText, galleryText, cameraText }: PhotoRequest): Promise<string | null> {
    const { Camera } = await import('@capacitor/camera');
    try {
      const photo = await Camera.getPhoto({
        resultType: 'dataUrl' as CameraResultType,
        source: 'PROMPT' as CameraSource,
        allowEditing: false,
        quality,
        width,
        height,
        promptLabelHeader: this.translateService.instant('upload_photo'),
        promptLabelCancel: cancelText,
        promptLabelPhoto: galleryText,
        promptLabelPicture: cameraText,
      });
      return photo.dataUrl ?? null;
    } catch {
      return null;
    }
  }
}
