/** How many rows of a long section its host shows. */
export enum FilterTextRowValue {
  SHOW_ALL = 0,
  SHOW_LAST_3 = 1,
  /** There is no choice. */
  DONT_SHOW = 2,
}
