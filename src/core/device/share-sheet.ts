export abstract class ShareSheet {
  /** Shares a URL or a file. Rejects when the member cancels or sharing is not available. */
  abstract share(url: string): Promise<void>;
}
