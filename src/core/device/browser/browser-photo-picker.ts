import { PhotoPicker, type PhotoRequest } from '../photo-picker';
import { shrink } from '../shrink';

export class BrowserPhotoPicker extends PhotoPicker {
  async pick(request: PhotoRequest): Promise<string | null> {
    // Too long after a tap the browser opens nothing, and says nothing.
    if (navigator.userActivation?.isActive === false) return null;
    const file = await chooseFile();
    if (!file) return null;
    const address = URL.createObjectURL(file);
    return shrink(address, request).finally(() => URL.revokeObjectURL(address));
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
