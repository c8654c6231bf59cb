export enum ButtonWidth {
  FIT_CONTENT = 0,
  FULL = 1,
}
