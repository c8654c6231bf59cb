import { inject, Service } from '@angular/core';
import type { Reply } from '@app/models/common/reply';
import type { MyIds } from '@app/models/accounts/my-ids';
import { defer, map, type Observable } from 'rxjs';
import { LoaderService } from '../feedback/loader.service';
import { withLoader } from '../feedback/with-loader';
import { RoutingService } from '../navigation/routing.service';
import { SessionEvents } from '../session/session-events.service';
import { SessionRecords } from '../session/session-records.service';
import { ApiMethod, ApiResultMarker, type ApiStatusCode } from './api.enumerations';
import { ApiService, type ApiResult } from './api.service';
import type { ApiParams } from './request-encoding';

/** Params for requests that also need the member as `action_by`. */
export const asAuthor = ({ idUser }: MyIds) => ({ action_by: idUser });

/** The API client for pages and domain services: it emits a reply, or null when the request failed. */
@Service()
export class AuthService {
  private readonly apiService = inject(ApiService);
  private readonly loaderService = inject(LoaderService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionEvents = inject(SessionEvents);
  private readonly sessionRecords = inject(SessionRecords);

  callApi(url: string, method: ApiMethod, params: ApiParams = {}, expected?: ApiStatusCode): Observable<Reply | null> {
    return this.apiService.callApi(url, method, params, { expected }).pipe(map((result) => this.manageMarkers(result)));
  }

  callApiTokenized(
    url: string,
    method: ApiMethod,
    params: ApiParams = {},
    token = '',
    isQuiet = false,
  ): Observable<Reply | null> {
    return this.apiService
      .callApiTokenized(url, method, params, token, isQuiet)
      .pipe(map((result) => this.manageMarkers(result)));
  }

  /**
   * Adds `id_application` and `id_user` of the signed-in member, read when the request is sent. Address and params can be
   * functions of these ids, such as `asAuthor`.
   */
  callAsMember(
    url: string | ((ids: MyIds) => string),
    params: ApiParams | ((ids: MyIds) => ApiParams) = {},
    method: ApiMethod = ApiMethod.POST,
    isQuiet = false,
  ): Observable<Reply | null> {
    return defer(() => {
      const ids = this.sessionRecords.getMyIds();
      const address = typeof url === 'function' ? url(ids) : url;
      const own = typeof params === 'function' ? params(ids) : params;
      const all = { id_application: ids.idApplication, id_user: ids.idUser, ...own };
      return this.callApiTokenized(address, method, all, '', isQuiet);
    });
  }

  /**
   * The same for a request that changes something, under the loading overlay. No error toast is shown when no answer comes: the
   * change may have been carried out, and whoever looks how it stands says so.
   */
  changeAsMember(
    url: string | ((ids: MyIds) => string),
    params: ApiParams | ((ids: MyIds) => ApiParams) = {},
    method: ApiMethod = ApiMethod.POST,
  ): Observable<Reply | null> {
    return withLoader(this.loaderService, this.callAsMember(url, params, method, true));
  }

  manageServerInMaintenanceError(): null {
    this.routingService.goToServerMaintenance();
    return null;
  }

  /** Today on the device, as "yyyy-MM-dd". */
  getApiCallDateFormat(date: Date): string {
    const twoDigits = (value: number) => String(value).padStart(2, '0');
    return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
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
