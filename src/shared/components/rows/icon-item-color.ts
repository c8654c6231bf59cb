export enum IconItemColor {
  LIGHT_BLUE = 0,
  BLUE = 1,
  DARK = 2,
}
