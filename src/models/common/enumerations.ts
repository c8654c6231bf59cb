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

export enum BackgroundColorClass {
  SECONDARY_CUSTOM_COLOR = 'secondary-custom-color__background',
  ASSERTIVE = 'assertive__background',
  GREY = 'grey__background',
  GREEN = 'green__background',
  LIGHT_GREY = 'light-grey__background',
  DARK_BLUE = 'dark-blue__background',
  ERROR = 'error__background',
  YELLOW = 'yellow__background',
}

export enum ColorClass {
  ASSERTIVE = 'assertive__color',
  GREEN = 'green__color',
  DEFAULT_ERROR_COLOR = 'error__color',
  DEFAULT_TEXT = 'default-text__color',
  YELLOW = 'yellow__color',
}

export enum BorderColor {
  CORRECT = 'border-correct__color',
  WRONG = 'border-wrong__color',
}

/** Centres that get special handling. */
export enum CenterApplications {
  TEST_APPLICATION = 50441262,
  ULVANE_APPLICATION = 50440817,
  DORQUEN_APPLICATION = 50440952,
}

/** Centres whose empty activity lists are shown without an icon. */
export const centersWithoutEmptyViewIcon: readonly number[] = [CenterApplications.ULVANE_APPLICATION];

export const NO_AVATAR = '/assets/icon/no-avatar.jpg';
export const CENTER_BACKGROUND_URL = 'assets/images/center-background.png';
export const USERS_APP = 'usersApp';
