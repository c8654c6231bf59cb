import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { ApiService, type ApiResult } from '@app/core/api/api.service';
import { AuthService } from '@app/core/api/auth.service';
import { quietly } from '@app/core/loading/changes';
import { SessionRecords } from '@app/core/session/session-records.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { TokenService } from '@app/core/storage/token.service';
import { steadyNow } from '@app/core/time/steady-now';
import type { LoginAccount } from '@app/models/accounts/login-account';
import type { Reply } from '@app/models/common/reply';
import { defaultIfEmpty, defer, firstValueFrom, from, map, type Observable, of, switchMap, takeUntil } from 'rxjs';

const PARAMS = { limit: 5, include_waiting_list: true };

/** Without a token of its own the request takes that of the session. */
type Asker = Pick<LoginAccount, 'idApplication' | 'idUser'> & { jwtToken?: string };

/** With the time of `steadyNow()` when it came: its seconds count from then. */
export interface Timed<Result> {
  result: Result;
  answeredAt: number;
}

interface EarlyReply {
  idUser: number;
  session: string | null;
  answer: Promise<Timed<ApiResult>>;
}

const withTime = <Result>(result: Result): Timed<Result> => ({ result, answeredAt: steadyNow() });

/** With these the app opens the dashboard. */
const ADDRESSES = ['/', '/dashboard'];

/**
 * The request for the next bookings. The start of the app sends it, and a sign-in before the session is stored, so that the
 * dashboard has them sooner.
 */
@Service()
export class NextBookingsRequest {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly tokenService = inject(TokenService);

  private early: EarlyReply | null = null;

  /**
   * A sign-in passes the token of its new session: a refusal must not end the session that still runs. What doesn't come is asked for
   * again by the dashboard, which then says so.
   */
  sendEarly({ idApplication, idUser, jwtToken }: Asker): Promise<Timed<ApiResult>> {
    const params = { id_application: idApplication, id_user: idUser, ...PARAMS };
    const url = this.apiRoutes.getUserFutureBookingsUrl();
    return firstValueFrom(quietly(this.apiService.callApiTokenized(url, ApiMethod.POST, params, jwtToken)).pipe(map(withTime)));
  }

  /** For a member who is signed in already: the code of the dashboard is still on its way. */
  sendAtStart(): void {
    const member = this.sessionRecords.member();
    if (!member || !this.tokenService.getRecoveryTokenFromCache() || !ADDRESSES.includes(location.pathname)) return;
    this.keep(this.sendEarly(member), member);
  }

  /** Keeps the reply for the first `send` of the session that is stored now. */
  keep(answer: Promise<Timed<ApiResult>>, { idUser }: Asker): void {
    this.early = { idUser, session: sessionIdentity.current, answer };
  }

  /** A later `send` needs newer bookings. */
  forget(): void {
    this.early = null;
  }

  /** What did not come early is requested again. */
  send(): Observable<Timed<Reply | null>> {
    const ask = () => this.authService.callAsMember(this.apiRoutes.getUserFutureBookingsUrl(), PARAMS).pipe(map(withTime));
    return defer(() => {
      const { early } = this;
      this.forget();
      if (early?.session !== sessionIdentity.current || early.idUser !== this.sessionRecords.getMyIds().idUser) return ask();
      return from(early.answer).pipe(
        switchMap(({ result, answeredAt }) =>
          result === null || ApiService.isMarker(result) ? ask() : of({ result, answeredAt }),
        ),
        takeUntil(sessionIdentity.ended),
        defaultIfEmpty(withTime(null)),
      );
    });
  }
}
