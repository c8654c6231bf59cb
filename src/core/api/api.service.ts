import { DestroyRef, inject, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { Router } from '@angular/router';
import { environment } from '@app/environments/environment';
import { NO_ID } from '@app/models/accounts/my-ids';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import {
  BehaviorSubject,
  catchError,
  debounceTime,
  defaultIfEmpty,
  defer,
  filter,
  finalize,
  firstValueFrom,
  from,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  timeout,
} from 'rxjs';
import { isSentQuietly, quietly } from '../loading/changes';
import { RoutingService } from '../navigation/routing.service';
import { entryPointSession } from '../storage/entry-point-session';
import { oneTabAtATime } from '../storage/one-tab-at-a-time';
import { sessionIdentity } from '../storage/session-identity';
import { TokenService } from '../storage/token.service';
import { ApiRoutes } from './api-routes';
import { ApiMethod, ApiResultMarker, ApiStatusCode } from './api.enumerations';
import { ErrorHandleService } from './error-handle.service';
import { encodeParams, type ApiParams } from './request-encoding';

/** A reply, a marker, or null when the request failed. */
export type ApiResult = Reply | null | ApiResultMarker;

/** A request that only lacks its token. */
type TokenizedCall = (token: string | null | undefined) => Observable<ApiResult>;

interface RequestOptions {
  /** A reply with this status reaches the caller without an error toast. */
  expected?: ApiStatusCode;
  onFailure?: (failure: unknown) => void;
}

/** A marker is the reason why there is no new token. A renewal that got no answer does not end the session. */
type Renewal = 'renewed' | 'unanswered' | ApiResultMarker;

/** After it a request counts as unanswered. Pictures and signatures may take longer on their way. */
export const LONGEST_WAIT = 30_000;
const LONGEST_UPLOAD = 600_000;
const LARGE = 20_000;
/** Time in ms that a page may take to send its first requests. */
const TIME_TO_ASK = 200;
const ID_PARAMS = ['id_user', 'id_application', 'action_by'];

/** The HTTP client of the back office. Every call emits exactly one result and never an error. */
@Service()
export class ApiService {
  private readonly destroyRef = inject(DestroyRef);
  private readonly http = inject(HttpClient);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly errorHandleService = inject(ErrorHandleService);
  private readonly router = inject(Router);
  private readonly routingService = inject(RoutingService);
  private readonly tokenService = inject(TokenService);

  private readonly requestsInFlight = new BehaviorSubject(0);
  private renewal: Promise<Renewal> | null = null;

  static isMarker(result: ApiResult): result is ApiResultMarker {
    return typeof result === 'string';
  }

  /** True when the server refused the request. A network error or an empty reply is no refusal. */
  static isRefusal(result: ApiResult): boolean {
    if (ApiService.isMarker(result)) return result === ApiResultMarker.INVALID_TOKEN;
    return result !== null && replyError(result) !== undefined;
  }

  /**
   * Resolves when the page is open and none of its requests is pending. Send less urgent requests then: a browser runs only a
   * few at a time.
   */
  idle(): Promise<void> {
    return new Promise((resolve) => {
      merge(this.requestsInFlight, this.router.events)
        .pipe(
          debounceTime(TIME_TO_ASK),
          filter(() => this.requestsInFlight.value === 0 && !this.router.currentNavigation()),
          take(1),
          takeUntilDestroyed(this.destroyRef),
        )
        .subscribe(() => resolve());
    });
  }

  callApi(url: string, method: ApiMethod, params: ApiParams = {}, options: RequestOptions = {}): Observable<ApiResult> {
    return this.request(url, method, params, options);
  }

  /**
   * Sends the session token, which is renewed when it has expired. Emits null when the session ends first. A sign-in passes its
   * own token, which is not renewed.
   */
  callApiTokenized(url: string, method: ApiMethod, params: ApiParams = {}, token?: string | null): Observable<ApiResult> {
    const call = (current: string | null | undefined) => this.callApi(url, method, { ...params, token: current });
    if (token) return call(token).pipe(map(refuseToken));
    if (this.routingService.routeIsAnEntryPoint()) return this.callAsRegistrant(call);
    return defer(() => {
      if (sessionIdentity.isTakenOver() || isForNobody(params)) return of(null);
      // It may be sent only later, once there is a new token.
      const isQuiet = isSentQuietly();
      return this.callInSession((current) => (isQuiet ? quietly(call(current)) : call(current)));
    }).pipe(takeUntil(sessionIdentity.ended), defaultIfEmpty(null));
  }

  /** On a public page nothing is renewed, and a refusal doesn't end the session of the device's member. */
  private callAsRegistrant(call: TokenizedCall): Observable<ApiResult> {
    return defer(() => {
      const token = entryPointSession.get()?.token;
      return call(token).pipe(
        map((result) => {
          if (!tokenStatus(result)) return result;
          entryPointSession.refuse(token);
          return null;
        }),
      );
    });
  }

  private callInSession(call: TokenizedCall): Observable<ApiResult> {
    if (this.renewal) return this.afterRenewal(() => this.callInSession(call));
    const sentToken = this.tokenService.getSportTokenFromCache();
    return call(sentToken).pipe(switchMap((result) => this.checkTokenStatus(result, sentToken, () => this.repeat(call))));
  }

  private request(url: string, method: ApiMethod, params: ApiParams, { expected, onFailure }: RequestOptions) {
    return defer((): Observable<ApiResult> => {
      if (isForNobody(params)) return of(null);
      this.requestsInFlight.next(this.requestsInFlight.value + 1);
      const isQuiet = isSentQuietly();
      const isLarge = Object.values(params).some((value) => typeof value === 'string' && value.length > LARGE);
      return defer(() => this.send(url, method, params)).pipe(
        timeout(isLarge ? LONGEST_UPLOAD : LONGEST_WAIT),
        map(readReply),
        map((reply) =>
          expected && reply['status'] === expected ? reply : this.errorHandleService.manageApiStatusError(reply, isQuiet),
        ),
        catchError((failure) => {
          onFailure?.(failure);
          if (expected && failure instanceof HttpErrorResponse && failure.status === expected) return of({ status: expected });
          return of(this.errorHandleService.manageUnexpectedError(failure, url, isQuiet));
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
    // What is sent while the app closes still arrives. Browsers take up to 64 kB for that.
    const keepalive = document.visibilityState === 'hidden' && encoded.length < LARGE;
    switch (method) {
      case ApiMethod.POST:
        return this.http.post(url, encoded, { headers, keepalive });
      case ApiMethod.PUT:
        return this.http.put(url, encoded, { headers });
      default: {
        const address = Object.keys(params).length ? `${url}?${encoded}` : url;
        return method === ApiMethod.GET ? this.http.get(address, { headers }) : this.http.delete(address, { headers });
      }
    }
  }

  /**
   * Repeats a request only when its token was refused: then the server has not processed it. After a network error it may have.
   */
  private checkTokenStatus(
    result: ApiResult,
    sentToken: string | null,
    repeat: () => Observable<ApiResult>,
  ): Observable<ApiResult> {
    const status = tokenStatus(result);
    if (!status) return of(result);
    if (!this.renewal) {
      const storedToken = this.tokenService.getSportTokenFromCache();
      if (storedToken && storedToken !== sentToken) return repeat();
      if (status === ApiStatusCode.INVALID_TOKEN) return of(ApiResultMarker.INVALID_TOKEN);
      // All calls share the renewal: it must not be cancelled with the first one.
      this.renewal = firstValueFrom(this.renewToken()).finally(() => (this.renewal = null));
    }
    return this.afterRenewal((renewal) => {
      if (renewal === 'renewed') return repeat();
      return of(renewal === 'unanswered' ? null : renewal);
    });
  }

  private afterRenewal(next: (renewal: Renewal) => Observable<ApiResult>): Observable<ApiResult> {
    return from(this.renewal!).pipe(switchMap(next));
  }

  /** Repeats the request once, with the stored token. */
  private repeat(call: TokenizedCall): Observable<ApiResult> {
    return call(this.tokenService.getSportTokenFromCache()).pipe(map(refuseToken));
  }

  /** Waits until all pending requests have finished or timed out. */
  private renewToken(): Observable<Renewal> {
    return this.requestsInFlight.pipe(
      filter((count) => count === 0),
      timeout({ first: LONGEST_WAIT, with: () => of(0) }),
      take(1),
      // The server may accept a recovery token only once.
      switchMap(() => oneTabAtATime('renew-sport-token', LONGEST_WAIT, () => this.askForToken())),
      takeUntil(sessionIdentity.ended),
      defaultIfEmpty('unanswered' as const),
    );
  }

  private askForToken(): Observable<Renewal> {
    const recoveryToken = this.tokenService.getRecoveryTokenFromCache();
    if (!recoveryToken) return of(ApiResultMarker.INVALID_TOKEN);
    // Earlier versions stored the token in quotes.
    const params = { recovery_token: recoveryToken.replace(/^"(.*)"$/, '$1') };
    let isRefused = false;
    const onFailure = (failure: unknown) => (isRefused = isHttpRefusal(failure));
    return this.request(this.apiRoutes.renewTokenUrl(), ApiMethod.POST, params, { onFailure }).pipe(
      map((reply) => {
        if (ApiService.isMarker(reply)) return reply;
        if (isRefused || tokenStatus(reply) || ApiService.isRefusal(reply)) {
          // Another tab may already have used this recovery token.
          const isUsed = this.tokenService.getRecoveryTokenFromCache() !== recoveryToken;
          return isUsed ? 'renewed' : ApiResultMarker.INVALID_TOKEN;
        }
        const data = reply?.['data'];
        if (!data?.token) return 'unanswered';
        this.tokenService.setSportTokens(data.token, data.recovery_token);
        return 'renewed';
      }),
    );
  }
}

function isForNobody(params: ApiParams): boolean {
  return ID_PARAMS.some((name) => params[name] === NO_ID);
}

/** The token status is in the reply or in its data. */
function tokenStatus(result: ApiResult): ApiStatusCode | null {
  if (!result || ApiService.isMarker(result)) return null;
  if (result['status'] === ApiStatusCode.INVALID_TOKEN) return ApiStatusCode.INVALID_TOKEN;
  const isExpired = [result['status'], result['data']?.status].includes(ApiStatusCode.EXPIRED_TOKEN);
  return isExpired ? ApiStatusCode.EXPIRED_TOKEN : null;
}

/** Server errors, captive portals and network errors are no refusals. */
export function isHttpRefusal(failure: unknown): failure is HttpErrorResponse {
  return failure instanceof HttpErrorResponse && [400, 401, 403].includes(failure.status);
}

function refuseToken(result: ApiResult): ApiResult {
  return tokenStatus(result) ? ApiResultMarker.INVALID_TOKEN : result;
}

function readReply(reply: unknown): Reply {
  if (typeof reply !== 'object' || reply === null || Array.isArray(reply)) throw new TypeError('The reply is no object');
  return reply;
}
