export type ColorIconButtonColor = 'default_color' | 'grey_color' | 'light_blue';
