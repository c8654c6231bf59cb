export type FormItemBackground = 'blue' | 'grey' | 'transparent';

export const formItemBackgroundClasses: Readonly<Record<FormItemBackground, string>> = {
  blue: 'light-blue__background',
  grey: 'dark-grey__background',
  transparent: 'transparent__background',
};
