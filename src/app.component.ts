import { Component, computed, inject, Injector, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type ActivatedRouteSnapshot, NavigationEnd, Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { filter, map } from 'rxjs';
import { DeviceApp } from './core/device/device-app';
import { DeviceScreen } from './core/device/device-screen';
import { Keyboard } from './core/device/keyboard';
import { LanguageService } from './core/language/language.service';
import { errorAgent } from './core/monitoring/error-agent';
import { GoogleAnalyticsService } from './core/monitoring/google-analytics.service';
import { RoutingService } from './core/navigation/routing.service';
import { FooterMenuComponent } from './core/screens/footer-menu/footer-menu.component';
import { LoggedSessionService } from './core/session/logged-session.service';
import { AppVersionThreshold, UpdateService } from './core/updates/update.service';
import { UtilitiesService } from './core/utilities/utilities.service';

const EXIT_PRIORITY = -1;
const EXIT_PAGES = ['/dashboard', '/login', '/center', '/user-profile'];

@Component({
  selector: 'app-root',
  imports: [FooterMenuComponent, IonApp, IonRouterOutlet],
  template: `
    <ion-app [class.full-page]="!showFooterComponent()">
      <ion-router-outlet />
      @if (showFooterComponent()) {
        @defer (on immediate) {
          <footer-menu />
        }
      }
    </ion-app>
  `,
})
export class AppComponent {
  private readonly deviceApp = inject(DeviceApp);
  private readonly deviceScreen = inject(DeviceScreen);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly injector = inject(Injector);
  private readonly keyboard = inject(Keyboard);
  private readonly languageService = inject(LanguageService);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);
  private readonly updateService = inject(UpdateService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly routerOutlet = viewChild.required(IonRouterOutlet);
  private readonly isKeyboardOpen = signal(false);
  /** Each route says whether the menu shows below its page. */
  private readonly hasFooter = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(() => readHasFooter(this.router.routerState.snapshot.root)),
    ),
    { initialValue: false },
  );

  protected readonly showFooterComponent = computed(
    () => this.hasFooter() && !this.isKeyboardOpen() && !this.routingService.routeIsAnEntryPoint(),
  );

  constructor() {
    this.keyboard.isOpen.pipe(takeUntilDestroyed()).subscribe((isOpen) => this.isKeyboardOpen.set(isOpen));
    this.fixCachedDataStructure();
    void this.initializeApp();
  }

  private fixCachedDataStructure(): void {
    if (this.updateService.cachedVersionLowerThanParamVersion(AppVersionThreshold.FIX_APP_DATA_STRUCTURE)) {
      this.updateService.fixAppDataCacheStructure();
    }
  }

  private async initializeApp(): Promise<void> {
    this.loadLanguageFromCacheUntilGetLanguageIsDone();
    void this.googleAnalyticsService.configureCorvixAnalytics();
    await this.platform.ready();
    this.deviceApp.onBackButton(EXIT_PRIORITY, () => {
      if (!this.routerOutlet().canGoBack() || EXIT_PAGES.includes(window.location.pathname)) void this.deviceApp.exit();
    });
    const isIos = this.utilitiesService.isIosPlatform();
    // None waits for another, so that a device that refuses one still gets the others.
    for (const step of [
      async () => isIos && this.deviceScreen.setLightStatusBar(),
      async () => isIos && this.keyboard.showAccessoryBar(),
      () => this.deviceScreen.lockPortrait(),
      () => this.deviceScreen.hideSplashScreen(),
      () => this.registerForNotifications(),
    ]) {
      void step().catch((failure: unknown) => errorAgent.track(failure));
    }
  }

  private loadLanguageFromCacheUntilGetLanguageIsDone(): void {
    const texts = this.languageService.getTranslationsFromCache();
    if (texts) this.languageService.showLanguage(this.languageService.getLanguageFromCacheOrDefault(), texts);
    else this.languageService.showFirstTexts();
  }

  private async registerForNotifications(): Promise<void> {
    if (UtilitiesService.isWebPlatform() || !(await this.sessionService.isLoggedIn())) return;
    const { NotificationsManager } = await import('./core/push/notifications-manager.service');
    const { idUser, idApplication } = this.sessionService.getMyIds();
    await this.injector.get(NotificationsManager).initPush(idUser, idApplication);
  }
}

function readHasFooter(route: ActivatedRouteSnapshot): boolean {
  return route.firstChild ? readHasFooter(route.firstChild) : route.data['hasFooter'] !== false;
}
