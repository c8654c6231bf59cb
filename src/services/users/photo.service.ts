import { inject, Service } from '@angular/core';
import { PhotoPicker } from '@app/core/device/photo-picker';
import { TranslateService } from '@ngx-translate/core';

export type PhotoResultType = 'base64' | 'data_url';

/** Small pictures of the member, from the camera or the photo library. */
@Service()
export class PhotoService {
  private readonly photoPicker = inject(PhotoPicker);
  private readonly translateService = inject(TranslateService);

  /** Null when the member cancels or it fails, and an empty text for a file that is no picture. */
  async getFromGalleryOrTakeNewPhoto(resultType: PhotoResultType = 'base64'): Promise<string | null> {
    const photo = await this.photoPicker.pick({
      quality: 50,
      width: 500,
      height: 500,
      cancelText: this.translateService.instant('cancel'),
      galleryText: this.translateService.instant('select_from_gallery'),
      cameraText: this.translateService.instant('take_a_photo'),
    });
    return photo && resultType === 'base64' ? photo.slice(photo.indexOf(',') + 1) : photo;
  }
}
