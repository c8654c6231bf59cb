import type { LanguageId } from '../center/language';

/** Means no id: a request that carries it is never sent. */
export const NO_ID = -1;

/** The ids that nearly every request carries. */
export interface MyIds {
  idApplication: number;
  idLanguage: LanguageId;
  idUser: number;
}
