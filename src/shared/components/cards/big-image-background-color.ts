export type BigImageBackgroundColor = 'secondary_custom_color' | 'grey' | 'green';
