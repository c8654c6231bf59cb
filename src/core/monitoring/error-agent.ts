import type { ErrorReporter } from './error-reporter';

export interface MetadataEntry {
  key: string;
  value: string;
}

/** What the filter sees of a report. For a failed request the message names its address. */
export interface ErrorReport {
  message: string;
  metadata: MetadataEntry[];
}

export interface ErrorAgentSettings {
  token: string;
  enabled: boolean;
  application: string;
  version: string;
  /** False drops the report. */
  filter: (report: ErrorReport) => boolean;
}

/** Collects errors and failed requests of production builds. What is told before its library has arrived waits for it. */
export class ErrorAgent {
  private readonly metadata = new Map<string, string>();
  private reporter: Promise<ErrorReporter> | null = null;

  install(settings: ErrorAgentSettings): void {
    if (!settings.enabled || this.reporter) return;
    const trackEarly = (event: ErrorEvent | PromiseRejectionEvent) => this.track('reason' in event ? event.reason : event.error);
    window.addEventListener('error', trackEarly);
    window.addEventListener('unhandledrejection', trackEarly);
    this.reporter = import('./error-reporter').then(({ startReporting }) => {
      window.removeEventListener('error', trackEarly);
      window.removeEventListener('unhandledrejection', trackEarly);
      return startReporting(settings, this.metadata);
    });
  }

  isInstalled(): boolean {
    return this.reporter !== null;
  }

  /** Reports a text or a failure; nothing happens without the agent. */
  track(subject: unknown): void {
    this.reporter?.then((report) => report(subject)).catch(() => undefined);
  }

  addMetadata(key: string, value: string): void {
    this.metadata.set(key, value);
  }

  removeMetadata(key: string): void {
    this.metadata.delete(key);
  }
}

export const errorAgent = new ErrorAgent();
