export enum BigImageIconColor {
  DARK = 0,
  GRAY = 1,
  GREEN = 2,
  RED = 3,
  BLUE = 4,
  WHITE = 5,
  LIGHT_BLUE = 6,
}
