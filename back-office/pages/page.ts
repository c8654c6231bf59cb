import type { Incoming, LinkKind, Method, Route } from '../api.ts';
import { LanguageId, type Member } from '../data/members.ts';
import { Refusal, type Outgoing } from '../reply.ts';
import { hasRunOut, readToken } from '../tokens.ts';
import { find } from '../world.ts';

export type Language = 'es' | 'en';

/** Where the app itself may come from: a development server or the native shells. */
const APP_ORIGIN = /^(https?|capacitor):\/\/(localhost|127\.0\.0\.1)(:\d+)?$/;
const FRAME_ANCESTORS = "frame-ancestors 'self' http://localhost:* http://127.0.0.1:* https://localhost capacitor://localhost";

export const isAppOrigin = (origin: string): boolean => APP_ORIGIN.test(origin);

export const languageOf = (member: Member | undefined): Language => (member?.language === LanguageId.ENGLISH ? 'en' : 'es');

export function escape(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

export function page(method: Method, address: string, respond: Route['respond']): Route {
  return { method, address, respond };
}

/** A page in the app's own looks. Only the app may show it in a frame. */
export function html(language: Language, title: string, body: string, http = 200): Outgoing {
  return {
    http,
    type: 'text/html; charset=utf-8',
    headers: { 'Content-Security-Policy': FRAME_ANCESTORS },
    body: `<!doctype html>
<html lang="${language}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escape(title)}</title>
<link rel="icon" href="/public/pictures/logo-talvo.svg">
<link rel="stylesheet" href="/public/theme.css">
<link rel="stylesheet" href="/public/page.css">
</head>
<body>
<main>
${body}
</main>
</body>
</html>`,
  };
}

const GONE: Record<Language, string> = { es: 'Este enlace ha caducado.', en: 'This link has run out.' };

/** The member to whom a link was given, and what it is about. A link opens only the kind of page it was made for. */
export function readLink({ world, query }: Incoming, kind: LinkKind): { member: Member; about: string } {
  const claims = readToken(query.get('link') ?? '', 'link');
  const member = find(world.members, claims?.sub ?? null);
  const [linkKind, about] = claims?.to?.split('/') ?? [];
  if (!claims || !member || hasRunOut(claims) || linkKind !== kind) {
    throw new Refusal(html('es', GONE.es, `<h1>${GONE.es}</h1><p lang="en">${GONE.en}</p>`, 403));
  }
  return { member, about };
}
