import type { Environment } from './environment.type';

/** The development build talks to the stand-in back office on this machine. */
export const environment: Environment = {
  production: false,
  version: '5.09.20',
  name: 'development',
  apiUrl: 'http://localhost:4210/api/',
  baseUrl: 'http://localhost:4210/',
  tesklinkUrl: 'http://localhost:4210/tesklink/',
  apiCredentials: { u: 'members-app', p: 'stand-in-only', version: '7' },
  errorMonitor: { token: '', enabled: false, application: '' },
  googleAnalytics: { teskfitData: null, teskplayData: null },
};
