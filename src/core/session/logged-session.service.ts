import { inject, Service } from '@angular/core';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { LoginError } from '@app/models/accounts/login-error';
import { NO_ID } from '@app/models/accounts/my-ids';
import type { UserDetails } from '@app/models/accounts/user-details';
import { UserDetailsBuilder } from '@app/models/accounts/user-details.builder';
import type { Reply } from '@app/models/common/reply';
import { defer, firstValueFrom, ignoreElements, map, type Observable, tap } from 'rxjs';
import { ApiMethod, ApiResultMarker, REGISTRATION_TYPE } from '../api/api.enumerations';
import { ApiRoutes } from '../api/api-routes';
import { ApiService, type ApiResult } from '../api/api.service';
import { quietly } from '../loading/changes';
import { errorAgent } from '../monitoring/error-agent';
import { ErrorMonitorService } from '../monitoring/error-monitor.service';
import { openedNotification } from '../push/opened-notification';
import { sessionIdentity } from '../storage/session-identity';
import { TokenService } from '../storage/token.service';
import { UtilitiesService } from '../utilities/utilities.service';
import { AccountsService, isSameName } from './accounts.service';
import { ApplicationService } from './application.service';
import { SessionRecords } from './session-records.service';

export interface UserLoadResult {
  success: boolean;
  userDetails: UserDetails | null;
  error: LoginError;
}

/** The signed-in member: the stored records, and their loading from the server. */
@Service()
export class LoggedSessionService extends SessionRecords {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly applicationService = inject(ApplicationService);
  private readonly errorMonitorService = inject(ErrorMonitorService);
  private readonly tokenService = inject(TokenService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** Decided by the stored session: a centre that cannot be loaded does not end it. On a public page nobody is signed in. */
  async isLoggedIn(): Promise<boolean> {
    if (this.routingService.routeIsAnEntryPoint()) return false;
    if (!this.tokenService.getRecoveryTokenFromCache()) return false;
    if (!this.getMyCredentialsFromCache() || !this.getMyDetailsFromCache()) return false;
    const { idUser, idApplication } = this.getMyIds();
    if (idUser === NO_ID || idApplication === NO_ID) return false;
    const session = sessionIdentity.current;
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    return session === sessionIdentity.current && (!center || center.idApplication === idApplication);
  }

  /** A cross-centre member has signed in, but not entered a centre yet. A personalized edition has only one. */
  isChoosingCenter(): boolean {
    if (this.utilitiesService.isPersonalizedApp() || this.member()) return false;
    return this.getMySocialUsernameFromCache() !== '' && this.getMyCredentialsFromCache() !== undefined;
  }

  isSocialSession(): boolean {
    return !this.utilitiesService.isPersonalizedApp() && this.getMyDetails().isTesklinkUser;
  }

  changeTesklinkValue(isTesklinkUser: boolean): void {
    this.setMyDetails({ ...this.getMyDetails(true), isTesklinkUser });
  }

  /** Shows no error of its own: it mostly follows a change that went well, and whoever asks says what came of it. */
  async reloadUserDetailsData(): Promise<boolean> {
    const { idUser, idApplication } = this.getMyIds();
    if ([idUser, idApplication].some((id) => !id || id === NO_ID)) return false;
    return (await firstValueFrom(quietly(this.loadMyDataFromAPI(idUser, idApplication)))).success;
  }

  loadMyDataFromAPI(idUser: number, idApplication: number): Observable<UserLoadResult> {
    const isTesklinkUser = this.accountsService.getMyCurrentStoredAccount()?.loggedWithSocialAccount;
    return this.askForUser({
      idUser,
      idApplication,
      isTesklinkUser: isTesklinkUser ?? this.getMyDetails(true).isTesklinkUser,
    }).pipe(
      tap(({ userDetails }) => {
        if (!userDetails) return;
        const oldName = this.getMyDetails(true).username;
        this.setMyDetails(userDetails);
        const { avatar, fullName, username } = userDetails;
        // A cross-centre account has a name of its own on the platform.
        if (userDetails.isTesklinkUser) return;
        // The name may have been changed at the centre or on another device.
        if (username && !isSameName(username, oldName)) this.accountsService.renameAccount(oldName, username);
        this.accountsService.updateAccount(username, { avatar, fullName });
      }),
    );
  }

  /** Does not store the reply. A sign-in passes the token of its new session. */
  askForUser(
    { idUser, idApplication, isTesklinkUser }: Pick<LoginAccount, 'idUser' | 'idApplication' | 'isTesklinkUser'>,
    token?: string,
  ): Observable<UserLoadResult> {
    const params = {
      id_application: idApplication,
      id_user: idUser,
      registration_type: REGISTRATION_TYPE,
      'fields[]': 'dob',
    };
    return this.apiService
      .callApiTokenized(this.apiRoutes.getUserUrl(), ApiMethod.POST, params, token)
      .pipe(map((result) => this.readUser(result, isTesklinkUser)));
  }

  /** Logs the sign-in on the server. The result is ignored. */
  saveUserConnection(idApplication: number, idUser: number): Observable<never> {
    return defer(() => {
      const platform = this.utilitiesService.isIosPlatform() ? 'iphone' : 'android';
      const params = { id_application: idApplication, id_user: idUser, platform };
      return this.apiService.callApiTokenized(this.apiRoutes.saveUserLoginUrl(), ApiMethod.POST, params).pipe(
        tap((result) => {
          if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
        }),
        ignoreElements(),
      );
    });
  }

  /** Only a refusal leads to a logout. After a network error the stored record stays in use. */
  private readUser(result: ApiResult, isTesklinkUser: boolean): UserLoadResult {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) {
      this.routingService.goToServerMaintenance();
      return failure(LoginError.SERVER_IN_MAINTENANCE);
    }
    if (ApiService.isRefusal(result)) return failure(LoginError.STANDARD_LOGOUT);
    if (result === null || ApiService.isMarker(result)) return failure(LoginError.NO_ERROR);
    const user: Reply | undefined = result['data']?.user;
    if (!user) {
      if (errorAgent.isInstalled()) errorAgent.track(`response.data.user error: ${describeReply(result)}`);
      return failure(LoginError.NO_ERROR);
    }
    if (user['is_blocked_from_app'] === true) return failure(LoginError.STANDARD_LOGOUT);
    const notifiedUser = openedNotification.data.idUser;
    // A push opened the app for another account: the running account switch loads that one.
    if (notifiedUser && notifiedUser !== Number(user['id_user'])) return failure(LoginError.NO_ERROR);
    const userDetails = UserDetailsBuilder.buildFromApi(user, isTesklinkUser);
    // Stored without its ids, the member would be signed out on the next start.
    if ([userDetails.idUser, userDetails.idApplication].includes(NO_ID)) return failure(LoginError.NO_ERROR);
    this.errorMonitorService.addMyDetailsMetaData(userDetails.idUser, userDetails.idApplication);
    return { success: true, userDetails, error: LoginError.NO_ERROR };
  }
}

function failure(error: LoginError): UserLoadResult {
  return { success: false, userDetails: null, error };
}

/** Only the reply's keys: an error report must not contain personal data. */
function describeReply(reply: Reply): string {
  return JSON.stringify({ status: reply['status'], error: reply['error'], data: Object.keys(reply['data'] ?? {}) });
}
