export type IconButtonColor = 'gray' | 'blue';
