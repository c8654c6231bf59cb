import { ShareSheet } from '../share-sheet';

export class BrowserShareSheet extends ShareSheet {
  async share(url: string): Promise<void> {
    await navigator.share({ url });
  }
}
