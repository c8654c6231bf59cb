import { inject, Service } from '@angular/core';
import type { Reply } from '@app/models/common/reply';
import { map, type Observable } from 'rxjs';
import { RoutingService } from '../navigation/routing.service';
import { SessionEvents } from '../session/session-events.service';
import { type ApiMethod, ApiResultMarker } from './api.enumerations';
import { ApiService, type ApiResult } from './api.service';
import type { ApiParams } from './request-encoding';

/** The client that pages and domain services call: they only ever see a reply or nothing. */
@Service()
export class AuthService {
  private readonly apiService = inject(ApiService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionEvents = inject(SessionEvents);

  callApi(url: string, method: ApiMethod, params: ApiParams = {}): Observable<Reply | null> {
    return this.apiService.callApi(url, method, params).pipe(map((result) => this.manageMarkers(result)));
  }

  callApiTokenized(url: string, method: ApiMethod, params: ApiParams = {}, token = ''): Observable<Reply | null> {
    return this.apiService.callApiTokenized(url, method, params, token).pipe(map((result) => this.manageMarkers(result)));
  }

  manageServerInMaintenanceError(): null {
    this.routingService.goToServerMaintenance();
    return null;
  }

  /** "yyyy-MM-dd" of the device's day. */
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
