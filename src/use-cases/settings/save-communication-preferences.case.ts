import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor } from '@app/core/api/auth.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { CommunicationPreferences } from '@app/models/accounts/user-details';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Saves which e-mails the centre may send. */
@Service()
export class SaveCommunicationPreferencesCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly settingsSaver = inject(SettingsSaver);

  execute(preferences: CommunicationPreferences): Promise<UseCaseResult> {
    const params = (ids: MyIds) => ({
      ...asAuthor(ids),
      id_user: undefined,
      'settings[receive_emails]': preferences.receiveEmails,
      'settings[receive_mail_events]': preferences.receiveEventEmails,
      'settings[receive_conversation_email]': preferences.receiveConversationEmails,
      'settings[receive_newsletters]': preferences.receiveNewsletters,
      'settings[receive_marketing_promotions]': preferences.receiveMarketingPromotions,
    });
    return this.settingsSaver.save(
      { communicationPreferences: preferences },
      this.apiRoutes.editUserCommunicationSettingsUrl(),
      params,
    );
  }
}
