/** The handle of a switch that is on. */
export type ToggleColor = 'secondary_color' | 'white';

/** The track of a switch that is on. */
export type ToggleBackground = 'gray' | 'blue';
