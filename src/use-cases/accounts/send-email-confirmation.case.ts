import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { UserFieldId } from '@app/models/forms/custom-field';
import { TranslateService } from '@ngx-translate/core';
import { EditProfileCase } from '../settings/edit-profile.case';
import { DONE, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';

/** Lets the server send the message with which a member confirms an e-mail address. */
@Service()
export class SendEmailConfirmationCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly editProfileCase = inject(EditProfileCase);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);

  /** Without an address the message goes to the one that the centre knows; a new one is saved first. */
  async execute(email = ''): Promise<UseCaseResult> {
    if (email) {
      const saved = await this.editProfileCase.execute({ [`fields[${UserFieldId.EMAIL}]`]: email });
      if (!saved.isUnanswered) {
        if (!this.changeService.tell(saved)) return TOLD;
        this.loggedSessionService.setMyDetails({ ...this.loggedSessionService.getMyDetails(), email });
      } else if (!(await this.loggedSessionService.reloadUserDetailsData())) {
        return this.askToRepeat();
      }
      if (this.loggedSessionService.getMyDetails().email !== email) return this.askToRepeat();
    }
    return this.sendConfirmation();
  }

  private async sendConfirmation(): Promise<UseCaseResult> {
    const result = await this.authService.send(this.apiRoutes.sendEmailConfirmationUrl(), asAuthor, {
      read: ({ success }) => (success === true ? DONE : null),
    });
    return result.isUnanswered ? this.askToRepeat() : result;
  }

  /** A second message does no harm. */
  private askToRepeat(): UseCaseResult {
    return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('repeat_is_safe') };
  }
}
