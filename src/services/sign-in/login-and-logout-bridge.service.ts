import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LogoutService } from '@app/core/session/logout.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { Credentials } from '@app/models/accounts/credentials';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { LoginError } from '@app/models/accounts/login-error';
import type { AppData } from '@app/models/center/app-data';
import type { Observable } from 'rxjs';
import { LoginService } from './login.service';

/** Starts logins and logouts for pages, and handles the `LoginError` of a login. */
@Service()
export class LoginAndLogoutBridgeService {
  private readonly accountsService = inject(AccountsService);
  private readonly applicationService = inject(ApplicationService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginService = inject(LoginService);
  private readonly logoutService = inject(LogoutService);
  private readonly routingService = inject(RoutingService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** Of the session that it ends. */
  private accountChange: { session: string | null; isDone: Promise<void> } | null = null;

  async standardLogin(
    credentials: Credentials,
    isChangeAccount = false,
    showAccountChanged = false,
    onlyStore = false,
    idUser: number | null = null,
  ): Promise<boolean> {
    const { success, error } = await this.loginService.login(credentials, isChangeAccount, showAccountChanged, onlyStore, idUser);
    void this.manageLoginError(error);
    return success;
  }

  /** Whether a login failed because of its user name or password. */
  hasRefused(credentials: Credentials): boolean {
    return this.loginService.refusedCredentials === credentials;
  }

  async continueLoginProcessWithSelectedSocialAccount(account: LoginAccount): Promise<void> {
    this.loaderService.incrementCounter();
    const { error } = await this.loginService.continueLoginProcess(account);
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    // The tokens of a linked account run out unnoticed. The password brings new ones, and what keeps failing is told.
    if (error === LoginError.STANDARD_LOGOUT && credentials) {
      await this.standardLogin(credentials, true, false, false, account.idUser);
    } else {
      await this.manageLoginError(error);
    }
  }

  async standardLogout(): Promise<void> {
    await this.logoutService.logOut(false);
  }

  /** After deleting an account at one centre, a cross-centre member chooses another centre. */
  async logOutOnDeleteAccount(): Promise<void> {
    const groups = this.accountsService.getMyCurrentStoredAccount()?.socialLinkedAccountsByCenter ?? [];
    const hasLinkedAccounts = groups.some(({ linkedAccounts }) => linkedAccounts.length);
    const goesOn = hasLinkedAccounts && this.loggedSessionService.getMyDetails().isTesklinkUser;
    await this.manageLoginError(goesOn ? LoginError.GO_TO_SELECT_SOCIAL_CENTER : LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT);
  }

  /**
   * Removes the current account and signs in with another one. Simultaneous calls remove only one account. That one can be left
   * too while its sign-in still has something to show.
   */
  logoutButTryToLoginWithOtherAccount(): Promise<void> {
    const session = sessionIdentity.current;
    if (this.accountChange?.session === session) return this.accountChange.isDone;
    const isDone = this.changeToOtherAccount().finally(() => {
      if (this.accountChange?.isDone === isDone) this.accountChange = null;
    });
    this.accountChange = { session, isDone };
    return isDone;
  }

  async manageLoginError(error: LoginError): Promise<void> {
    switch (error) {
      case LoginError.STANDARD_LOGOUT:
        await this.standardLogout();
        return;
      case LoginError.GO_TO_SELECT_SOCIAL_CENTER:
        // A personalized edition has only one centre, and no page to choose another.
        if (this.utilitiesService.isPersonalizedApp()) void this.logoutButTryToLoginWithOtherAccount();
        else {
          // The account at the centre is gone, or the member has refused what it asks for.
          this.localStorageService.deleteDeprecatedValuesOnSocialChangeAccount();
          this.routingService.goToSelectSocialCenter();
        }
        return;
      case LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT:
        void this.logoutButTryToLoginWithOtherAccount();
    }
  }

  standardGetApplication(idApplication: number, silent = false): Observable<AppData | null> {
    return this.applicationService.standardGetApplication(idApplication, silent);
  }

  /** Signs in with the first stored account that the server accepts, or opens the login page. */
  async enterWithRememberedAccount(): Promise<void> {
    const session = sessionIdentity.current;
    const { success, error } = await this.loginService.tryLoginWithAnyCachedAccount();
    if (success) return;
    // That member has refused a required modal too.
    if (error === LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT) return this.changeToOtherAccount();
    if (error === LoginError.GO_TO_SELECT_SOCIAL_CENTER) return this.manageLoginError(error);
    // No other account could sign in: ends the session of the previous one, unless a tapped push has signed in meanwhile.
    if (session === sessionIdentity.current) this.logoutService.radicalLogout(true);
  }

  private async changeToOtherAccount(): Promise<void> {
    await this.logoutService.logOut(true);
    await this.enterWithRememberedAccount();
  }
}
