import type { LanguageService } from '../language/language.service';

/** The texts of a screen that can open before any text was loaded: the stored ones, else its built-in ones. */
export function pageTexts<Key extends string>(
  languageService: LanguageService,
  builtInTexts: Record<Key, string>,
): Record<Key, string> {
  const stored = languageService.getTranslationsFromCache();
  const entries = Object.entries<string>(builtInTexts).map(([key, text]) => [
    key,
    typeof stored?.[key] === 'string' ? stored[key] : text,
  ]);
  return Object.fromEntries(entries);
}
