export interface HeaderIconButton {
  id: number;
  /** Icon-font classes. */
  class: string;
  badgeCount?: number;
  /** Stands below the icon: nine letters at most. */
  label?: string;
}
