/** The values are the style classes themselves. */
export type BackButtonColor = 'dark' | 'white';
