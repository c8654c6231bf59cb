export type ButtonHeight = 'normal' | 'medium' | 'small';
