import { inject, Service } from '@angular/core';
import { LoginError } from '@app/models/accounts/login-error';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import type { AppData, AppModule, AppProfileName, CenterModule, Currency } from '@app/models/center/app-data';
import { readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { customization } from '@app/customization';
import { defer, finalize, map, type Observable, of, shareReplay, Subject, switchMap, tap } from 'rxjs';
import { ApiMethod, ApiResultMarker, ApiStatusCode } from '../api/api.enumerations';
import { ApiRoutes } from '../api/api-routes';
import { ApiService, type ApiResult } from '../api/api.service';
import { AuthService } from '../api/auth.service';
import { DevicePlatform } from '../device/device-platform';
import { LoaderService } from '../feedback/loader.service';
import { askAgain } from '../loading/changes';
import { GoogleAnalyticsService } from '../monitoring/google-analytics.service';
import { RoutingService } from '../navigation/routing.service';
import { openedNotification } from '../push/opened-notification';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { center } from './center-record';
import { SessionEvents } from './session-events.service';
import { SessionRecords } from './session-records.service';

/** Public data of a centre, available without a session. */
export interface AppBasicData {
  idApplication: number;
  logo: string;
  name: string;
  email: string;
  currency: Currency;
  modules: CenterModule[];
}

export interface RelatedCenter {
  id: number;
  name: string;
  logo: string;
}

export interface AppDataResult {
  appData: AppData | null;
  success: boolean;
  error: LoginError;
}

const CUSTOM_CSS_ID = 'customAppCss';
const appDataSubject = new Subject<void>();

/** The configuration of the current centre, from the cache or the server. */
@Service()
export class ApplicationService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly appDataBuilder = new AppDataBuilder();
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly googleAnalyticsService = inject(GoogleAnalyticsService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionEvents = inject(SessionEvents);
  private readonly sessionRecords = inject(SessionRecords);

  private cached: { text: string | null; appData: AppData | undefined } | null = null;
  private running: { idApplication: number; answer: Observable<AppData | null> } | null = null;

  /** Emits when a centre was loaded from the server, not from the cache. */
  static readonly appDataSubject = appDataSubject;

  /** The current centre as a signal. */
  static readonly center = center.asReadonly();

  static get appData(): AppData | null {
    return center();
  }

  static setAppData(appData: AppData): void {
    center.set(appData);
    appDataSubject.next();
  }

  static clearAppData(): void {
    center.set(null);
  }

  static hasModule(module: AppModule): boolean {
    return center()?.hasModule(module) ?? false;
  }

  static getCenterName(): string {
    return center()?.name ?? '';
  }

  static getCenterLogo(): string {
    return center()?.logo ?? '';
  }

  static requireSocialAccount(): boolean {
    return center()?.requireSocialAccount ?? false;
  }

  static getProfileName(): AppProfileName | null {
    return center()?.profileName ?? null;
  }

  static importAppCustomCss(address: string): void {
    if ([...document.querySelectorAll('link[rel="stylesheet"]')].some((link) => link.getAttribute('href') === address)) return;
    ApplicationService.removeCustomCss();
    const link = document.createElement('link');
    link.id = CUSTOM_CSS_ID;
    link.rel = 'stylesheet';
    link.href = address;
    document.body.append(link);
  }

  static removeCustomCss(): void {
    document.getElementById(CUSTOM_CSS_ID)?.remove();
  }

  /** Whether the server has answered with a centre. */
  static isApplication(result: ApiResult): boolean {
    return readCenter(result) !== undefined;
  }

  showUserQr(): boolean {
    return center()?.showUserQr ?? false;
  }

  getApplicationData(): Observable<AppData | null> {
    return defer(() => {
      const registrant = this.routingService.routeIsAnEntryPoint() && this.sessionRecords.getEntryPointUserDetailsFromCache();
      if (registrant) return this.getCenterOfRegistrant(registrant.idApplication);
      const cached = this.getApplicationDataFromCache();
      if (cached) {
        if (center() !== cached) center.set(cached);
        return of(cached);
      }
      const { idApplication } = this.sessionRecords.getMyIds();
      if (idApplication) return this.standardGetApplication(idApplication);
      this.sessionEvents.otherAccountNeeded.next();
      return of(null);
    });
  }

  /**
   * A list that only centres with one of these modules have: empty at any other, and null while nobody knows the centre, as
   * when the device has lost its record.
   */
  askWithModule<T>(modules: readonly AppModule[], ask: () => Observable<T[] | null>): Observable<T[] | null> {
    return this.getApplicationData().pipe(
      switchMap((known) => {
        if (!known) return of(null);
        return modules.some((module) => known.hasModule(module)) ? ask() : of([]);
      }),
    );
  }

  /** Returns the same object until the stored text changes, so that signals do not emit for an equal centre. */
  getApplicationDataFromCache(): AppData | undefined {
    const text = LocalStorageService.getStorageData(StorageKey.APPLICATION_DATA);
    if (!this.cached || this.cached.text !== text) {
      const stored = this.localStorageService.getParsedStorageData(StorageKey.APPLICATION_DATA);
      this.cached = { text, appData: this.cacheBuilder.buildAppData(stored) };
    }
    return this.cached.appData;
  }

  setApplicationData(appData: AppData): void {
    // Cached venues and penalties belong to the previous centre.
    if (this.getApplicationDataFromCache()?.idApplication !== appData.idApplication) {
      this.localStorageService.removeStorageData(StorageKey.VENUES);
      this.localStorageService.removeStorageData(StorageKey.APP_PENALTIES);
    }
    this.localStorageService.setStringifyStorageData(StorageKey.APPLICATION_DATA, appData);
  }

  /**
   * Loads the centre and makes it the current one; a refusal ends the session. Simultaneous calls, as by the guard and the
   * start-up, share one request.
   */
  standardGetApplication(idApplication: number, silent = false): Observable<AppData | null> {
    return defer(() => {
      if (!silent && this.running?.idApplication === idApplication) return this.running.answer;
      const answer = this.getApplication(idApplication, silent).pipe(
        tap(({ error }) => {
          if (error !== LoginError.NO_ERROR && !silent) this.sessionEvents.loginError.next(error);
        }),
        map(({ appData }) => appData),
        finalize(() => {
          if (this.running?.answer === answer) this.running = null;
        }),
        shareReplay({ bufferSize: 1, refCount: false }),
      );
      if (!silent) this.running = { idApplication, answer };
      return answer;
    });
  }

  /** A silent request sends neither member id nor token. The loading overlay only shows when no centre is cached. */
  getApplication(idApplication: number, silent = false): Observable<AppDataResult> {
    return defer(() => {
      // A missing id is not an error of the session.
      if (!(idApplication > 0)) return of({ appData: null, success: false, error: LoginError.NO_ERROR });
      const loader = silent || this.getApplicationDataFromCache() ? null : this.loaderService;
      loader?.incrementCounter();
      return this.askForApplication(idApplication, silent ? undefined : this.sessionRecords.getMyIds().idUser).pipe(
        // Whoever has signed in while the login page was asking has a centre, and a socket token that this reply lacks.
        map((result) => this.saveAppDataByApiResponse(silent && this.sessionRecords.member() ? null : result)),
        finalize(() => loader?.decrementCounter()),
      );
    });
  }

  /** Does not store the reply. A sign-in passes the token of its new session. */
  askForApplication(idApplication: number, idUser?: number, token?: string): Observable<ApiResult> {
    const url = this.apiRoutes.getApplicationUrl();
    const params = { id_application: idApplication, platform: DevicePlatform.name };
    if (idUser === undefined) return this.apiService.callApi(url, ApiMethod.POST, params);
    return this.apiService.callApiTokenized(url, ApiMethod.POST, { ...params, id_user: idUser }, token);
  }

  saveAppDataByApiResponse(result: ApiResult): AppDataResult {
    if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) {
      this.routingService.goToServerMaintenance();
      return { appData: null, success: false, error: LoginError.SERVER_IN_MAINTENANCE };
    }
    const application = readCenter(result);
    if (!application) {
      const error = ApiService.isRefusal(result) ? LoginError.STANDARD_LOGOUT : LoginError.NO_ERROR;
      return { appData: null, success: false, error };
    }
    const appData = this.appDataBuilder.buildFromApi(application);
    const { idApplication } = openedNotification.data;
    // While a push opens the app for another centre, this one is returned but not stored.
    if (!idApplication || idApplication === appData.idApplication) this.install(appData, application);
    return { appData, success: true, error: LoginError.NO_ERROR };
  }

  /** Undefined when there is no such centre, null without an answer. */
  getAppBasicData(idApplication: number): Observable<AppBasicData | null | undefined> {
    return defer(() => {
      const cached = this.getAppBasicDataFromCache();
      if (cached?.idApplication === idApplication) return of(cached);
      const params = { platform: DevicePlatform.name };
      const url = this.apiRoutes.getAppBasicInfoUrl(idApplication);
      return this.authService.callApi(url, ApiMethod.GET, params, ApiStatusCode.NOT_FOUND).pipe(
        map((reply) => {
          const application: Reply | undefined = reply?.['data']?.application;
          if (!application) return reply ? undefined : null;
          const basicData = buildAppBasicData(idApplication, application);
          if (application['custom_css_url']) ApplicationService.importAppCustomCss(application['custom_css_url']);
          this.localStorageService.setStringifyStorageData(StorageKey.APP_BASIC_DATA, basicData);
          return basicData;
        }),
      );
    });
  }

  getAppBasicDataFromCache(): AppBasicData | undefined {
    return this.cacheBuilder.buildAppBasicData(this.localStorageService.getParsedStorageData(StorageKey.APP_BASIC_DATA));
  }

  /** The centres that a personalized edition offers at sign-up; null without an answer. */
  getRelatedApplications(): Observable<RelatedCenter[] | null> {
    const params = { id_application: customization.filterApp, platform: DevicePlatform.name };
    return this.authService.callApi(this.apiRoutes.getRelatedApplicationsUrl(), ApiMethod.POST, params).pipe(
      map(
        (reply) =>
          reply &&
          readList(reply['data']?.related_applications)
            .filter((center) => readFlag(center['allow_front_signup']))
            .map((center) => ({
              id: readNumber(center['id_application']),
              name: readText(center['name_application']),
              logo: readText(center['logo']),
            })),
      ),
    );
  }

  getUsersInside(): Observable<number> {
    return defer(() => {
      const params = { id_application: this.sessionRecords.getMyIds().idApplication };
      return this.authService
        .callApi(this.apiRoutes.getUsersInsideUrl(), ApiMethod.POST, params)
        .pipe(map((reply) => readNumber(reply?.['data']?.number_of_users_inside)));
    });
  }

  /** Shown but not stored: the device's member may be at another centre. */
  private getCenterOfRegistrant(idApplication: number): Observable<AppData | null> {
    const shown = center();
    if (shown?.idApplication === idApplication) return of(shown);
    return this.askForApplication(idApplication).pipe(
      map((result) => {
        const application = readCenter(result);
        if (!application) return null;
        const appData = this.appDataBuilder.buildFromApi(application);
        center.set(appData);
        return appData;
      }),
    );
  }

  private install(appData: AppData, application: Reply): void {
    const before = center();
    this.localStorageService.setStringifyStorageData(StorageKey.SOCKET_TOKEN, application['users_mobile_socket_jwt_token'] ?? '');
    ApplicationService.setAppData(appData);
    if (appData.firebaseConfig) this.googleAnalyticsService.configureAppAnalytics(appData.firebaseConfig, appData.name);
    this.setApplicationData(appData);
    const isSameCenter = before?.idApplication === appData.idApplication;
    // The times on the screen were read and compared on the clock that the device had before.
    if (isSameCenter && before.msDiffBetweenLocalAndCenterTime !== appData.msDiffBetweenLocalAndCenterTime) askAgain();
  }
}

/** A record without its id is no answer: stored, it would end the session on the next start. */
function readCenter(result: ApiResult): Reply | undefined {
  const application: Reply | undefined = ApiService.isMarker(result) ? undefined : result?.['data']?.application;
  return readNumber(application?.['id_application']) > 0 ? application : undefined;
}

function buildAppBasicData(idApplication: number, application: Reply): AppBasicData {
  const currency = application['currency'];
  return {
    idApplication,
    logo: readText(application['logo']),
    name: readText(application['name']),
    email: readText(application['mail']),
    currency: { format: readText(currency?.format), symbol: readText(currency?.symbol), short: readText(currency?.short) },
    modules: readList(application['modules']).map((module) => ({
      id: readNumber(module['id_module']),
      name: readText(module['name_module']),
    })),
  };
}
