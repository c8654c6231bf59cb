export type ColorIconButtonIconBackground =
  'default' | 'red' | 'secondary_custom' | 'light_blue' | 'dark_blue' | 'green' | 'yellow';
