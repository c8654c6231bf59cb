/** What stands between joined texts. */
export enum ConcatType {
  NONE = 0,
  SPACES = 1,
  COMMAS = 2,
  SLASHES = 3,
  HYPHENS = 4,
}
