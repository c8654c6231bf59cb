export enum IconRowIconSize {
  SMALL = 0,
  NORMAL = 1,
}
