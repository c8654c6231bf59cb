import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { PrivacySettings } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import { UsersService } from '@app/services/users/users.service';
import { DONE, type UseCaseResult } from '@app/models/common/use-case-result';
import { SettingsSaver } from './settings-saver';

/** Saves how other members see this one, and whether the doors may know the member by the face. */
@Service()
export class SavePrivacySettingsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly settingsSaver = inject(SettingsSaver);
  private readonly usersService = inject(UsersService);

  async execute(settings: PrivacySettings): Promise<UseCaseResult> {
    const hadName = this.loggedSessionService.getMyDetails(true).privacySettings.showName;
    const params = {
      show_name: settings.showName,
      receive_messages: settings.allowMessages,
      show_in_search: settings.allowNameToBeSearched,
      allow_dasgate_access: settings.allowDasGateAccess,
    };
    const result = await this.settingsSaver.save(
      { privacySettings: settings },
      this.apiRoutes.saveUserPrivacySettingsUrl(),
      params,
      {
        read: ({ success }) => (success === true ? DONE : null),
      },
    );
    // Who hides the name can only read chats, and is told so there once more.
    if (result.success === ResponseStatus.SUCCESS && hadName && !settings.showName) {
      this.usersService.setPrivacyWarningShown(false);
    }
    return result;
  }
}
