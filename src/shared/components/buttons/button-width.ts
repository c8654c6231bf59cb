export type ButtonWidth = 'fit_content' | 'full';
