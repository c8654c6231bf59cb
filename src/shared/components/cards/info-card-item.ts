export interface InfoCardItem {
  title: string;
  texts: string[];
  /** No badge when empty. */
  badgeText: string;
  /** The badge's class. */
  badgeColor: string;
  endText: string;
  /** The class of the colour bar; no bar when empty. */
  boxColor: string;
  blueStyling: boolean;
}
