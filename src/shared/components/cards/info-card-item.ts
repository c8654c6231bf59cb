export interface InfoCardItem {
  title: string;
  texts: string[];
  /** No badge when empty. */
  badgeText: string;
  /** The badge's class. */
  badgeColor: string;
  /** The class of the icon before the badge's text. */
  badgeIcon?: string;
  endText: string;
  /** The class of the colour bar; no bar when empty. */
  boxColor: string;
  blueStyling: boolean;
}
