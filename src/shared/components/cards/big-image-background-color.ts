export enum BigImageBackgroundColor {
  SECONDARY_CUSTOM_COLOR = 0,
  GREY = 1,
  GREEN = 2,
}
