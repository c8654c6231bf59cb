import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { LanguageService } from '@app/core/language/language.service';
import type { Language } from '@app/models/center/language';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Shows the app in another language, now and after the next sign-in. */
@Service()
export class ChangeLanguageCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly languageService = inject(LanguageService);
  private readonly settingsSaver = inject(SettingsSaver);

  async execute(language: Language): Promise<UseCaseResult> {
    await this.languageService.loadLanguage(language);
    return this.settingsSaver.save({ idLanguage: language.id }, this.apiRoutes.setLanguageUrl(), { id_language: language.id });
  }
}
