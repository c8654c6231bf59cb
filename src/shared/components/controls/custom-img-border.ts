/** There is no 4. */
export type CustomImgBorder = 'no' | 'black' | 'secondary_custom_color' | 'white' | 'grey';
