import type { Environment } from './environment.type';

/** What a production build talks to is given to it from outside. */
export const environment: Environment = { production: true, version: '5.09.20', ...BUILD_SETTINGS };
