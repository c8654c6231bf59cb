import { inject, Service } from '@angular/core';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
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

/** Starts logins and logouts for the pages, and does what a login has left to do. */
@Service()
export class LoginAndLogoutBridgeService {
  private readonly accountsService = inject(AccountsService);
  private readonly applicationService = inject(ApplicationService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginService = inject(LoginService);
  private readonly logoutService = inject(LogoutService);
  private readonly notificationsManager = inject(NotificationsManager);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly utilitiesService = inject(UtilitiesService);

  private accountChange: Promise<void> | null = null;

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

  async continueLoginProcessWithSelectedSocialAccount(account: LoginAccount): Promise<void> {
    this.loaderService.incrementCounter();
    const { error } = await this.loginService.continueLoginProcess(account);
    // The session at that centre did not begin: the member may choose another one.
    if (error === LoginError.STANDARD_LOGOUT) this.toasterService.showErrorMessage();
    else await this.manageLoginError(error);
  }

  async standardLogout(): Promise<void> {
    await this.logoutService.logOut(false);
  }

  /** A cross-centre member who has left one centre goes on at another. */
  async logOutOnDeleteAccount(): Promise<void> {
    const groups = this.accountsService.getMyCurrentStoredAccount()?.socialLinkedAccountsByCenter ?? [];
    const hasLinkedAccounts = groups.some(({ linkedAccounts }) => linkedAccounts.length);
    const goesOn = hasLinkedAccounts && this.loggedSessionService.getMyDetails().isTesklinkUser;
    await this.manageLoginError(goesOn ? LoginError.GO_TO_SELECT_SOCIAL_CENTER : LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT);
  }

  /** Forgets the current account. Asked several times at once, it still forgets only one. */
  logoutButTryToLoginWithOtherAccount(): Promise<void> {
    this.accountChange ??= this.changeToOtherAccount().finally(() => (this.accountChange = null));
    return this.accountChange;
  }

  async manageLoginError(error: LoginError): Promise<void> {
    switch (error) {
      case LoginError.STANDARD_LOGOUT:
        await this.standardLogout();
        return;
      case LoginError.GO_TO_SELECT_SOCIAL_CENTER:
        // A personalized edition has one centre, and no page to choose another.
        if (this.utilitiesService.isPersonalizedApp()) void this.logoutButTryToLoginWithOtherAccount();
        else this.routingService.goToSelectSocialCenter();
        return;
      case LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT:
        void this.logoutButTryToLoginWithOtherAccount();
    }
  }

  standardGetApplication(idApplication: number, silent = false): Observable<AppData | null> {
    return this.applicationService.standardGetApplication(idApplication, silent);
  }

  /** Goes on with the first remembered account that the server accepts, or waits for a member at the login page. */
  async enterWithRememberedAccount(): Promise<void> {
    const session = sessionIdentity.current;
    const { success, error } = await this.loginService.tryLoginWithAnyCachedAccount();
    if (success) return;
    // That member has refused a notice too.
    if (error === LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT) return this.changeToOtherAccount();
    if (error === LoginError.GO_TO_SELECT_SOCIAL_CENTER) return this.manageLoginError(error);
    // A tapped push may have signed in an account in the meantime.
    if (session === sessionIdentity.current) this.endSession();
  }

  private async changeToOtherAccount(): Promise<void> {
    await this.logoutService.logOut(true);
    await this.enterWithRememberedAccount();
  }

  /** Nobody else could enter: the member who has left must not stay signed in. */
  private endSession(): void {
    this.notificationsManager.removeListeners();
    this.localStorageService.resetLocalStorageService(false);
    this.routingService.goToLogin();
  }
}
