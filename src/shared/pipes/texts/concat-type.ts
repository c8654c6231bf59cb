/** What stands between joined texts. */
export type ConcatType = 'none' | 'spaces' | 'commas' | 'slashes' | 'hyphens';
