import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@app/environments/environment';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import { DONE, NO_ANSWER, type Sent, TOLD } from '@app/models/common/use-case-result';
import { catchError, defer, firstValueFrom, map, type Observable, of, timeout } from 'rxjs';
import { LoaderService } from '../feedback/loader.service';
import { withLoader } from '../feedback/with-loader';
import { quietly } from '../loading/changes';
import { noteRefusal } from '../monitoring/error-filter';
import { RoutingService } from '../navigation/routing.service';
import { SessionEvents } from '../session/session-events.service';
import { SessionRecords } from '../session/session-records.service';
import { ApiMethod, ApiResultMarker, type ApiStatusCode } from './api.enumerations';
import { type ApiResult, ApiService, isHttpRefusal, LONGEST_WAIT } from './api.service';
import { ErrorTextService } from './error-text.service';
import type { ApiParams } from './request-encoding';

/** Params for requests that also need the member as `action_by`. */
export const asAuthor = ({ idUser }: MyIds) => ({ action_by: idUser });

/** Params for requests that don't name the member: the token does. */
export const WITHOUT_IDS = { id_application: undefined, id_user: undefined };

type OfMember<T> = T | ((ids: MyIds) => T);

export interface SendOptions {
  method?: ApiMethod;
  /** What the keys of its error texts begin with; the server's code follows. Empty: its codes have no texts. */
  errors?: string | ((code: number | string) => string);
  /** The values in these texts. */
  values?: (refusal: Reply) => Record<string, string>;
  /** What a reply without an error says; null: that it was not done. */
  read?: (reply: Reply) => Sent | null;
  /** For a refusal that says more than its code, such as what was done all the same. */
  readRefusal?: (refusal: Reply) => Sent;
  /** Nobody is signed in. */
  isPublic?: boolean;
  /** The page itself shows that it is on its way. */
  hasOwnLoader?: boolean;
}

/** The API client for pages and domain services: it emits a reply, or null when the request failed. */
@Service()
export class AuthService {
  private readonly apiService = inject(ApiService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly http = inject(HttpClient);
  private readonly loaderService = inject(LoaderService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionEvents = inject(SessionEvents);
  private readonly sessionRecords = inject(SessionRecords);

  callApi(url: string, method: ApiMethod, params: ApiParams = {}, expected?: ApiStatusCode): Observable<Reply | null> {
    return this.apiService.callApi(url, method, params, { expected }).pipe(map((result) => this.manageMarkers(result)));
  }

  callApiTokenized(url: string, method: ApiMethod, params: ApiParams = {}, token = ''): Observable<Reply | null> {
    return this.apiService.callApiTokenized(url, method, params, token).pipe(map((result) => this.manageMarkers(result)));
  }

  /**
   * Adds `id_application` and `id_user` of the signed-in member, read when the request is sent. Address and params can be
   * functions of these ids, such as `asAuthor`.
   */
  callAsMember(url: OfMember<string>, params: OfMember<ApiParams> = {}, method = ApiMethod.POST): Observable<Reply | null> {
    return this.ask(url, params, method).pipe(map((result) => this.manageMarkers(result)));
  }

  /**
   * Sends what changes something, with the same ids and under the loading overlay, and gives the finished result. The address tells
   * whether it goes to the centre or to the cross-centre platform. No general error toast: whoever looks how it stands says so.
   */
  async send(url: OfMember<string>, params: OfMember<ApiParams> = {}, options: SendOptions = {}): Promise<Sent> {
    const {
      method = ApiMethod.POST,
      errors = 'error.',
      values,
      read = () => DONE,
      readRefusal,
      isPublic,
      hasOwnLoader,
    } = options;
    const address = typeof url === 'function' ? url(this.sessionRecords.getMyIds()) : url;
    const request = quietly(this.ask(address, params, method, isPublic));
    const result = await firstValueFrom(hasOwnLoader ? request : withLoader(this.loaderService, request));
    const reply = this.manageMarkers(result);
    // The maintenance page says that nothing was done.
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) return TOLD;
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    const done = error ? readRefusal?.(reply) : read(reply);
    if (done) return done;
    const code = error ?? 'unknown';
    noteRefusal(address, reply['status'], code);
    const keyStart = typeof errors === 'function' ? errors(code) : errors;
    const message = this.errorTextService.getErrorText(keyStart, code, values?.(reply));
    return message ? { success: ResponseStatus.API_ERROR, message, code } : { ...TOLD, code };
  }

  manageServerInMaintenanceError(): null {
    this.routingService.goToServerMaintenance();
    return null;
  }

  /** The day on the device, as "yyyy-MM-dd". */
  getApiCallDateFormat(date: Date): string {
    const twoDigits = (value: number) => String(value).padStart(2, '0');
    return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
  }

  private ask(url: OfMember<string>, params: OfMember<ApiParams>, method: ApiMethod, isPublic = false): Observable<ApiResult> {
    return defer(() => {
      // Only for what needs them: who has not entered a centre has none, and reading them counts as the end of the session.
      const readIds = () => this.sessionRecords.getMyIds();
      const address = typeof url === 'function' ? url(readIds()) : url;
      const own = typeof params === 'function' ? params(readIds()) : params;
      if (environment.tesklinkUrl && address.startsWith(environment.tesklinkUrl)) return this.askPlatform(address, own);
      if (isPublic) return this.apiService.callApi(address, method, own);
      const { idApplication, idUser } = readIds();
      return this.apiService.callApiTokenized(address, method, { id_application: idApplication, id_user: idUser, ...own });
    });
  }

  /** Its refusals may come as HTTP errors. Without a body it has done what it was asked. */
  private askPlatform(url: string, body: ApiParams): Observable<Reply | null> {
    return this.http.post<Reply | null>(url, body).pipe(
      timeout(LONGEST_WAIT),
      map((reply) => reply ?? {}),
      catchError((failure) =>
        of(isHttpRefusal(failure) && failure.error?.error ? { ...failure.error, status: failure.status } : null),
      ),
    );
  }

  private manageMarkers(result: ApiResult): Reply | null {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) return this.manageServerInMaintenanceError();
    if (result === ApiResultMarker.INVALID_TOKEN) {
      this.sessionEvents.standardLogout.next();
      return null;
    }
    return result as Reply | null;
  }
}
