export type BigImageIconColor = 'dark' | 'gray' | 'green' | 'red' | 'blue' | 'white' | 'light_blue';
