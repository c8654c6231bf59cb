/** The values are the style classes themselves. */
export enum IconItemTextSize {
  SMALL = 'size__small',
  MEDIUM = 'size__medium',
}
