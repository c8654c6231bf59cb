export type CustomImgSize = 'extra_small' | 'smaller' | 'small' | 'normal' | 'large' | 'larger' | 'extra_large' | 'huge';
