/** The background classes of tour cards. */
export enum ProductTourBackground {
  TESKFIT = 'teskfit__background',
  TESKPLAY = 'teskplay__background',
  CUSTOM_APP = 'personalized-app__background',
  PURPLE = 'purple__background',
  BLACK = 'black__background',
}
