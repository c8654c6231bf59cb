import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { TesklinkApiRoutes } from '@app/core/api/tesklink-api-routes';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import { TranslateService } from '@ngx-translate/core';
import { catchError, firstValueFrom, of } from 'rxjs';
import { ErrorTextService } from './error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** Changes the user name where the account lives. What the device remembers of it follows. */
@Service()
export class ChangeUsernameCase {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly http = inject(HttpClient);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly tesklinkApiRoutes = inject(TesklinkApiRoutes);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(newUsername: string): Promise<UseCaseResult> {
    const name = newUsername.trim();
    return this.loggedSessionService.getMyDetails().isTesklinkUser
      ? this.changeTesklinkUsername(name)
      : this.changeMyUsernameAndReloadInfo(name);
  }

  private async changeMyUsernameAndReloadInfo(username: string): Promise<UseCaseResult> {
    const reply = await firstValueFrom(this.authService.callAsMember(this.apiRoutes.saveUserUsernameUrl(), { username }));
    const failure = this.readFailure(reply);
    if (failure) return failure;
    const isReloaded = await this.loggedSessionService.reloadUserDetailsData();
    return isReloaded ? this.succeed() : { success: ResponseStatus.PROCESS_CANCELLED };
  }

  private async changeTesklinkUsername(username: string): Promise<UseCaseResult> {
    if (this.utilitiesService.isPersonalizedApp()) return { success: ResponseStatus.PROCESS_CANCELLED };
    if (UtilitiesService.isSandboxEnvironment()) {
      return { success: ResponseStatus.PROCESS_CANCELLED, message: this.translateService.instant('test_mode_not_allowed') };
    }
    const request = this.http.post<Reply | null>(this.tesklinkApiRoutes.changeUsernameUrl(), { username });
    const reply = await firstValueFrom(request.pipe(catchError(() => of(null))));
    // Nobody else tells of a failed request to the platform.
    if (!reply) return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('error.8') };
    const failure = this.readFailure(reply);
    if (failure) return failure;
    this.accountsService.renameAccount(this.loggedSessionService.getMyParentAccountUsername(), username);
    this.loggedSessionService.setMySocialUsername(username);
    await firstValueFrom(this.tesklinkService.refreshTesklinkToken());
    return this.succeed();
  }

  private readFailure(reply: Reply | null): UseCaseResult | null {
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (!error) return null;
    return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.saveUsername.', error) };
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('success.changeUsername.1') };
  }
}
