export enum IconButtonColor {
  GRAY = 0,
  BLUE = 1,
}
