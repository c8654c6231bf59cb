import { readFileSync } from 'node:fs';

export const EDITIONS = ['talvo', 'teskfit', 'teskplay'] as const;
export type EditionName = (typeof EDITIONS)[number];

export interface Edition {
  name: EditionName;
  appId: string;
  /** The edition whose logo the splash screen carries, if any. */
  splashLogo: EditionName | null;
}

/** Reads the record as text: Node can't load the app's own files. */
export function readEdition(edition: string): Edition {
  const name = EDITIONS.find((known) => known === edition);
  if (!name) throw new Error(`There is no edition "${edition}". Choose one of ${EDITIONS.join(', ')}.`);
  const file = name === 'talvo' ? 'customization.ts' : `customization.${name}.ts`;
  const text = readFileSync(new URL(`../../src/${file}`, import.meta.url), 'utf8');
  const read = (field: string): string => {
    const [, value] = new RegExp(`\\b${field}: (?:'|\\w+\\.)([\\w.]+)`).exec(text) ?? [];
    if (!value) throw new Error(`${file} lacks ${field}.`);
    return value;
  };
  const logo = read('splashBrandLogo').toLowerCase();
  return { name, appId: read('appId'), splashLogo: EDITIONS.find((known) => known === logo) ?? null };
}
