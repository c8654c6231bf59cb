export type UserRowTextSize = 'smaller' | 'small' | 'normal';
