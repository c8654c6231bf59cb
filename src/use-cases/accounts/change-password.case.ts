import { inject, Service } from '@angular/core';
import { ApiResultMarker } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { TesklinkApiRoutes } from '@app/core/api/tesklink-api-routes';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { isAccepted, LoginService } from '@app/services/sign-in/login.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';

const MIN_LENGTH = 6;

type PasswordField = 'currentPassword' | 'newPassword' | 'repeatPassword';

/** What each refusal is about. */
const REFUSED_FIELDS: Readonly<Record<string, PasswordField>> = {
  'error.signUp.8': 'repeatPassword',
  'mmobile.signUpError.4': 'newPassword',
  'error.changePassword.1': 'currentPassword',
  'error.changePassword.2': 'newPassword',
  'error.changePassword.3': 'newPassword',
  'error.changePassword.4': 'repeatPassword',
  'error_codes.change_social_password.1': 'newPassword',
  'error_codes.change_social_password.2': 'currentPassword',
};

/** Changes the password where the account lives: at the centre, or at the platform for a cross-centre account. */
@Service()
export class ChangePasswordCase {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginService = inject(LoginService);
  private readonly tesklinkApiRoutes = inject(TesklinkApiRoutes);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(newPassword: string, currentPassword: string, repeatPassword: string): Promise<Sent> {
    if (newPassword !== repeatPassword) return this.refuse('error.signUp.8');
    if (newPassword.length < MIN_LENGTH) return this.refuse('mmobile.signUpError.4');
    const result = this.loggedSessionService.getMyDetails().isTesklinkUser
      ? await this.changeTesklinkPassword(newPassword, currentPassword)
      : await this.changeMyPassword(newPassword, currentPassword);
    if (result.success === ResponseStatus.SUCCESS) this.changeCachedPassword(newPassword);
    return result;
  }

  /** Whether the member can sign in with this password now; null when nobody knows. */
  async look(password: string): Promise<boolean | null> {
    const usernameOrEmail = this.loggedSessionService.getMyParentAccountUsername();
    const check = await firstValueFrom(this.loginService.checkUser({ usernameOrEmail, password }, true));
    return check === null || check === ApiResultMarker.SERVER_IN_MAINTENANCE ? null : isAccepted(check);
  }

  /** What the lost answer would have said. */
  found(canSignIn: boolean, newPassword: string): UseCaseResult | null {
    if (!canSignIn) return null;
    this.changeCachedPassword(newPassword);
    return this.succeed();
  }

  private changeMyPassword(newPassword: string, currentPassword: string): Promise<Sent> {
    const params = { password: newPassword, old_password: currentPassword };
    return this.send(this.apiRoutes.saveUserPasswordUrl(), params, 'error.changePassword.');
  }

  private async changeTesklinkPassword(newPassword: string, currentPassword: string): Promise<Sent> {
    if (this.utilitiesService.isPersonalizedApp()) return { success: ResponseStatus.PROCESS_CANCELLED };
    if (UtilitiesService.isSandboxEnvironment()) return this.refuse('test_mode_not_allowed');
    const params = { current_password: currentPassword, new_password: newPassword };
    return this.send(this.tesklinkApiRoutes.changePasswordUrl(), params, 'error_codes.change_social_password.');
  }

  private async send(url: string, params: ApiParams, errors: string): Promise<Sent> {
    const result = await this.authService.send(url, params, { errors, read: () => this.succeed() });
    return { ...result, refusedField: REFUSED_FIELDS[`${errors}${result.code}`] };
  }

  /** The next sign-in on this device must use the new password. */
  private changeCachedPassword(password: string): void {
    const account = this.accountsService.getMyCurrentStoredAccount();
    if (!account) return;
    const former = this.loggedSessionService.getMyCredentialsFromCache();
    const credentials = { usernameOrEmail: this.loggedSessionService.getMyParentAccountUsername(), password };
    this.loggedSessionService.setMyCredentials(credentials);
    this.accountsService.addNewStoredAccount({ ...account, credentials });
    void this.biometricsService.followChange(former);
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('ok.17') };
  }

  private refuse(key: string): UseCaseResult {
    const message = this.translateService.instant(key);
    return { success: ResponseStatus.PROCESS_CANCELLED, message, refusedField: REFUSED_FIELDS[key] };
  }
}
