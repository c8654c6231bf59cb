import { HttpBackend, HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { Reply } from '@app/models/common/reply';
import { catchError, defaultIfEmpty, map, type Observable, of, takeUntil, timeout } from 'rxjs';
import { SessionEvents } from '../session/session-events.service';
import { SessionRecords } from '../session/session-records.service';
import { oneTabAtATime } from '../storage/one-tab-at-a-time';
import { sessionIdentity } from '../storage/session-identity';
import { TokenService } from '../storage/token.service';
import { UtilitiesService } from '../utilities/utilities.service';
import { isHttpRefusal, LONGEST_WAIT } from './api.service';
import { TesklinkApiRoutes } from './tesklink-api-routes';

/** Renews the tokens of the cross-centre platform. */
@Service()
export class TesklinkTokenRefresh {
  /** Without interceptors: the refresh request has no bearer token. */
  private readonly http = new HttpClient(inject(HttpBackend));
  private readonly sessionEvents = inject(SessionEvents);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly tesklinkApi = inject(TesklinkApiRoutes);
  private readonly tokenService = inject(TokenService);

  /** False when there are no new tokens. Only a refusal ends the session. */
  refreshTesklinkToken(): Observable<boolean> {
    return oneTabAtATime('renew-social-token', LONGEST_WAIT, () => {
      const refreshToken = this.tokenService.getSocialRecoveryTokenFromCache();
      if (!refreshToken) return of(this.refuse());
      if (UtilitiesService.isSandboxEnvironment()) return of(false);
      return this.http.post<Reply | null>(this.tesklinkApi.refreshTokenUrl(), { refresh_token: refreshToken }).pipe(
        timeout(LONGEST_WAIT),
        map((reply) => {
          if (!reply?.['token']) return false;
          this.tokenService.setSocialTokens(reply['token'], reply['refresh_token'] ?? refreshToken);
          return true;
        }),
        catchError((failure) => of(isHttpRefusal(failure) && this.refuse())),
      );
    }).pipe(takeUntil(sessionIdentity.ended), defaultIfEmpty(false));
  }

  /** Only members who signed in through the platform need its tokens. */
  private refuse(): false {
    if (this.sessionRecords.getMySocialUsernameFromCache()) this.sessionEvents.standardLogout.next();
    return false;
  }
}
