export type IconItemColor = 'light_blue' | 'blue' | 'dark';
