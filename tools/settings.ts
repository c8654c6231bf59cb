/*
 * Collects the settings of a build from an optional file and the environment, and checks them
 * before anything is returned. Each value passes through one reader that refuses missing ones, and
 * addresses pass a second check on top. The first fault throws, so a caller gets complete settings
 * or none.
 */
import { readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';

/** What a production build must be given, by the environment or a file of KEY=value lines. */
type Name =
  | 'APP_NAME'
  | 'APP_API_URL'
  | 'APP_SITE_URL'
  | 'APP_TESKLINK_URL'
  | 'APP_API_USER'
  | 'APP_API_PASSWORD'
  | 'APP_API_VERSION'
  | 'APP_ERROR_MONITOR_TOKEN'
  | 'APP_ANALYTICS_TESKFIT'
  | 'APP_ANALYTICS_TESKPLAY'
  | 'APP_PLACES_KEY';

/** An empty value switches these off; the others must have one. */
const MAY_BE_EMPTY: readonly Name[] = [
  'APP_TESKLINK_URL',
  'APP_ERROR_MONITOR_TOKEN',
  'APP_ANALYTICS_TESKFIT',
  'APP_ANALYTICS_TESKPLAY',
  'APP_PLACES_KEY',
];

export type Settings = ReturnType<typeof readSettings>;

export function readSettings(file?: string) {
  // The environment is spread last and wins over the file, even with an empty value.
  const given: NodeJS.Dict<string> = { ...(file ? parseEnv(readFileSync(file, 'utf8')) : {}), ...process.env };
  const read = (name: Name) => {
    const value = given[name];
    // A name that may be empty must still be given: undefined fails for all of them.
    if (value === undefined || (!value && !MAY_BE_EMPTY.includes(name))) throw new Error(`The setting ${name} is missing.`);
    return value;
  };
  const url = (name: Name) => {
    const value = read(name);
    // An empty value gets this far only for a name that may be empty, and then skips the pattern.
    if (value && !/^https?:\/\/.+\/$/.test(value))
      throw new Error(`The setting ${name} must be a web address that ends with "/".`);
    return value;
  };
  const siteUrl = url('APP_SITE_URL');
  // Payment pages are trusted by their origin.
  if (siteUrl !== `${new URL(siteUrl).origin}/`)
    throw new Error('The setting APP_SITE_URL must be an origin and "/", nothing more.');
  // An empty token also sets enabled to false below.
  const token = read('APP_ERROR_MONITOR_TOKEN');
  return {
    name: read('APP_NAME'),
    apiUrl: url('APP_API_URL'),
    baseUrl: siteUrl,
    tesklinkUrl: url('APP_TESKLINK_URL'),
    apiCredentials: { u: read('APP_API_USER'), p: read('APP_API_PASSWORD'), version: read('APP_API_VERSION') },
    errorMonitor: { token, enabled: Boolean(token), application: read('APP_NAME') },
    googleAnalytics: {
      teskfitData: JSON.parse(read('APP_ANALYTICS_TESKFIT') || 'null'),
      teskplayData: JSON.parse(read('APP_ANALYTICS_TESKPLAY') || 'null'),
    },
    placesKey: read('APP_PLACES_KEY'),
  };
}
