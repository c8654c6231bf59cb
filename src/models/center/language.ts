import { DataRecord } from '../common/data-record';

export enum LanguageId {
  ENGLISH = 1,
  SPANISH = 2,
  FRENCH = 3,
  EUSKERA = 4,
  ITALIAN = 5,
  GERMAN = 6,
  CATALAN = 7,
  PORTUGUESE = 8,
  DANISH = 9,
  DUTCH = 10,
  LATAM = 11,
  GALEGO = 12,
  INDONESIAN = 13,
}

/** One language of the interface. */
export class Language extends DataRecord {
  readonly id: LanguageId = LanguageId.ENGLISH;
  readonly name: string = '';
  readonly imgUrl: string = '';
  readonly short: string = '';
}
