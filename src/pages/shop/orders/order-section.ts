/** What the orders' tab shows. */
export enum OrderSection {
  LIST = 0,
  DETAILS = 1,
}
