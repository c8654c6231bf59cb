/** The values are the style classes themselves. */
export type IconItemTextSize = 'small' | 'medium';
