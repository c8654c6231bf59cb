/** The tabs of the shop. */
export enum PosPageSection {
  GO_HOME = 0,
  CART = 1,
  ORDERS = 2,
}
