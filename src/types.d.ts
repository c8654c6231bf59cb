/** Given to a production build from outside: see `tools/build.ts`. */
declare const BUILD_SETTINGS: import('./environments/environment.type').BuildSettings | undefined;
