export type HeaderBackgroundColor = 'white' | 'dark';
