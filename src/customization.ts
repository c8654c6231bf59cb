import { AppProfile, SplashBrandLogo, type Customization } from './customization.type';
import { LanguageId } from './models/center/language';

/** The personalized edition of the centre Talvo. */
export const customization: Customization = {
  appName: 'Talvo',
  appId: 'app.talvo.members',
  defaultLanguage: LanguageId.SPANISH,
  appProfile: AppProfile.TESKPLAY,
  splashBrandLogo: SplashBrandLogo.TESKPLAY,
  filterApp: 50441501,
};
