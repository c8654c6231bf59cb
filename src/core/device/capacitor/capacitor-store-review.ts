import { StoreReview } from '../store-review';

export class CapacitorStoreReview extends StoreReview {
  async request(): Promise<void> {
    const { InAppReview } = await import('@capacitor-community/in-app-review');
    await InAppReview.requestReview();
  }
}
