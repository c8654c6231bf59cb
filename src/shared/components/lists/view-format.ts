/** How a list shows its entries. */
export enum ViewFormat {
  LIST = 0,
  CARD = 1,
}
