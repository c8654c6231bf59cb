import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { ErrorHandler, inject, provideAppInitializer, type ApplicationConfig, type Provider } from '@angular/core';
import { provideRouter, RouteReuseStrategy, TitleStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { NavController } from '@ionic/angular/nav-controller';
import { provideListeners } from './app.listeners';
import { routes } from './app.routes';
import { TesklinkAuthInterceptor } from './core/api/tesklink-auth.interceptor';
import { SecureStorage } from './core/device/secure-storage';
import { MonitoredErrorHandler } from './core/monitoring/monitored-error-handler';
import { provideTexts } from './core/language/provide-texts';
import { PageTitleStrategy } from './core/navigation/page-title.strategy';
import { ShortHistoryNavController } from './core/navigation/short-history-nav-controller';
import { provideMobileKit } from './core/overlays/provide-mobile-kit';
import { passwordStore } from './core/storage/password-store';
import { NextBookingsRequest } from './services/bookings/next-bookings-request';

export const createAppConfig = (device: Provider[]): ApplicationConfig => ({
  providers: [
    provideMobileKit(),
    provideRouter(routes),
    { provide: NavController, useExisting: ShortHistoryNavController },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: TitleStrategy, useExisting: PageTitleStrategy },
    provideHttpClient(withInterceptorsFromDi()),
    { provide: HTTP_INTERCEPTORS, useExisting: TesklinkAuthInterceptor, multi: true },
    provideTexts(),
    device,
    { provide: ErrorHandler, useClass: MonitoredErrorHandler },
    provideAppInitializer(() => inject(NextBookingsRequest).sendAtStart()),
    provideAppInitializer(() => passwordStore.load(inject(SecureStorage))),
    provideListeners(),
  ],
});
