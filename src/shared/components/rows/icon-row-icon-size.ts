export type IconRowIconSize = 'small' | 'normal';
