export enum ColorIconButtonIconBackground {
  DEFAULT = 0,
  RED = 1,
  SECONDARY_CUSTOM = 2,
  LIGHT_BLUE = 3,
  DARK_BLUE = 4,
  GREEN = 5,
  YELLOW = 6,
}
