/** The space around the field. */
export type SearchRowPadding = 'normal' | 'large' | 'extra_large' | 'none';
