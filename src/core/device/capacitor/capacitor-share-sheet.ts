import { ShareSheet } from '../share-sheet';

export class CapacitorShareSheet extends ShareSheet {
  async share(url: string): Promise<void> {
    const { Share } = await import('@capacitor/share');
    await Share.share({ url });
  }
}
