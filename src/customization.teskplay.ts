import { AppProfile, SplashBrandLogo, type Customization } from './customization.type';
import { LanguageId } from './models/center/language';
import { GenericApps } from './models/common/enumerations';

export const customization: Customization = {
  defaultLanguage: LanguageId.SPANISH,
  appProfile: AppProfile.TESKPLAY,
  splashBrandLogo: SplashBrandLogo.TESKPLAY,
  filterApp: GenericApps.TESKPLAY,
};
