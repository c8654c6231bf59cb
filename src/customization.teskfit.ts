import { AppProfile, SplashBrandLogo, type Customization } from './customization.type';
import { LanguageId } from './models/center/language';
import { GenericApps } from './models/common/enumerations';

export const customization: Customization = {
  appName: 'Teskfit',
  appId: 'app.teskfit.members',
  defaultLanguage: LanguageId.SPANISH,
  appProfile: AppProfile.TESKFIT,
  splashBrandLogo: SplashBrandLogo.TESKFIT,
  filterApp: GenericApps.TESKFIT,
};
