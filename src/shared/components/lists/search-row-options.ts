export enum SearchRowBackground {
  DEFAULT = 0,
  GREY = 1,
}

/** The space around the field. */
export enum SearchRowPadding {
  NORMAL = 0,
  LARGE = 1,
  EXTRA_LARGE = 2,
  NONE = 3,
}
