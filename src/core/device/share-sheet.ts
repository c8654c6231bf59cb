export abstract class ShareSheet {
  /** Shares a page's or a file's address. Rejects when the member cancels or there is no share sheet. */
  abstract share(url: string): Promise<void>;
}
