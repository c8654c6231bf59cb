/** There is no 4. */
export enum CustomImgBorder {
  NO = 0,
  BLACK = 1,
  SECONDARY_CUSTOM_COLOR = 2,
  WHITE = 3,
  GREY = 5,
}
