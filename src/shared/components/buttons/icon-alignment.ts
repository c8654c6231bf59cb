export enum IconAlignment {
  LEFT = 0,
  RIGHT = 1,
}
