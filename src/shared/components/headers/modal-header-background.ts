export type ModalHeaderBackground = 'default' | 'blue' | 'transparent';
