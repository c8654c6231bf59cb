export enum ColorIconButtonColor {
  DEFAULT_COLOR = 0,
  GREY_COLOR = 1,
  LIGHT_BLUE = 2,
}
