/** The values are the style classes themselves. */
export enum BackButtonColor {
  DARK = 'dark__button',
  WHITE = 'white__button',
}
