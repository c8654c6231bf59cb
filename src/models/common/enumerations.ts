/** The two generic editions; any other `filterApp` is a personalized edition of that centre. */
export enum GenericApps {
  TESKFIT = 1,
  TESKPLAY = 2,
}

/** The platform names that the native bridge reports. */
export enum Platforms {
  WEB = 'web',
  IOS = 'ios',
  ANDROID = 'android',
}

/** Results of a comparison: NO_PRIORITY puts the first item before the second. */
export enum SortOperators {
  SAME_PRIORITY = 0,
  HAS_PRIORITY = 1,
  NO_PRIORITY = -1,
}

/** Outcome of a use case, a modal or an action. There is no 2. */
export enum ResponseStatus {
  PROCESS_CANCELLED = 0,
  API_ERROR = 1,
  SUCCESS = 3,
}

export enum DataLoadingStatus {
  NOT_LOADED = 0,
  LOADING = 1,
  LOADED = 2,
}

export type BackgroundColorClass =
  | 'secondary-custom-color__background'
  | 'assertive__background'
  | 'grey__background'
  | 'green__background'
  | 'light-grey__background'
  | 'dark-blue__background'
  | 'error__background'
  | 'yellow__background';

export type ColorClass = 'assertive__color' | 'green__color' | 'error__color' | 'default-text__color' | 'yellow__color';

/** The forms that tell texts apart beside their colours. */
export type TextFormClass = 'outlined__text' | 'filled__text';

export type BorderColor = 'border-correct__color' | 'border-wrong__color';

/** Centres that get special handling. */
export enum CenterApplications {
  TEST_APPLICATION = 50441262,
  ULVANE_APPLICATION = 50440817,
  DORQUEN_APPLICATION = 50440952,
}

/** Centres whose empty activity lists are shown without an icon. */
export const centersWithoutEmptyViewIcon: readonly number[] = [CenterApplications.ULVANE_APPLICATION];

/** Centres whose members have a number that is only for the staff. */
export const membershipNumberHiddenApplications: readonly number[] = [
  CenterApplications.ULVANE_APPLICATION,
  CenterApplications.DORQUEN_APPLICATION,
];

export const NO_AVATAR = '/assets/icon/no-avatar.jpg';
export const CENTER_BACKGROUND_URL = 'assets/images/center-background.png';
export const USERS_APP = 'usersApp';
