import { AppProfile, SplashBrandLogo, type Customization } from './customization.type';
import { LanguageId } from './models/center/language';
import { GenericApps } from './models/common/enumerations';

export const customization: Customization = {
  appName: 'Teskplay',
  appId: 'app.teskplay.members',
  defaultLanguage: LanguageId.SPANISH,
  appProfile: AppProfile.TESKPLAY,
  splashBrandLogo: SplashBrandLogo.TESKPLAY,
  filterApp: GenericApps.TESKPLAY,
};
