export abstract class StoreReview {
  /** Asks for an in-app review. The store decides whether to show the dialog. */
  abstract request(): Promise<void>;
}
