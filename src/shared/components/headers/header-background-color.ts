export enum HeaderBackgroundColor {
  WHITE = 0,
  DARK = 1,
}
