import { Component, computed, inject, Injector, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Title } from '@angular/platform-browser';
import { NavigationEnd, Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { filter, map, merge } from 'rxjs';
import { DeviceApp } from './core/device/device-app';
import { DeviceScreen } from './core/device/device-screen';
import { Keyboard } from './core/device/keyboard';
import { nativeShell } from './core/device/native-shell';
import { LanguageService } from './core/language/language.service';
import { GoogleAnalyticsService } from './core/monitoring/google-analytics.service';
import { RoutePath } from './core/navigation/route-path';
import { RoutingService } from './core/navigation/routing.service';
import { FooterMenuComponent } from './core/screens/footer-menu/footer-menu.component';
import { LoggedSessionService } from './core/session/logged-session.service';
import { AppVersionThreshold, UpdateService } from './core/updates/update.service';
import { UtilitiesService } from './core/utilities/utilities.service';

const EXIT_PRIORITY = -1;
const EXIT_PAGES = ['/dashboard', '/login', '/center', '/user-profile'];

const PAGES_WITHOUT_FOOTER: readonly string[] = [
  RoutePath.ROOT,
  RoutePath.LOGIN,
  RoutePath.CHAT,
  RoutePath.SELECT_CENTER,
  RoutePath.ERROR_ROUTING,
  RoutePath.SERVER_MAINTENANCE,
  RoutePath.PRIVACY_SETTINGS,
  RoutePath.LOST_CONNECTION,
  RoutePath.WOD_SAVE_RESULT,
  RoutePath.MODIFY_USERS,
  RoutePath.CANCEL_MEMBERSHIP,
  RoutePath.EDIT_PROFILE,
  RoutePath.COMMUNICATION_SETTINGS,
  RoutePath.DELETE_ACCOUNT,
  RoutePath.NEW_CONVERSATION,
  RoutePath.USERS_ON_CHAT,
  RoutePath.PACK_STEPS,
  RoutePath.ADD_OR_EDIT_BODY_RESULT,
  RoutePath.ADD_OR_EDIT_BENCHMARK_RESULT,
  RoutePath.ADD_OR_EDIT_EXERCISE_RESULT,
  RoutePath.WOD_TIMER,
  RoutePath.WOD_TIMER_FOR_TIME,
  RoutePath.WOD_TIMER_AMRAP,
  RoutePath.WOD_TIMER_EMOM,
  RoutePath.WOD_TIMER_TABATA,
  RoutePath.ERROR,
];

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
  private readonly titleService = inject(Title);
  private readonly updateService = inject(UpdateService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly routerOutlet = viewChild.required(IonRouterOutlet);
  private readonly isKeyboardOpen = signal(false);
  private readonly navigated = this.router.events.pipe(
    filter((event) => event instanceof NavigationEnd),
    map(({ urlAfterRedirects }) => urlAfterRedirects),
  );
  private readonly url = toSignal(this.navigated, { initialValue: this.router.url });

  protected readonly showFooterComponent = computed(
    () => !PAGES_WITHOUT_FOOTER.includes(this.url()) && !this.isKeyboardOpen() && !this.routingService.routeIsAnEntryPoint(),
  );

  constructor() {
    this.keyboard.isOpen.pipe(takeUntilDestroyed()).subscribe((isOpen) => this.isKeyboardOpen.set(isOpen));
    if (UtilitiesService.isWebPlatform()) this.initBrowserTitleListener();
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
    if (this.utilitiesService.isIosPlatform()) {
      void this.deviceScreen.setLightStatusBar();
      await this.keyboard.showAccessoryBar();
    }
    await this.deviceScreen.lockPortrait();
    await this.deviceScreen.hideSplashScreen();
    this.deviceApp.onBackButton(EXIT_PRIORITY, () => {
      if (!this.routerOutlet().canGoBack() || EXIT_PAGES.includes(this.router.url)) void this.deviceApp.exit();
    });
    await this.registerForNotifications();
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

  /** A title is named again when its language arrives after its page. */
  private initBrowserTitleListener(): void {
    merge(this.navigated, this.languageService.languageUpdatedSubject)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.nameBrowserTab());
  }

  private async nameBrowserTab(): Promise<void> {
    const { BROWSER_TITLES } = await import('./core/navigation/browser-titles');
    const key = BROWSER_TITLES[this.url().slice(1)];
    if (key) this.utilitiesService.setBrowserTitle(key);
    else this.titleService.setTitle(nativeShell.appName);
  }
}
