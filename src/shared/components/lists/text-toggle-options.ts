/** The handle of a switch that is on. */
export enum ToggleColor {
  SECONDARY_COLOR = 0,
  WHITE = 1,
}

/** The track of a switch that is on. */
export enum ToggleBackground {
  GRAY = 0,
  BLUE = 1,
}
