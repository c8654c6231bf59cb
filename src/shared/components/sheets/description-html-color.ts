export enum DescriptionHtmlColor {
  DEFAULT = 0,
  GREY = 1,
  BLUE = 2,
}
