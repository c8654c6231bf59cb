import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { ApiMethod, ApiResultMarker, ApiStatusCode } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { ApiService, type ApiResult } from '@app/core/api/api.service';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { Network } from '@app/core/device/network';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LanguageService } from '@app/core/language/language.service';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { ApplicationService, type AppDataResult } from '@app/core/session/application.service';
import { LoggedSessionService, type UserLoadResult } from '@app/core/session/logged-session.service';
import { LogoutService } from '@app/core/session/logout.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { TokenService } from '@app/core/storage/token.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { AppVersionThreshold, versionNumber } from '@app/core/updates/update.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import type { Credentials } from '@app/models/accounts/credentials';
import type { LoginAccount, SocialCenterAccounts } from '@app/models/accounts/login-account';
import { LoginAccountBuilder } from '@app/models/accounts/login-account.builder';
import { LoginError, type LoginResult } from '@app/models/accounts/login-error';
import { NO_ID } from '@app/models/accounts/my-ids';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { readFlag, readList, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { UserType } from '@app/models/users/user-type';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { PushOpeningService } from './push-opening.service';
import { SignInModalsService } from './sign-in-modals.service';

/** The member's data, a marker, false when the sign-in was refused, or null when nobody answered. */
export type UserCheck = Reply | ApiResultMarker | false | null;

const BLOCKED_USER_ERROR = 3;
/** All others are staff. */
const MEMBER_TYPES = [UserType.MEMBER, UserType.USER];

const SUCCESS: LoginResult = { success: true, error: LoginError.NO_ERROR };

/**
 * Signs a member in: checks the credentials, remembers the account, sets the session up and shows the first screen with
 * the notices that wait. What is left to do afterwards is told by a `LoginError`.
 */
@Service()
export class LoginService {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly applicationService = inject(ApplicationService);
  private readonly dialogService = inject(DialogService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly languageService = inject(LanguageService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly logoutService = inject(LogoutService);
  private readonly network = inject(Network);
  private readonly notificationsManager = inject(NotificationsManager);
  private readonly pushOpeningService = inject(PushOpeningService);
  private readonly router = inject(Router);
  private readonly routingService = inject(RoutingService);
  private readonly signInModalsService = inject(SignInModalsService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly tokenService = inject(TokenService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /**
   * A change of account keeps the other remembered ones. `onlyStore` remembers the account without entering; `idUser`
   * names the linked account with which a cross-centre member goes on.
   */
  async login(
    credentials: Credentials,
    isChangeAccount = false,
    showAccountChanged = false,
    onlyStore = false,
    idUser: number | null = null,
  ): Promise<LoginResult> {
    const goBack = isChangeAccount ? this.keepSession() : null;
    this.loaderService.incrementCounter();
    const check = await firstValueFrom(this.checkUser(credentials, isChangeAccount));
    if (isAccepted(check)) {
      const result = await this.processSuccessCheckUser(
        check,
        credentials,
        isChangeAccount,
        showAccountChanged,
        onlyStore,
        idUser,
      );
      return hasBegun(result) ? result : this.undoSession(result, goBack);
    }
    this.loaderService.decrementCounter();
    if (typeof check === 'string') return failure(errorOfMarker(check));
    if (check === null && !(await this.network.isConnected())) this.toasterService.showErrorMessage('connection_error');
    if (isChangeAccount) {
      void this.dialogService.showErrorMessage(this.translateService.instant('error_change_account'));
      // Without an answer nobody has refused the account.
      if (check === false) {
        this.accountsService.removeAccountByCredentialsUsername(credentials.usernameOrEmail, credentials.password);
      }
      return failure();
    }
    return failure(check === false && this.router.url !== RoutePath.LOGIN ? LoginError.STANDARD_LOGOUT : LoginError.NO_ERROR);
  }

  /** When the server accepts the credentials, the storage is made ready for the new session. */
  checkUser(credentials: Credentials, isChangeAccount: boolean): Observable<UserCheck> {
    const params = {
      username: credentials.usernameOrEmail,
      password: credentials.password,
      platform: this.utilitiesService.isIosPlatform() ? 'iphone' : 'android',
      id_application: this.utilitiesService.isPersonalizedApp() ? customization.filterApp : undefined,
    };
    return this.apiService
      .callApi(this.apiRoutes.checkUserUrl(), ApiMethod.POST, params)
      .pipe(map((result) => this.readUserCheck(result, credentials, isChangeAccount)));
  }

  async processSuccessCheckUser(
    data: Reply,
    credentials: Credentials,
    isChangeAccount: boolean,
    showAccountChanged = false,
    onlyStore = false,
    idUser: number | null = null,
  ): Promise<LoginResult> {
    const user: Reply = data['user'];
    const isTesklinkUser = readFlag(user['is_tesklink_user']);
    const groups = isTesklinkUser ? await this.loadCenterGroups(user) : [];
    this.rememberAccount(user, credentials, isTesklinkUser, groups);
    const builder = new LoginAccountBuilder();
    if (!isTesklinkUser) {
      const fields = new CustomFormBuilder().createRequiredFields(user['required_fields']);
      const { token, recovery_token: recoveryToken } = data;
      const canBeRemoved = readFlag(user['account_can_be_removed']);
      const account = builder.buildAccountDataForLogin(user, false, token, recoveryToken, fields, canBeRemoved);
      return this.continueLoginProcess(account, showAccountChanged, onlyStore);
    }
    if (onlyStore) {
      this.loaderService.decrementCounter();
      return SUCCESS;
    }
    if (!showAccountChanged && !idUser) return this.prepareAndGoToTesklinkCentersView(isChangeAccount, groups);
    const linkedUser = findLinkedUser(user, idUser);
    if (!linkedUser) {
      this.loaderService.decrementCounter();
      return failure(LoginError.GO_TO_SELECT_SOCIAL_CENTER);
    }
    const fields = new CustomFormBuilder().createRequiredFields(linkedUser['required_fields']);
    const { token, recovery_token: recoveryToken } = linkedUser;
    const account = builder.buildAccountDataForLogin(linkedUser, true, token, recoveryToken, fields);
    return this.continueLoginProcess(account, showAccountChanged);
  }

  /** Enters at once where there is only one account to enter with; else the member chooses. */
  async prepareAndGoToTesklinkCentersView(isChangeAccount: boolean, groups: SocialCenterAccounts[]): Promise<LoginResult> {
    const onlyGroup = groups.length === 1 ? groups[0] : null;
    const [account, ...others] = onlyGroup?.linkedAccounts ?? [];
    if (account && !others.length && !account.isBlockedFromApp) return this.continueLoginProcess(account);
    this.routingService.goToSelectSocialCenter(!isChangeAccount);
    this.loaderService.decrementCounter();
    if (!onlyGroup || !others.length) return SUCCESS;
    const chosen = await this.tesklinkService.getLinkedAccountUser(onlyGroup);
    if (!chosen) return SUCCESS;
    this.loaderService.incrementCounter();
    return this.continueLoginProcess(chosen);
  }

  /** The caller has taken a count of the overlay; it is given back before the first screen shows. */
  async continueLoginProcess(account: LoginAccount, showAccountChanged = false, onlyRegister = false): Promise<LoginResult> {
    const { userDetails, error } = await this.startSession(account, onlyRegister).finally(() =>
      this.loaderService.decrementCounter(),
    );
    if (!userDetails) return failure(error);
    if (showAccountChanged) {
      void this.dialogService.showMessage(`${this.translateService.instant('accountChanged')}: ${userDetails.username}`);
      this.routingService.goToNotificationsCenter();
    } else {
      this.routingService.goToDashboard();
    }
    const modalsNeededData = SignInModalsService.getModalsNeededData(userDetails, account);
    if (await this.signInModalsService.openModals(modalsNeededData)) return SUCCESS;
    return failure(account.isTesklinkUser ? LoginError.GO_TO_SELECT_SOCIAL_CENTER : LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT);
  }

  /** Takes the first remembered account that the server accepts. Those that it refuses stay remembered. */
  async tryLoginWithAnyCachedAccount(): Promise<LoginResult> {
    const accounts = this.accountsService.getStoredAccounts();
    if (!accounts.length) return failure(LoginError.STANDARD_LOGOUT);
    this.loaderService.incrementCounter();
    for (const { credentials } of accounts) {
      const check = await firstValueFrom(this.checkUser(credentials, true));
      if (isAccepted(check)) return this.processSuccessCheckUser(check, credentials, true);
      if (typeof check === 'string') {
        this.loaderService.decrementCounter();
        return failure(errorOfMarker(check));
      }
    }
    this.loaderService.decrementCounter();
    return failure();
  }

  async loadUserDataForLoginOnMainTs(): Promise<UserLoadResult> {
    const { idUser, idApplication } = this.loggedSessionService.getMyIds();
    if ([idUser, idApplication].some((id) => !id || id === NO_ID)) {
      return { success: false, userDetails: null, error: LoginError.STANDARD_LOGOUT };
    }
    this.loaderService.incrementCounter();
    return firstValueFrom(this.loggedSessionService.loadMyDataFromAPI(idUser, idApplication)).finally(() =>
      this.loaderService.decrementCounter(),
    );
  }

  getApplication(idApplication: number, silent = false): Observable<AppDataResult> {
    return this.applicationService.getApplication(idApplication, silent);
  }

  saveAppDataByApiResponse(result: ApiResult): AppDataResult {
    return this.applicationService.saveAppDataByApiResponse(result);
  }

  /** Listens for pushes that arrive and for those that the member taps. */
  addListenerForOpenNotificationEvent(): Promise<void> {
    return this.pushOpeningService.listen((credentials, idUser) => this.login(credentials, true, true, false, idUser));
  }

  private readUserCheck(result: ApiResult, credentials: Credentials, isChangeAccount: boolean): UserCheck {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
    if (result === null || ApiService.isMarker(result)) return result;
    if (result['error'] || result['status'] === ApiStatusCode.BAD_REQUEST) {
      if (Number(result['error']) === BLOCKED_USER_ERROR) {
        void this.dialogService.showErrorMessage(this.translateService.instant('blocked_user'));
      } else if (!isChangeAccount) {
        this.toasterService.showErrorMessage('error.1');
      }
      return false;
    }
    const data: Reply | undefined = result['data'];
    if (!data?.['user']) {
      this.toasterService.showErrorMessage();
      return null;
    }
    const user = this.keepAllowedUser(data['user']);
    if (!user) {
      this.toasterService.showErrorMessage('only_users_allowed');
      return false;
    }
    this.localStorageService.resetLocalStorageService(!isChangeAccount);
    if (readFlag(user['is_tesklink_user'])) this.tokenService.setSocialTokens(user['jwt_token'], user['refresh_token']);
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.LOGIN);
    this.loggedSessionService.setMyCredentials(credentials);
    return { ...data, user };
  }

  /** Null for staff, and in a personalized edition for a cross-centre member who may not enter its centre. */
  private keepAllowedUser(user: Reply): Reply | null {
    if (!readFlag(user['is_tesklink_user'])) return MEMBER_TYPES.includes(Number(user['id_type_of_user'])) ? user : null;
    if (!this.utilitiesService.isPersonalizedApp()) return user;
    const center = readList(user['applications']).find(
      (application) =>
        Number(application['id_application']) === customization.filterApp && !readFlag(application['is_blocked_from_app']),
    );
    return center ? { ...user, applications: [center] } : null;
  }

  private async loadCenterGroups(user: Reply): Promise<SocialCenterAccounts[]> {
    this.loggedSessionService.setMySocialUsername(readText(user['username']));
    const centers = await firstValueFrom(this.tesklinkService.getSocialCenters());
    return readList(user['applications']).flatMap((application) => {
      const center = centers.find(({ idCenter }) => idCenter === Number(application['id_application']));
      if (!center) return [];
      const { name, address, idCenter } = center;
      return [new LoginAccountBuilder().buildSocialAccountDataForLogin(name, address, idCenter, application['users'])];
    });
  }

  private rememberAccount(user: Reply, credentials: Credentials, isTesklinkUser: boolean, groups: SocialCenterAccounts[]): void {
    const username = readText(user['username']);
    if (this.accountsService.accountExists(username)) return;
    const account = new StoredAccount(
      readText(user['avatar']),
      username,
      credentials,
      isTesklinkUser ? null : Number(user['id_application']),
      isTesklinkUser ? '' : readText(user['application_name']),
      isTesklinkUser ? null : Number(user['id_user']),
      readText(user['full_name']) || username,
      isTesklinkUser,
      isTesklinkUser ? readText(user['id_social_user']) : '',
      groups,
    );
    this.accountsService.addNewStoredAccount(account, true);
  }

  /** Gives the way back to the member who is signed in, if any. */
  private keepSession(): (() => void) | null {
    const details = this.loggedSessionService.getMyDetailsFromCache();
    const center = this.applicationService.getApplicationDataFromCache();
    if (!details) return null;
    const restore = this.localStorageService.keepSession();
    return () => {
      restore();
      // Both tell what shows them.
      this.loggedSessionService.setMyDetails(details);
      if (center) ApplicationService.setAppData(center);
    };
  }

  /** A session that broke off before its first screen: the member who was there goes on, else nobody is signed in. */
  private undoSession(result: LoginResult, goBack: (() => void) | null): LoginResult {
    const isFailure = result.error === LoginError.STANDARD_LOGOUT;
    if (!goBack) {
      // A failure ends with a logout, which needs to know whose.
      if (!isFailure) this.localStorageService.resetLocalStorageService(false);
      return result;
    }
    goBack();
    if (!isFailure) return result;
    void this.dialogService.showErrorMessage(this.translateService.instant('error_change_account'));
    return failure();
  }

  /** Everything of the new session that the first screen needs. */
  private async startSession(account: LoginAccount, onlyRegister: boolean): Promise<Omit<UserLoadResult, 'success'>> {
    const { idApplication, idUser } = account;
    this.setLocalStorageData(account);
    void this.logoutService.closeModals();
    this.notificationsManager.removeListeners();
    await this.registerForPush(account);
    void this.addListenerForOpenNotificationEvent();
    if (onlyRegister) return { userDetails: null, error: LoginError.NO_ERROR };

    const [{ userDetails, error }, center] = await Promise.all([
      firstValueFrom(this.loggedSessionService.loadMyDataFromAPI(idUser, idApplication, true)),
      firstValueFrom(this.getApplication(idApplication)),
      // They wait on the device for the member's choice.
      firstValueFrom(this.languageService.getLanguages()),
    ]);
    if (!userDetails) return { userDetails, error: error || LoginError.STANDARD_LOGOUT };
    if (!center.appData) {
      return { userDetails: null, error: center.error === LoginError.STANDARD_LOGOUT ? center.error : LoginError.NO_ERROR };
    }
    this.featureFlagsService.loadUndoneFeatureFlags(idApplication).subscribe();
    if (userDetails.isTesklinkUser) {
      this.loggedSessionService.saveUserConnection(idApplication, idUser).subscribe();
      await this.accountsService.addLinkedAccountOnSocial(account);
    }
    await this.languageService.getLanguageDataForLogin(userDetails.idLanguage);
    return { userDetails, error: LoginError.NO_ERROR };
  }

  /** The ids come before the member's record, so that the centre can be asked for beside it. */
  private setLocalStorageData({ idApplication, idUser, isTesklinkUser, jwtToken, recoveryToken }: LoginAccount): void {
    this.tokenService.setSportTokens(jwtToken, recoveryToken);
    this.loggedSessionService.setMyDetails({ ...this.loggedSessionService.getMyDetails(true), idApplication, idUser });
    this.loggedSessionService.changeTesklinkValue(isTesklinkUser);
  }

  private async registerForPush({ idUser, idApplication }: LoginAccount): Promise<void> {
    const version = this.utilitiesService.getAppVersionFromCache();
    if (version && versionNumber(version) < AppVersionThreshold.SOCIAL_ACCOUNTS_REFACTOR) return;
    try {
      await this.notificationsManager.initPush(idUser, idApplication);
    } catch (failure) {
      // A device that takes no pushes still signs in.
      errorAgent.track(failure);
    }
  }
}

function failure(error = LoginError.NO_ERROR): LoginResult {
  return { success: false, error };
}

/** The first screen has shown: what is left to do is the member's own choice. */
function hasBegun({ success, error }: LoginResult): boolean {
  return success || error === LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT || error === LoginError.GO_TO_SELECT_SOCIAL_CENTER;
}

function isAccepted(check: UserCheck): check is Reply {
  return typeof check === 'object' && check !== null;
}

function errorOfMarker(marker: ApiResultMarker): LoginError {
  return marker === ApiResultMarker.SERVER_IN_MAINTENANCE ? LoginError.SERVER_IN_MAINTENANCE : LoginError.STANDARD_LOGOUT;
}

function findLinkedUser(user: Reply, idUser: number | null): Reply | null {
  for (const application of readList(user['applications'])) {
    const linkedUser = readList(application['users']).find((entry) => Number(entry['id_user']) === idUser);
    if (linkedUser) return { ...linkedUser, id_application: application['id_application'] };
  }
  return null;
}
