import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@app/environments/environment';
import { catchError, firstValueFrom, from, type Observable, switchMap, takeUntil, throwError } from 'rxjs';
import { sessionIdentity } from '../storage/session-identity';
import { TokenService } from '../storage/token.service';
import { TesklinkTokenRefresh } from './tesklink-token-refresh.service';

const UNAUTHORIZED = 401;

const endOfSession = () => new Error('The session has ended, or its token cannot be renewed');

/**
 * Adds the bearer token to requests to the cross-centre platform, and renews it once after a 401. Other failed requests are not
 * repeated, since the platform may have processed them. A sign-in sets its own token.
 */
@Service()
export class TesklinkAuthInterceptor implements HttpInterceptor {
  private readonly tesklinkTokenRefresh = inject(TesklinkTokenRefresh);
  private readonly tokenService = inject(TokenService);

  private refresh: Promise<boolean> | null = null;

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const isForPlatform = environment.tesklinkUrl && request.url.startsWith(environment.tesklinkUrl);
    if (!isForPlatform || request.headers.has('Authorization')) return next.handle(request);
    const sentToken = this.tokenService.getSocialTokenFromCache();
    return next.handle(this.sign(request)).pipe(
      catchError((failure: unknown) => {
        if (!(failure instanceof HttpErrorResponse) || failure.status !== UNAUTHORIZED) return throwError(() => failure);
        const storedToken = this.tokenService.getSocialTokenFromCache();
        if (!this.refresh && storedToken === sentToken) {
          this.refresh = firstValueFrom(this.tesklinkTokenRefresh.refreshTesklinkToken()).finally(() => (this.refresh = null));
        }
        return this.sendAgain(request, next);
      }),
      takeUntil(sessionIdentity.ended.pipe(switchMap(() => throwError(endOfSession)))),
    );
  }

  private sendAgain(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return from(this.refresh ?? Promise.resolve(true)).pipe(
      switchMap((isRefreshed) => (isRefreshed ? next.handle(this.sign(request)) : throwError(endOfSession))),
    );
  }

  private sign(request: HttpRequest<unknown>): HttpRequest<unknown> {
    const token = this.tokenService.getSocialTokenFromCache();
    return token ? request.clone({ setHeaders: { Authorization: `Bearer ${token}` } }) : request;
  }
}
