export enum ButtonHeight {
  NORMAL = 0,
  MEDIUM = 1,
  SMALL = 2,
}
