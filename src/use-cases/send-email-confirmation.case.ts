import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { UserFieldId } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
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
  private readonly usersService = inject(UsersService);

  /** Without an address the message goes to the one that the centre knows; a new one is saved first. */
  async execute(email = ''): Promise<UseCaseResult> {
    if (email) {
      const isSaved = await firstValueFrom(this.usersService.editUser({ [`fields[${UserFieldId.EMAIL}]`]: email }));
      await this.editProfileCase.rememberUsername();
      if (!isSaved) return { success: ResponseStatus.API_ERROR };
      this.loggedSessionService.setMyDetails({ ...this.loggedSessionService.getMyDetails(), email });
    }
    return this.sendConfirmation();
  }

  private async sendConfirmation(): Promise<UseCaseResult> {
    const reply = await firstValueFrom(this.authService.callAsMember(this.apiRoutes.sendEmailConfirmationUrl(), asAuthor));
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (error) return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', error) };
    return { success: reply['success'] === true ? ResponseStatus.SUCCESS : ResponseStatus.API_ERROR };
  }
}
