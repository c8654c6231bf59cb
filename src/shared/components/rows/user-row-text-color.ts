export enum UserRowTextColor {
  DEFAULT = 0,
  BLUE = 1,
}
