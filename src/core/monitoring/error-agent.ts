import type { ErrorReporter } from './error-reporter';

export interface MetadataEntry {
  key: string;
  value: string;
}

/** The data that the filter gets. For a failed request the message contains its URL. */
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

/** Reports errors and failed requests of production builds. Errors before its library is loaded are reported later. */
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

  /** Reports a text or an error. Does nothing when the agent is not installed. */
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
