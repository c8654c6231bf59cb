import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { TesklinkApiRoutes } from '@app/core/api/tesklink-api-routes';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { AccountsService, isSameName } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import { TranslateService } from '@ngx-translate/core';
import { catchError, firstValueFrom, of } from 'rxjs';
import { ErrorTextService } from './error-text.service';
import type { UseCaseResult } from './use-case-result';

/** Changes the user name where the account lives, then in all that the device remembers of it. */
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
    const { isTesklinkUser } = this.loggedSessionService.getMyDetails();
    // Read before the member's record is loaded again: afterwards nobody knows it.
    const oldName = this.loggedSessionService.getMyParentAccountUsername();
    const name = newUsername.trim();
    const result = await (isTesklinkUser ? this.changeTesklinkUsername(name) : this.changeMyUsernameAndReloadInfo(name));
    if (result.success === ResponseStatus.SUCCESS) this.changeCachedUsername(name, oldName, isTesklinkUser);
    return result;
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
    const failure = this.readFailure(await firstValueFrom(request.pipe(catchError(() => of(null)))));
    if (failure) return failure;
    await firstValueFrom(this.tesklinkService.refreshTesklinkToken());
    return this.succeed();
  }

  private changeCachedUsername(name: string, oldName: string, isCrossCentre: boolean): void {
    const rename = (credentials: Credentials): Credentials =>
      isSameName(credentials.usernameOrEmail, oldName) ? { ...credentials, usernameOrEmail: name } : credentials;

    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    if (credentials) this.loggedSessionService.setMyCredentials(rename(credentials));
    if (isCrossCentre && oldName) this.loggedSessionService.setMySocialUsername(name);
    const account = this.accountsService.getAccountByUsername(oldName);
    if (!account) return;
    this.accountsService.removeAccountByUsername(oldName);
    this.accountsService.addNewStoredAccount({ ...account, username: name, credentials: rename(account.credentials) });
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
