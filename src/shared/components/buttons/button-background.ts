/** There is no 3. */
export enum ButtonBackground {
  BLUE = 0,
  SECONDARY_CUSTOM_COLOR = 1,
  TRANSPARENT = 2,
  GREY = 4,
  RED = 5,
  WHITE = 6,
  LIGHT_GREY = 7,
  GREEN = 8,
  YELLOW = 9,
  DARK_GREY = 10,
  LIGHT_BLUE = 11,
}
