import type { BuildSettings, Environment } from './environment.type';

/** What a build without settings of its own talks to: the stand-in back office on this machine. */
const STAND_IN: BuildSettings = {
  name: 'development',
  apiUrl: 'http://localhost:4210/api/',
  baseUrl: 'http://localhost:4210/',
  tesklinkUrl: 'http://localhost:4210/tesklink/',
  apiCredentials: { u: 'members-app', p: 'stand-in-only', version: '7' },
  errorMonitor: { token: '', enabled: false, application: '' },
  googleAnalytics: { teskfitData: null, teskplayData: null },
  placesKey: '',
};

/** A production build is one that was given its settings, whatever its edition. */
const given = typeof BUILD_SETTINGS === 'undefined' ? null : BUILD_SETTINGS;

export const environment: Environment = { production: given !== null, version: '5.09.20', ...(given ?? STAND_IN) };
