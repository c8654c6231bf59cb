import { readFileSync } from 'node:fs';
import { bare, open, type Route } from '../api.ts';
import { LanguageId } from '../data/members.ts';
import { refuseWithStatus } from '../reply.ts';

const LANGUAGES = [
  { id: LanguageId.SPANISH, name: 'Español', flag: 'es', short: 'es' },
  { id: LanguageId.ENGLISH, name: 'English', flag: 'uk', short: 'en' },
];

export const routes: Route[] = [
  bare('GET', 'get/isAlive.php', () => ({ alive: true })),

  open('POST', 'get/getLanguages.php', () => ({
    languages: LANGUAGES.map(({ id, name, flag, short }) => ({
      id_language: String(id),
      name_language: name,
      img_language: `public/images/flag/${flag}.png`,
      short,
    })),
  })),

  // Flat: one key with its dots for each text. Read anew each time, so that an edited text shows on the next load.
  open('POST', 'get/getLanguage.php', (call) => {
    const { short } = LANGUAGES.find(({ id }) => id === call.number('lang')) ?? refuseWithStatus(404);
    return { language: JSON.parse(readFileSync(new URL(`../texts/${short}.json`, import.meta.url), 'utf8')) as unknown };
  }),
];
