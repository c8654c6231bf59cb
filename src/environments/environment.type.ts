import type { AnalyticsConfig } from '@app/models/center/app-data';

export interface ApiCredentials {
  u: string;
  p: string;
  version: string;
}

/** What a build talks to and reports to. */
export interface Environment {
  production: boolean;
  /** Its digits, without the dots, must form a number of five digits: versions are compared that way. */
  version: string;
  name: string;
  /** Ends with a slash: endpoint paths are appended directly. */
  apiUrl: string;
  /** A bare origin and a slash: payment pages are trusted by it. */
  baseUrl: string;
  /** Empty for a build without the cross-centre platform. */
  tesklinkUrl: string;
  apiCredentials: ApiCredentials;
  errorMonitor: { token: string; enabled: boolean; application: string };
  googleAnalytics: { teskfitData: AnalyticsConfig | null; teskplayData: AnalyticsConfig | null };
  /** Opens the service that completes addresses; without it members type them in full. */
  placesKey: string;
}

/** The part of it that is given to a production build from outside. */
export type BuildSettings = Omit<Environment, 'production' | 'version'>;
