/** Id and index of the button of a page that has only one. */
export const FIRST_HEADER_BUTTON_ID = 0;

export interface HeaderButton {
  id: number;
  iconClass: string;
  showButton: boolean;
  /** What a screen reader says. */
  label?: string;
}
