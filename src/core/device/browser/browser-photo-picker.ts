import { PhotoPicker, type PhotoRequest } from '../photo-picker';

export class BrowserPhotoPicker extends PhotoPicker {
  async pick(request: PhotoRequest): Promise<string | null> {
    // Too long after a tap the browser opens nothing, and says nothing.
    if (navigator.userActivation?.isActive === false) return null;
    const file = await chooseFile();
    return file ? shrink(file, request).catch(() => '') : null;
  }
}

function chooseFile(): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    input.addEventListener('change', () => resolve(input.files?.[0] ?? null));
    input.addEventListener('cancel', () => resolve(null));
    input.click();
  });
}

/** Fits the picture into the asked size, as a device's picker does. */
async function shrink(file: File, { quality, width, height }: PhotoRequest): Promise<string> {
  const picture = await createImageBitmap(file);
  const scale = Math.min(1, width / picture.width, height / picture.height);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(picture.width * scale);
  canvas.height = Math.round(picture.height * scale);
  canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  return canvas.toDataURL('image/jpeg', quality / 100);
}
