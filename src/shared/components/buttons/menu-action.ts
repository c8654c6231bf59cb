import type { TextKey } from '@app/core/language/text-key';

/** Stands in the header as icon and label, and in the menu with its whole text. Both are keys of texts. */
export interface MenuAction<Id> {
  id: Id;
  iconClass: string;
  label: TextKey;
  text: TextKey;
}
