// Names that a build fills in.
declare const BUILD_SETTINGS: import('./environments/environment.type').BuildSettings;
