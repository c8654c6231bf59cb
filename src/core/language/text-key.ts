import type texts from '../../../back-office/texts/es.json';

/** The key of a text, or none. The compiler knows all that exist. */
export type TextKey = keyof typeof texts | '';
