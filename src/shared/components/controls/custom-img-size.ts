export enum CustomImgSize {
  EXTRA_SMALL = 0,
  SMALLER = 1,
  SMALL = 2,
  NORMAL = 3,
  LARGE = 4,
  LARGER = 5,
  EXTRA_LARGE = 6,
  HUGE = 7,
}
