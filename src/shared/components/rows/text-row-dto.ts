import type { BackgroundColorClass, ColorClass, TextFormClass } from '@app/models/common/enumerations';

/** What a text row shows; each property is optional. */
export interface TextRowDto {
  /** Short lines at the start, such as the start and the end time. */
  startTexts?: string[];
  titleIcon?: string;
  title?: string;
  titleClass?: string;
  languageName?: string;
  /** A small yellow icon after the title. */
  littleIcon?: string;
  circleIcon?: string;
  circleIconBackground?: BackgroundColorClass | '';
  endIcon?: string;
  colorText?: string;
  colorTextColor?: ColorClass | '';
  colorTextForm?: TextFormClass | '';
  /** An amount when `isPriceBadge` is set. */
  badgeText?: string;
  badgeColor?: BackgroundColorClass | '';
  isPriceBadge?: boolean;
  showArrow?: boolean;
  isDisabled?: boolean;
  /** Only read aloud: what icons, numbers and colours say. */
  hiddenText?: string;
}
