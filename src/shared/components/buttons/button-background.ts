export type ButtonBackground =
  | 'blue'
  | 'secondary_custom_color'
  | 'transparent'
  | 'grey'
  | 'red'
  | 'white'
  | 'light_grey'
  | 'green'
  | 'yellow'
  | 'dark_grey'
  | 'light_blue';
