import type { PhotoRequest } from './photo-picker';

/**
 * Draws a picture anew as a JPEG that fits into the asked size. Only what is seen on it goes on: a phone also writes down where it
 * was taken. An empty text for what is no picture.
 */
export async function shrink(address: string, { quality, width, height }: PhotoRequest): Promise<string> {
  const picture = new Image();
  picture.src = address;
  const isPicture = await picture.decode().then(
    () => picture.naturalWidth > 0,
    () => false,
  );
  if (!isPicture) return '';
  const scale = Math.min(1, width / picture.naturalWidth, height / picture.naturalHeight);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(picture.naturalWidth * scale);
  canvas.height = Math.round(picture.naturalHeight * scale);
  const context = canvas.getContext('2d')!;
  // A JPEG has no transparent parts: they would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', quality / 100);
}
