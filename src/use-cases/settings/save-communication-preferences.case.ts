import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { CommunicationPreferences } from '@app/models/accounts/user-details';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Saves which e-mails the centre may send. */
@Service()
export class SaveCommunicationPreferencesCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly settingsSaver = inject(SettingsSaver);

  execute(preferences: CommunicationPreferences): Promise<UseCaseResult> {
    const request = this.authService.changeAsMember(this.apiRoutes.editUserCommunicationSettingsUrl(), (ids) => ({
      ...asAuthor(ids),
      id_user: undefined,
      'settings[receive_emails]': preferences.receiveEmails,
      'settings[receive_mail_events]': preferences.receiveEventEmails,
      'settings[receive_conversation_email]': preferences.receiveConversationEmails,
      'settings[receive_newsletters]': preferences.receiveNewsletters,
      'settings[receive_marketing_promotions]': preferences.receiveMarketingPromotions,
    }));
    return this.settingsSaver.save(request, { communicationPreferences: preferences });
  }
}
