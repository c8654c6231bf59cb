export interface HeaderIconButton {
  id: number;
  /** Icon-font classes. */
  class: string;
  badgeCount?: number;
  /** What a screen reader says. */
  label?: string;
}
