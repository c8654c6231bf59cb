export type ColorIconButtonTextColor = 'white' | 'red' | 'black' | 'dark_blue' | 'light_blue';
