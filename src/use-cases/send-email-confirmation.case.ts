import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { UserFieldId } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from './error-text.service';
import { EditProfileCase } from './settings/edit-profile.case';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** Lets the server send the message with which a member confirms an e-mail address. */
@Service()
export class SendEmailConfirmationCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly editProfileCase = inject(EditProfileCase);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);
  private readonly usersService = inject(UsersService);

  /** Without an address the message goes to the one that the centre knows; a new one is saved first. */
  async execute(email = ''): Promise<UseCaseResult> {
    if (email) {
      const isSaved = await firstValueFrom(this.usersService.editUser({ [`fields[${UserFieldId.EMAIL}]`]: email }));
      await this.editProfileCase.rememberUsername();
      if (isSaved === false) return { success: ResponseStatus.API_ERROR, message: '' };
      // Without an answer the member's record tells.
      if (isSaved) this.loggedSessionService.setMyDetails({ ...this.loggedSessionService.getMyDetails(), email });
      else if (!(await this.loggedSessionService.reloadUserDetailsData())) return this.askToRepeat();
      if (this.loggedSessionService.getMyDetails().email !== email) return this.askToRepeat();
    }
    return this.sendConfirmation();
  }

  private async sendConfirmation(): Promise<UseCaseResult> {
    const reply = await firstValueFrom(this.authService.changeAsMember(this.apiRoutes.sendEmailConfirmationUrl(), asAuthor));
    if (!reply) return this.askToRepeat();
    const error = replyError(reply);
    if (error) return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', error) };
    if (reply['success'] === true) return { success: ResponseStatus.SUCCESS };
    return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', 8) };
  }

  /** A second message does no harm. */
  private askToRepeat(): UseCaseResult {
    return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('repeat_is_safe') };
  }
}
