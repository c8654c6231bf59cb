export enum FormItemBackground {
  BLUE = 0,
  GREY = 1,
  TRANSPARENT = 2,
}

export const formItemBackgroundClasses: Readonly<Record<FormItemBackground, string>> = {
  [FormItemBackground.BLUE]: 'light-blue__background',
  [FormItemBackground.GREY]: 'dark-grey__background',
  [FormItemBackground.TRANSPARENT]: 'transparent__background',
};
