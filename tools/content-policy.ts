import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import type { Settings } from './settings.ts';

const READERS_PORT = '37214';
const ANALYTICS_SCRIPT = 'https://www.googletagmanager.com/gtag/js';
const PLACES_SCRIPTS = 'https://maps.googleapis.com';

/**
 * Writes into the built page what it may load. Scripts are the narrow gate: whoever runs one has the member's session. Centres
 * bring pictures and style sheets from anywhere, and banks their payment pages.
 */
export function addContentPolicy(settings: Settings, output: URL): void {
  const index = new URL('index.html', output);
  const page = readFileSync(index, 'utf8');
  const servers = [settings.apiUrl, settings.baseUrl, settings.tesklinkUrl].filter(Boolean).map((url) => new URL(url).origin);
  const readers = new URL(settings.baseUrl);
  readers.port = READERS_PORT;
  const anywhere = ["'self'", 'https:', ...new Set(servers)];
  const media = [...anywhere, 'data:', 'blob:'];
  const policy = {
    'default-src': ["'self'"],
    'script-src': ["'self'", ...hashesOfScripts(page), ANALYTICS_SCRIPT, ...(settings.placesKey ? [PLACES_SCRIPTS] : [])],
    'style-src': [...anywhere, "'unsafe-inline'"],
    'connect-src': [...media, readers.origin, readers.origin.replace('http', 'ws')],
    'font-src': media,
    'frame-src': anywhere,
    'img-src': media,
    'media-src': media,
    'base-uri': ["'self'"],
    'form-action': ["'self'"],
    'object-src': ["'none'"],
  };
  const content = Object.entries(policy).map(([name, sources]) => `${name} ${sources.join(' ')}`);
  const tag = `<meta http-equiv="Content-Security-Policy" content="${content.join('; ')}">`;
  writeFileSync(
    index,
    page.replace('<meta charset="utf-8">', (charset) => charset + tag),
  );
}

/** The page's own, and a line of the build, which makes the style sheet count once it is there. */
function hashesOfScripts(page: string): string[] {
  return [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(
    ([, script]) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  );
}
