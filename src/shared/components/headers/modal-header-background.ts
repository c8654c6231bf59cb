export enum ModalHeaderBackground {
  DEFAULT = 0,
  BLUE = 1,
  TRANSPARENT = 2,
}
