import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { NO_ID } from '@app/models/accounts/my-ids';
import type { Reply } from '@app/models/common/reply';
import { environment } from '@app/environments/environment';
import {
  BehaviorSubject,
  catchError,
  defer,
  filter,
  finalize,
  firstValueFrom,
  from,
  map,
  type Observable,
  of,
  switchMap,
  timeout,
  TimeoutError,
} from 'rxjs';
import { TokenService } from '../storage/token.service';
import { ApiMethod, ApiResultMarker, ApiStatusCode } from './api.enumerations';
import { ApiRoutes } from './api-routes';
import { ErrorHandleService } from './error-handle.service';
import { encodeParams, type ApiParams } from './request-encoding';

/** A reply, nothing, or a marker in place of a reply. */
export type ApiResult = Reply | null | ApiResultMarker;

/** A marker tells why there is no new token. Without an answer nobody has refused anything: the session stays. */
type Renewal = 'renewed' | 'unanswered' | ApiResultMarker;

const REQUEST_TIMEOUT = 600_000;
const ID_PARAMS = ['id_user', 'id_application', 'action_by'];

/** The client of the back office. Every call gives exactly one result and never fails towards its caller. */
@Service()
export class ApiService {
  private readonly http = inject(HttpClient);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly errorHandleService = inject(ErrorHandleService);
  private readonly tokenService = inject(TokenService);

  private readonly requestsInFlight = new BehaviorSubject(0);
  private renewal: Promise<Renewal> | null = null;

  static isMarker(result: ApiResult): result is ApiResultMarker {
    return typeof result === 'string';
  }

  callApi(url: string, method: ApiMethod, params: ApiParams = {}): Observable<ApiResult> {
    return this.request(url, method, params, () => undefined);
  }

  callApiTokenized(url: string, method: ApiMethod, params: ApiParams = {}, token?: string | null): Observable<ApiResult> {
    return defer(() => {
      if (isForNobody(params)) return of(null);
      if (this.renewal) return this.afterRenewal(() => this.callApiTokenized(url, method, params, token));
      const sentToken = token || this.tokenService.getSportTokenFromCache();
      return this.callApi(url, method, { ...params, token: sentToken }).pipe(
        switchMap((result) => this.checkTokenStatus(result, sentToken, () => this.repeat(url, method, params))),
      );
    });
  }

  private request(url: string, method: ApiMethod, params: ApiParams, onFailure: (failure: unknown) => void) {
    return defer((): Observable<ApiResult> => {
      if (isForNobody(params)) return of(null);
      this.requestsInFlight.next(this.requestsInFlight.value + 1);
      return this.send(url, method, params).pipe(
        timeout(REQUEST_TIMEOUT),
        map((reply) => this.errorHandleService.manageApiStatusError(readReply(reply))),
        catchError((failure) => {
          onFailure(failure);
          return of(this.errorHandleService.manageUnexpectedError(failure, url));
        }),
        map((reply) =>
          reply?.['status'] === ApiStatusCode.SERVER_IN_MAINTENANCE ? ApiResultMarker.SERVER_IN_MAINTENANCE : reply,
        ),
        finalize(() => this.requestsInFlight.next(this.requestsInFlight.value - 1)),
      );
    });
  }

  private send(url: string, method: ApiMethod, params: ApiParams): Observable<unknown> {
    const { u, p, version } = environment.apiCredentials;
    const encoded = encodeParams({ u, p, app_version: version, ...params });
    const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
    switch (method) {
      case ApiMethod.POST:
        return this.http.post(url, encoded, { headers });
      case ApiMethod.PUT:
        return this.http.put(url, encoded, { headers });
      default: {
        const address = Object.keys(params).length ? `${url}?${encoded}` : url;
        return method === ApiMethod.GET ? this.http.get(address, { headers }) : this.http.delete(address, { headers });
      }
    }
  }

  private checkTokenStatus(
    result: ApiResult,
    sentToken: string | null,
    repeat: () => Observable<ApiResult>,
  ): Observable<ApiResult> {
    const status = tokenStatus(result);
    // A good reply that arrives while another call renews the token goes to its caller: a repeat would book twice.
    if (this.renewal && (status || result === null || ApiService.isMarker(result))) {
      return this.afterRenewal((renewal) => (renewal === 'unanswered' ? of(null) : repeat()));
    }
    if (status === ApiStatusCode.INVALID_TOKEN) {
      const storedToken = this.tokenService.getSportTokenFromCache();
      return storedToken && storedToken !== sentToken ? repeat() : of(ApiResultMarker.INVALID_TOKEN);
    }
    if (status === ApiStatusCode.EXPIRED_TOKEN) {
      // The renewal belongs to all calls: it goes on when the page that asked first is left.
      this.renewal = this.renewToken().finally(() => (this.renewal = null));
      return this.afterRenewal((renewal) => {
        if (renewal === 'renewed') return repeat();
        return of(renewal === 'unanswered' ? null : renewal);
      });
    }
    return of(result);
  }

  private afterRenewal(next: (renewal: Renewal) => Observable<ApiResult>): Observable<ApiResult> {
    return from(this.renewal!).pipe(switchMap(next));
  }

  /** Once more with the stored token; refused again it is no reply, and there is no third time. */
  private repeat(url: string, method: ApiMethod, params: ApiParams): Observable<ApiResult> {
    return this.callApi(url, method, { ...params, token: this.tokenService.getSportTokenFromCache() }).pipe(
      map((result) => (tokenStatus(result) ? ApiResultMarker.INVALID_TOKEN : result)),
    );
  }

  private async renewToken(): Promise<Renewal> {
    await firstValueFrom(this.requestsInFlight.pipe(filter((count) => count === 0)));
    // Earlier versions stored the token with its quotes.
    const recoveryToken = this.tokenService.getRecoveryTokenFromCache()?.replace(/^"(.*)"$/, '$1');
    if (!recoveryToken) return ApiResultMarker.INVALID_TOKEN;
    const params = { recovery_token: recoveryToken };
    let isAnswered = true;
    const reply = await firstValueFrom(
      this.request(this.apiRoutes.renewTokenUrl(), ApiMethod.POST, params, (failure) => (isAnswered = hasAnswered(failure))),
    );
    if (ApiService.isMarker(reply)) return reply;
    if (!isAnswered) return 'unanswered';
    const data = reply?.['data'];
    if (!data?.token || tokenStatus(reply)) return ApiResultMarker.INVALID_TOKEN;
    this.tokenService.setSportTokens(data.token, data.recovery_token);
    return 'renewed';
  }
}

function isForNobody(params: ApiParams): boolean {
  return ID_PARAMS.some((name) => params[name] === NO_ID);
}

/** The token status of a reply, which may stand in its data. */
function tokenStatus(result: ApiResult): ApiStatusCode | null {
  if (!result || ApiService.isMarker(result)) return null;
  if (result['status'] === ApiStatusCode.INVALID_TOKEN) return ApiStatusCode.INVALID_TOKEN;
  const isExpired = [result['status'], result['data']?.status].includes(ApiStatusCode.EXPIRED_TOKEN);
  return isExpired ? ApiStatusCode.EXPIRED_TOKEN : null;
}

/** No network, a server that is down and one that takes for ever say nothing about a token. */
function hasAnswered(failure: unknown): boolean {
  return !(
    failure instanceof TimeoutError ||
    (failure instanceof HttpErrorResponse && (failure.status === 0 || failure.status >= 500))
  );
}

function readReply(reply: unknown): Reply {
  if (typeof reply !== 'object' || reply === null || Array.isArray(reply)) throw new TypeError('The reply is no object');
  return reply;
}
