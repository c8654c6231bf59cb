import type { LanguageId } from './models/center/language';

/** The translation profile. There is no 2, and the numbers are not those of `GenericApps`. */
export enum AppProfile {
  TESKPLAY = 1,
  TESKFIT = 3,
}

export enum SplashBrandLogo {
  NO = 0,
  TESKFIT = 1,
  TESKPLAY = 2,
}

/** What makes a build one edition. */
export interface Customization {
  /** The app's name, and its id in the stores. */
  appName: string;
  appId: string;
  /** Taken when the device's language is not offered. */
  defaultLanguage: LanguageId;
  appProfile: AppProfile;
  splashBrandLogo: SplashBrandLogo;
  /** A member of `GenericApps`, or the id of the one centre that a personalized edition serves. */
  filterApp: number;
}
