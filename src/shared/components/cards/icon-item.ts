import type { IconItemTextSize } from '../rows/icon-item-text-size';

/** One fact of a picture card. */
export interface IconItem {
  iconClass: string;
  title?: string;
  text: string;
  size?: IconItemTextSize;
  extraClass?: string;
  /** Shown as a badge with its text alone. */
  badgeFormat?: boolean;
}
