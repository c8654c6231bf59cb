export enum UserRowTextSize {
  SMALLER = 0,
  SMALL = 1,
  NORMAL = 2,
}
