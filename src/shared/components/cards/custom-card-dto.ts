/** A row without title and text fills its cell, so that the next one stands in the second column. */
export interface CustomCardTextRow {
  title?: string;
  text: string;
  label?: string;
  bold?: boolean;
  doNotShrink?: boolean;
  rightAligned?: boolean;
}

export interface CustomCardDto {
  title: string;
  /** No badge when empty. */
  badgeText: string;
  /** A CSS colour. */
  badgeColor: string;
  textRows: CustomCardTextRow[];
}
