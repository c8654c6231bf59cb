export abstract class StoreReview {
  /** Asks for a review inside the app; the store decides whether it shows anything. */
  abstract request(): Promise<void>;
}
