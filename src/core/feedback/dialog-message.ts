import type { TranslateService } from '@ngx-translate/core';
import type { TextKey } from '../language/text-key';
import { escapeMarkup } from '../utilities/escape-markup';

type Row = readonly [labelKey: TextKey, text: string | number];

/**
 * Writes the markup of a dialog's message: the text of the key with its values, and a line for each row. Values and rows are plain
 * text. The key or a row's label may be empty.
 */
export function dialogMessage(
  translateService: TranslateService,
  key: TextKey,
  values: Readonly<Record<string, string | number>> = {},
  rows: readonly Row[] = [],
): string {
  const escaped = Object.entries(values).map(([name, value]) => [name, escapeMarkup(String(value))]);
  const lines = rows.map(([label, text]) => (label && `${translateService.instant(label)}: `) + escapeMarkup(String(text)));
  return [...(key ? [translateService.instant(key, Object.fromEntries(escaped))] : []), ...lines].join('<br>');
}
