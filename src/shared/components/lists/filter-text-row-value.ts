/** How many rows of a long section its host shows; with `dont_show` there is no choice. */
export type FilterTextRowValue = 'show_all' | 'show_last_3' | 'dont_show';
