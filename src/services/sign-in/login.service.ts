import { inject, Service } from '@angular/core';
import { ApiMethod, ApiResultMarker, ApiStatusCode } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { ApiService, type ApiResult } from '@app/core/api/api.service';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { Network } from '@app/core/device/network';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LanguageService } from '@app/core/language/language.service';
import { glance } from '@app/core/loading/changes';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { AccountsService, isSameName } from '@app/core/session/accounts.service';
import { ApplicationService, type AppDataResult } from '@app/core/session/application.service';
import { LoggedSessionService, type UserLoadResult } from '@app/core/session/logged-session.service';
import { LogoutService } from '@app/core/session/logout.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { passwordStore } from '@app/core/storage/password-store';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { StorageKey } from '@app/core/storage/storage-key';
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
import type { UserDetails } from '@app/models/accounts/user-details';
import type { CenterAddress } from '@app/models/center/app-data';
import { readFlag, readList, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { UserType } from '@app/models/users/user-type';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { NextBookingsRequest } from '../bookings/next-bookings-request';
import { PushOpeningService } from './push-opening.service';
import { SignInModalsService } from './sign-in-modals.service';

export enum Refusal {
  CREDENTIALS,
  /** A blocked account or one of the staff. Its message has already been shown. */
  ACCOUNT,
}

/** The member's data, a marker, a refusal, or null when the request failed. */
export type UserCheck = Reply | ApiResultMarker | Refusal | null;

const BLOCKED_USER_ERROR = 3;
/** All other types are staff. */
const MEMBER_TYPES = [UserType.MEMBER, UserType.USER];

const NO_ADDRESS: CenterAddress = { street: '', town: '', postalCode: '', country: '' };

/** The member's record when the session was started, else the error. */
type SessionStart =
  { userDetails: UserDetails; session: string | null; modalsClosed: Promise<void> } | { userDetails: null; error: LoginError };

const SUCCESS: LoginResult = { success: true, error: LoginError.NO_ERROR };

/**
 * Signs a member in: checks the credentials, loads the data of the first page, and only then replaces the previous session, in
 * one step. A failed sign-in changes nothing. The `LoginError` says what the caller must do next.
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
  private readonly nextBookingsRequest = inject(NextBookingsRequest);
  private readonly notificationsManager = inject(NotificationsManager);
  private readonly pushOpeningService = inject(PushOpeningService);
  private readonly routingService = inject(RoutingService);
  private readonly signInModalsService = inject(SignInModalsService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly tokenService = inject(TokenService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** The last ones that the server didn't accept. */
  refusedCredentials: Credentials | null = null;

  /** `onlyStore` stores the account without signing in. `idUser` selects the linked account of a cross-centre member. */
  async login(
    given: Credentials,
    isChangeAccount = false,
    showAccountChanged = false,
    onlyStore = false,
    idUser: number | null = null,
  ): Promise<LoginResult> {
    const credentials = isChangeAccount ? await this.accountsService.renewCredentials(given) : given;
    // The key store could not be read: the server would refuse the account, which would then be removed.
    if (!credentials.password) {
      this.showChangeFailure();
      return failure();
    }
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
      // No session was started, so there is none to end.
      if (result.error !== LoginError.STANDARD_LOGOUT) return result;
      if (isChangeAccount) this.showChangeFailure();
      else this.toasterService.showErrorMessage();
      return { ...failure(), isUnanswered: true };
    }
    this.loaderService.decrementCounter();
    if (check === Refusal.CREDENTIALS) this.refusedCredentials = given;
    if (typeof check === 'string') return failure(errorOfMarker(check));
    if (check === null && !(await this.network.isConnected())) this.toasterService.showErrorMessage('connection_error');
    if (isChangeAccount) {
      if (check !== Refusal.ACCOUNT) this.showChangeFailure();
      // After a network error the account stays stored.
      if (check !== null) {
        this.accountsService.removeAccountByCredentialsUsername(credentials.usernameOrEmail, credentials.password);
        void this.notificationsManager.unregisterFormerMembers();
      }
    }
    return check === null ? { ...failure(), isUnanswered: true } : failure();
  }

  checkUser(credentials: Credentials, isChangeAccount: boolean): Observable<UserCheck> {
    const params = {
      username: credentials.usernameOrEmail,
      password: credentials.password,
      platform: this.utilitiesService.isIosPlatform() ? 'iphone' : 'android',
      id_application: this.utilitiesService.isPersonalizedApp() ? customization.filterApp : undefined,
    };
    return this.apiService
      .callApi(this.apiRoutes.checkUserUrl(), ApiMethod.POST, params)
      .pipe(map((result) => this.readUserCheck(result, isChangeAccount)));
  }

  /** `isUnasked`: the member has not chosen this account, and must be told whose it is. */
  async processSuccessCheckUser(
    data: Reply,
    credentials: Credentials,
    isChangeAccount: boolean,
    showAccountChanged = false,
    onlyStore = false,
    idUser: number | null = null,
    isUnasked = false,
  ): Promise<LoginResult> {
    const user: Reply = data['user'];
    const isTesklinkUser = readFlag(user['is_tesklink_user']);
    const groups = isTesklinkUser ? await this.loadCenterGroups(user) : [];
    if (!groups) {
      this.loaderService.decrementCounter();
      return failure(LoginError.STANDARD_LOGOUT);
    }
    const builder = new LoginAccountBuilder();
    const storeSignIn = () => this.storeSignIn(user, credentials, groups);
    if (!isTesklinkUser) {
      const fields = new CustomFormBuilder().createRequiredFields(user['required_fields']);
      const { token, recovery_token: recoveryToken } = data;
      const canBeRemoved = readFlag(user['account_can_be_removed']);
      const account = builder.buildAccountDataForLogin(user, false, token, recoveryToken, fields, canBeRemoved);
      if (!onlyStore) return this.continueLoginProcess(account, showAccountChanged, storeSignIn, isUnasked);
      await this.connectPush(account, token);
    }
    if (onlyStore) {
      this.rememberAccount(user, credentials, groups);
      this.loaderService.decrementCounter();
      return SUCCESS;
    }
    if (!showAccountChanged && !idUser) {
      return this.prepareAndGoToTesklinkCentersView(isChangeAccount, groups, storeSignIn, isUnasked);
    }
    const linkedUser = findLinkedUser(user, idUser);
    if (!linkedUser || readFlag(linkedUser['is_blocked_from_app'])) {
      // It was deleted elsewhere, or the centre has blocked it: the session goes on, and the list of centres follows.
      this.rememberAccount(user, credentials, groups);
      this.loaderService.decrementCounter();
      void this.dialogService.showErrorMessage(this.translateService.instant(linkedUser ? 'blocked_user' : 'account_is_gone'));
      return failure();
    }
    const fields = new CustomFormBuilder().createRequiredFields(linkedUser['required_fields']);
    const { token, recovery_token: recoveryToken } = linkedUser;
    const account = builder.buildAccountDataForLogin(linkedUser, true, token, recoveryToken, fields);
    return this.continueLoginProcess(account, showAccountChanged, storeSignIn);
  }

  /**
   * Signs in at once when there is only one linked account; otherwise the member chooses one. A personalized edition has no
   * page to choose a centre: there the modal opens over the current page, and closing it changes nothing.
   */
  async prepareAndGoToTesklinkCentersView(
    isChangeAccount: boolean,
    groups: SocialCenterAccounts[],
    storeSignIn: () => void,
    isUnasked = false,
  ): Promise<LoginResult> {
    const onlyGroup = groups.length === 1 ? groups[0] : null;
    const [account, ...others] = onlyGroup?.linkedAccounts ?? [];
    if (account && !others.length && !account.isBlockedFromApp) {
      return this.continueLoginProcess(account, false, storeSignIn, isUnasked);
    }
    const hasCenterPage = !this.utilitiesService.isPersonalizedApp();
    if (hasCenterPage) {
      storeSignIn();
      this.routingService.goToSelectSocialCenter();
      if (isUnasked) void this.tellAccount(this.loggedSessionService.getMyParentAccountUsername());
    }
    this.loaderService.decrementCounter();
    const chosen = onlyGroup && others.length ? await this.tesklinkService.getLinkedAccountUser(onlyGroup) : null;
    if (!chosen) return hasCenterPage ? SUCCESS : failure();
    this.loaderService.incrementCounter();
    return this.continueLoginProcess(chosen, false, hasCenterPage ? undefined : storeSignIn);
  }

  /**
   * Expects that the caller has incremented the loader, and decrements it before the first page opens. `storeSignIn` prepares
   * the storage for the new session; by default it keeps the cross-centre account and changes the centre.
   */
  async continueLoginProcess(
    account: LoginAccount,
    showAccountChanged = false,
    storeSignIn = () => this.localStorageService.deleteDeprecatedValuesOnSocialChangeAccount(),
    isUnasked = false,
  ): Promise<LoginResult> {
    const start = await this.startSession(account, storeSignIn, !showAccountChanged).finally(() =>
      this.loaderService.decrementCounter(),
    );
    if (!start.userDetails) return failure(start.error);
    const { modalsClosed, session, userDetails } = start;
    // Another member has signed in in the meantime.
    if (session !== sessionIdentity.current) return SUCCESS;
    const told = showAccountChanged || isUnasked ? this.tellAccount(userDetails.username) : null;
    if (showAccountChanged) this.routingService.goToNotificationsCenter();
    else this.routingService.goToDashboard();
    // The requests of the first page come first. A hidden tab closes its modals when it is visible again. Whoever answers the next
    // modals must know whose account it is.
    await Promise.all([this.apiService.idle(), modalsClosed, told]);
    if (session !== sessionIdentity.current) return SUCCESS;
    this.nextBookingsRequest.forget();
    this.featureFlagsService.loadUndoneFeatureFlags(account.idApplication).subscribe();
    void this.notificationsManager.unregisterFormerMembers();
    const modalsNeededData = SignInModalsService.getModalsNeededData(userDetails, account);
    if (await this.signInModalsService.openModals(modalsNeededData)) return SUCCESS;
    return failure(account.isTesklinkUser ? LoginError.GO_TO_SELECT_SOCIAL_CENTER : LoginError.TRY_TO_LOGIN_WITH_OTHER_ACCOUNT);
  }

  /**
   * Signs in with the first stored account that the server accepts, starting with the account of a session whose records
   * were lost; any other is told. Refused accounts stay stored. Without an answer the next account is not tried.
   */
  async tryLoginWithAnyCachedAccount(): Promise<LoginResult> {
    const last = this.loggedSessionService.getMyCredentialsFromCache();
    // Accounts can share an e-mail address.
    const isLast = ({ credentials: { usernameOrEmail, password } }: StoredAccount) =>
      usernameOrEmail === last?.usernameOrEmail && password === last.password;
    const accounts = this.accountsService.getStoredAccounts().sort((one, other) => Number(isLast(other)) - Number(isLast(one)));
    if (!accounts.length) return failure(LoginError.STANDARD_LOGOUT);
    this.loaderService.incrementCounter();
    for (const account of accounts) {
      const credentials = await this.accountsService.renewCredentials(account.credentials);
      if (!credentials.password) continue;
      const check = await firstValueFrom(this.checkUser(credentials, true));
      if (isAccepted(check)) return this.processSuccessCheckUser(check, credentials, true, false, false, null, !isLast(account));
      if (check === Refusal.CREDENTIALS || check === Refusal.ACCOUNT) continue;
      this.loaderService.decrementCounter();
      return failure(check === null ? LoginError.NO_ERROR : errorOfMarker(check));
    }
    this.loaderService.decrementCounter();
    return failure();
  }

  /**
   * Stores at which centres a cross-centre member has accounts now, and which are blocked: other devices and the centres change that.
   * Without an answer all stays as it is, and nothing is said.
   */
  async renewCenters(): Promise<void> {
    const session = sessionIdentity.current;
    const known = this.loggedSessionService.getMyCredentialsFromCache();
    const credentials = known && (await this.accountsService.renewCredentials(known));
    if (!credentials?.password) return;
    const check = await glance(() => this.checkUser(credentials, true));
    if (!isAccepted(check)) return;
    const groups = await this.loadCenterGroups(check['user']);
    if (!groups || session !== sessionIdentity.current) return;
    // Nothing else: the member may have changed name or password meanwhile.
    this.accountsService.updateAccount(this.loggedSessionService.getMyParentAccountUsername(), {
      socialLinkedAccountsByCenter: groups,
    });
  }

  /** Without the loading overlay: the member can already use the stored data. */
  async loadUserDataForLoginOnMainTs(): Promise<UserLoadResult> {
    const { idUser, idApplication } = this.loggedSessionService.getMyIds();
    if ([idUser, idApplication].some((id) => !id || id === NO_ID)) {
      return { success: false, userDetails: null, error: LoginError.STANDARD_LOGOUT };
    }
    return firstValueFrom(this.loggedSessionService.loadMyDataFromAPI(idUser, idApplication));
  }

  getApplication(idApplication: number, silent = false): Observable<AppDataResult> {
    return this.applicationService.getApplication(idApplication, silent);
  }

  saveAppDataByApiResponse(result: ApiResult): AppDataResult {
    return this.applicationService.saveAppDataByApiResponse(result);
  }

  /** Handles received and tapped push notifications. */
  addListenerForOpenNotificationEvent(): Promise<void> {
    return this.pushOpeningService.listen((credentials, idUser) => this.login(credentials, true, true, false, idUser));
  }

  private readUserCheck(result: ApiResult, isChangeAccount: boolean): UserCheck {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
    if (result === null || ApiService.isMarker(result)) return result;
    if (result['error'] || result['status'] === ApiStatusCode.BAD_REQUEST) {
      if (Number(result['error']) === BLOCKED_USER_ERROR) {
        void this.dialogService.showErrorMessage(this.translateService.instant('blocked_user'));
        return Refusal.ACCOUNT;
      }
      if (!isChangeAccount) this.toasterService.showErrorMessage('error.1');
      return Refusal.CREDENTIALS;
    }
    const data: Reply | undefined = result['data'];
    if (!data?.['user']) {
      this.toasterService.showErrorMessage();
      return null;
    }
    const user = this.keepAllowedUser(data['user']);
    if (!user) {
      this.toasterService.showErrorMessage('only_users_allowed');
      return Refusal.ACCOUNT;
    }
    return { ...data, user };
  }

  /** Returns null for staff, and in a personalized edition for a cross-centre member without access to its centre. */
  private keepAllowedUser(user: Reply): Reply | null {
    if (!readFlag(user['is_tesklink_user'])) return MEMBER_TYPES.includes(Number(user['id_type_of_user'])) ? user : null;
    if (!this.utilitiesService.isPersonalizedApp()) return user;
    const center = readList(user['applications']).find(
      (application) =>
        Number(application['id_application']) === customization.filterApp && !readFlag(application['is_blocked_from_app']),
    );
    const users = readList(center?.['users']).filter((linkedUser) => !readFlag(linkedUser['is_blocked_from_app']));
    return users.length ? { ...user, applications: [{ ...center, users }] } : null;
  }

  /** Null without an answer of the platform, which a personalized edition does not need for its only centre. */
  private async loadCenterGroups(user: Reply): Promise<SocialCenterAccounts[] | null> {
    const ownCenter = { idCenter: customization.filterApp, name: ApplicationService.getCenterName(), address: NO_ADDRESS };
    const centers = this.utilitiesService.isPersonalizedApp()
      ? [ownCenter]
      : await firstValueFrom(this.tesklinkService.getSocialCenters(readText(user['jwt_token'])));
    if (!centers) return null;
    return readList(user['applications']).flatMap((application) => {
      const center = centers.find(({ idCenter }) => idCenter === Number(application['id_application']));
      if (!center) return [];
      const { name, address, idCenter } = center;
      return [new LoginAccountBuilder().buildSocialAccountDataForLogin(name, address, idCenter, application['users'])];
    });
  }

  /** Ends the previous session. Only a cross-centre member has a user name and tokens of the platform. */
  private storeSignIn(user: Reply, credentials: Credentials, groups: SocialCenterAccounts[]): void {
    this.localStorageService.resetLocalStorageService(false);
    this.tokenService.setSocialTokens(readText(user['jwt_token']), readText(user['refresh_token']));
    if (readFlag(user['is_tesklink_user'])) this.loggedSessionService.setMySocialUsername(readText(user['username']));
    this.loggedSessionService.setMyCredentials(credentials);
    this.rememberAccount(user, credentials, groups);
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.LOGIN);
  }

  /** One that is stored keeps its place. All else is told anew: the same name may now be that of a cross-centre account. */
  private rememberAccount(user: Reply, credentials: Credentials, groups: SocialCenterAccounts[]): void {
    const username = readText(user['username']);
    const isTesklinkUser = readFlag(user['is_tesklink_user']);
    const account = StoredAccount.of({
      avatar: readText(user['avatar']),
      username,
      credentials,
      idApplication: isTesklinkUser ? null : Number(user['id_application']),
      centerName: isTesklinkUser ? '' : readText(user['application_name']),
      idUser: isTesklinkUser ? null : Number(user['id_user']),
      fullName: readText(user['full_name']) || username,
      loggedWithSocialAccount: isTesklinkUser,
      idTesklinkUser: isTesklinkUser ? readText(user['id_social_user']) : '',
      socialLinkedAccountsByCenter: groups,
    });
    // Another device may have changed the name.
    const isSameMember = ({ idTesklinkUser, idUser }: StoredAccount) =>
      idTesklinkUser === account.idTesklinkUser && idUser === account.idUser;
    const stored = this.accountsService.getStoredAccounts();
    const known = stored.find((one) => isSameName(one.username, username)) ?? stored.find(isSameMember);
    if (!known) return this.accountsService.addNewStoredAccount(account);
    this.accountsService.updateAccount(known.username, account);
    if (isSameName(known.username, this.loggedSessionService.getMySocialUsernameFromCache()))
      this.loggedSessionService.setMySocialUsername(username);
  }

  private tellAccount(username: string): Promise<void> {
    return this.dialogService.showMessage(dialogMessage(this.translateService, '', {}, [['accountChanged', username]]));
  }

  private showChangeFailure(): void {
    void this.dialogService.showErrorMessage(this.translateService.instant('error_change_account'));
  }

  private async startSession(account: LoginAccount, storeSignIn: () => void, opensDashboard: boolean): Promise<SessionStart> {
    const { idApplication, idUser, jwtToken, recoveryToken } = account;
    // Not awaited: only the dashboard needs them.
    const nextBookings = opensDashboard ? this.nextBookingsRequest.sendEarly(account) : null;
    const [{ userDetails, error }, centerReply] = await Promise.all([
      firstValueFrom(this.loggedSessionService.askForUser(account, jwtToken)),
      firstValueFrom(this.applicationService.askForApplication(idApplication, idUser, jwtToken)),
      // Cached for the choice of language.
      firstValueFrom(this.languageService.getLanguages()),
    ]);
    if (!userDetails) return { userDetails, error: error || LoginError.STANDARD_LOGOUT };
    if (!ApplicationService.isApplication(centerReply)) {
      // Opens the maintenance page if needed.
      const center = this.applicationService.saveAppDataByApiResponse(centerReply);
      return { userDetails: null, error: center.error || LoginError.STANDARD_LOGOUT };
    }

    // No `await` until all records are stored, so that a reload or another tab never finds half a session.
    storeSignIn();
    // Another centre has others. Who needs them asks.
    this.localStorageService.removeStorageData(StorageKey.UNDONE_FEATURE_FLAGS);
    this.tokenService.setSportTokens(jwtToken, recoveryToken);
    this.loggedSessionService.setMyDetails(userDetails);
    this.applicationService.saveAppDataByApiResponse(centerReply);
    if (nextBookings) this.nextBookingsRequest.keep(nextBookings, account);
    const session = sessionIdentity.current;
    const modalsClosed = this.logoutService.closeModals();

    if (userDetails.isTesklinkUser) {
      this.loggedSessionService.saveUserConnection(idApplication, idUser).subscribe();
      await this.accountsService.addLinkedAccountOnSocial(account);
    }
    await Promise.all([
      this.connectPush(account),
      this.languageService.getLanguageDataForLogin(userDetails.idLanguage),
      // After a reload the password must be there.
      passwordStore.settled(),
    ]);
    return { userDetails, session, modalsClosed };
  }

  /** Registers the device for push notifications of this account and starts the listeners. */
  private async connectPush({ idUser, idApplication }: LoginAccount, token?: string): Promise<void> {
    this.notificationsManager.removeListeners();
    const version = this.utilitiesService.getAppVersionFromCache();
    if (!version || versionNumber(version) >= AppVersionThreshold.SOCIAL_ACCOUNTS_REFACTOR) {
      // A failed registration does not stop the sign-in.
      await this.notificationsManager.initPush(idUser, idApplication, false, token).catch((failure) => errorAgent.track(failure));
    }
    void this.addListenerForOpenNotificationEvent();
  }
}

function failure(error = LoginError.NO_ERROR): LoginResult {
  return { success: false, error };
}

export function isAccepted(check: UserCheck): check is Reply {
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
