import type { LanguageService } from '../language/language.service';

/** The texts of a screen that must speak before any text has been loaded: its own, until there are better ones. */
export function pageTexts<Key extends string>(
  languageService: LanguageService,
  ownTexts: Record<Key, string>,
): Record<Key, string> {
  const stored = languageService.getTranslationsFromCache();
  const entries = Object.entries<string>(ownTexts).map(([key, text]) => [
    key,
    typeof stored?.[key] === 'string' ? stored[key] : text,
  ]);
  return Object.fromEntries(entries);
}
