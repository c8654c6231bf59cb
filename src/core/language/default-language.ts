import { environment } from '@app/environments/environment';
import { Language, LanguageId } from '@app/models/center/language';

/** The fallback when no language is stored or offered. */
export const DEFAULT_LANGUAGE = Language.of({
  id: LanguageId.ENGLISH,
  name: 'English',
  imgUrl: `${environment.baseUrl}public/images/flag/uk.png`,
  short: 'en',
});

/** Offered until the server's list has come: those of the first texts. */
export const FIRST_LANGUAGES = [
  DEFAULT_LANGUAGE,
  Language.of({
    id: LanguageId.SPANISH,
    name: 'Español',
    imgUrl: `${environment.baseUrl}public/images/flag/es.png`,
    short: 'es',
  }),
];
