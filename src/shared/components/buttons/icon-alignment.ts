export type IconAlignment = 'left' | 'right';
