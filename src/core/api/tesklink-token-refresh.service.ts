import { HttpBackend, HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { Reply } from '@app/models/common/reply';
import { catchError, defer, map, type Observable, of } from 'rxjs';
import { SessionEvents } from '../session/session-events.service';
import { TokenService } from '../storage/token.service';
import { UtilitiesService } from '../utilities/utilities.service';
import { TesklinkApiRoutes } from './tesklink-api-routes';

/** Renews the cross-centre tokens; the interceptor and the platform's service stand on it. */
@Service()
export class TesklinkTokenRefresh {
  /** Goes past the interceptors: the refresh carries no bearer token. */
  private readonly http = new HttpClient(inject(HttpBackend));
  private readonly sessionEvents = inject(SessionEvents);
  private readonly tesklinkApi = inject(TesklinkApiRoutes);
  private readonly tokenService = inject(TokenService);

  /** False when there are no new tokens; the session has then ended. */
  refreshTesklinkToken(): Observable<boolean> {
    return defer(() => {
      const refreshToken = this.tokenService.getSocialRecoveryTokenFromCache();
      if (!refreshToken) return of(this.endSession());
      if (UtilitiesService.isSandboxEnvironment()) return of(false);
      return this.http.post<Reply | null>(this.tesklinkApi.refreshTokenUrl(), { refresh_token: refreshToken }).pipe(
        map((reply) => {
          if (!reply?.['token']) return this.endSession();
          this.tokenService.setSocialTokens(reply['token'], reply['refresh_token'] ?? refreshToken);
          return true;
        }),
        catchError(() => of(this.endSession())),
      );
    });
  }

  private endSession(): false {
    this.sessionEvents.fullLogout.next({ quiet: false });
    return false;
  }
}
