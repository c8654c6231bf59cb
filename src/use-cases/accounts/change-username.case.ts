import { inject, Service } from '@angular/core';
import { ApiResultMarker } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { TesklinkApiRoutes } from '@app/core/api/tesklink-api-routes';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { AccountsService, isSameName } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { ResponseStatus } from '@app/models/common/enumerations';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { isAccepted, LoginService } from '@app/services/sign-in/login.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';

/** Changes the user name where the account lives. What the device remembers of it follows. */
@Service()
export class ChangeUsernameCase {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginService = inject(LoginService);
  private readonly tesklinkApiRoutes = inject(TesklinkApiRoutes);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** With which the member signed in before the last change. */
  private former?: Credentials;

  async execute(newUsername: string): Promise<Sent> {
    const name = newUsername.trim();
    this.former = this.loggedSessionService.getMyCredentialsFromCache();
    const result = this.loggedSessionService.getMyDetails().isTesklinkUser
      ? await this.changeTesklinkUsername(name)
      : await this.changeMyUsernameAndReloadInfo(name);
    if (result.success === ResponseStatus.SUCCESS) await this.biometricsService.followChange(this.former);
    return result;
  }

  /** Whether the member has this name now; null when nobody knows. */
  async look(newUsername: string): Promise<boolean | null> {
    const name = newUsername.trim();
    if (!this.loggedSessionService.getMyDetails().isTesklinkUser) {
      const isReloaded = await this.loggedSessionService.reloadUserDetailsData();
      return isReloaded ? isSameName(this.loggedSessionService.getMyDetails().username, name) : null;
    }
    // The platform knows a member only by their credentials.
    const password = this.loggedSessionService.getMyCredentialsFromCache()?.password ?? '';
    const check = await firstValueFrom(this.loginService.checkUser({ usernameOrEmail: name, password }, true));
    return check === null || check === ApiResultMarker.SERVER_IN_MAINTENANCE ? null : isAccepted(check);
  }

  /** What the lost answer would have said. */
  found(hasName: boolean, newUsername: string): UseCaseResult | null {
    if (!hasName) return null;
    if (this.loggedSessionService.getMyDetails().isTesklinkUser) void this.rememberTesklinkUsername(newUsername.trim());
    void this.biometricsService.followChange(this.former);
    return this.succeed();
  }

  private async changeMyUsernameAndReloadInfo(username: string): Promise<Sent> {
    const result = await this.send(this.apiRoutes.saveUserUsernameUrl(), username);
    if (result.success !== ResponseStatus.SUCCESS) return result;
    return (await this.loggedSessionService.reloadUserDetailsData()) ? result : NO_ANSWER;
  }

  private async changeTesklinkUsername(username: string): Promise<Sent> {
    if (this.utilitiesService.isPersonalizedApp()) return { success: ResponseStatus.PROCESS_CANCELLED };
    if (UtilitiesService.isSandboxEnvironment()) {
      return { success: ResponseStatus.PROCESS_CANCELLED, message: this.translateService.instant('test_mode_not_allowed') };
    }
    const result = await this.send(this.tesklinkApiRoutes.changeUsernameUrl(), username);
    if (result.success === ResponseStatus.SUCCESS) await this.rememberTesklinkUsername(username);
    return result;
  }

  private async send(url: string, username: string): Promise<Sent> {
    const options = { errors: 'error.saveUsername.', read: () => this.succeed() };
    const result = await this.authService.send(url, { username }, options);
    return result.code ? { ...result, refusedField: 'username' } : result;
  }

  private async rememberTesklinkUsername(username: string): Promise<void> {
    this.accountsService.renameAccount(this.loggedSessionService.getMyParentAccountUsername(), username);
    this.loggedSessionService.setMySocialUsername(username);
    await firstValueFrom(this.tesklinkService.refreshTesklinkToken());
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('success.changeUsername.1') };
  }
}
