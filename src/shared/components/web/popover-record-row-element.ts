export type BoldTextColor = 'default' | 'green';

/** One row of a records popover; the popover closes with the id of the tapped row. */
export interface PopoverRecordRowElement {
  id: number;
  text: string;
  boldText?: string;
  boldTextColor?: BoldTextColor;
  endText?: string;
  badgeValue?: number;
}
