export enum ColorIconButtonTextColor {
  WHITE = 0,
  RED = 1,
  BLACK = 2,
  DARK_BLUE = 3,
  LIGHT_BLUE = 4,
}
