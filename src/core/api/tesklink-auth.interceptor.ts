import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@app/environments/environment';
import { catchError, firstValueFrom, from, type Observable, switchMap, throwError } from 'rxjs';
import { TokenService } from '../storage/token.service';
import { TesklinkApiRoutes } from './tesklink-api-routes';
import { TesklinkTokenRefresh } from './tesklink-token-refresh.service';

const UNAUTHORIZED = 401;

/** Signs the requests to the cross-centre platform, and renews its token once when it is refused. */
@Service()
export class TesklinkAuthInterceptor implements HttpInterceptor {
  private readonly tesklinkApi = inject(TesklinkApiRoutes);
  private readonly tesklinkTokenRefresh = inject(TesklinkTokenRefresh);
  private readonly tokenService = inject(TokenService);

  private refresh: Promise<boolean> | null = null;

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const isForPlatform = environment.tesklinkUrl && request.url.startsWith(environment.tesklinkUrl);
    if (!isForPlatform || request.url === this.tesklinkApi.refreshTokenUrl()) return next.handle(request);
    const sentToken = this.tokenService.getSocialTokenFromCache();
    return next.handle(this.sign(request)).pipe(
      catchError((failure: unknown) => {
        const storedToken = this.tokenService.getSocialTokenFromCache();
        if (this.refresh || (sentToken && storedToken && storedToken !== sentToken)) return this.sendAgain(request, next);
        if (!(failure instanceof HttpErrorResponse) || failure.status !== UNAUTHORIZED) return throwError(() => failure);
        this.refresh = firstValueFrom(this.tesklinkTokenRefresh.refreshTesklinkToken()).finally(() => (this.refresh = null));
        return this.sendAgain(request, next);
      }),
    );
  }

  private sendAgain(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return from(this.refresh ?? Promise.resolve(true)).pipe(
      switchMap((isRefreshed) =>
        isRefreshed && this.tokenService.getSocialTokenFromCache()
          ? next.handle(this.sign(request))
          : throwError(() => new Error('The session has ended')),
      ),
    );
  }

  private sign(request: HttpRequest<unknown>): HttpRequest<unknown> {
    const token = this.tokenService.getSocialTokenFromCache();
    return token ? request.clone({ setHeaders: { Authorization: `Bearer ${token}` } }) : request;
  }
}
