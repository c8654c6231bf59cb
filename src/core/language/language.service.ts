import { inject, Injector, Service } from '@angular/core';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import { Language, type LanguageId } from '@app/models/center/language';
import { readList, readText } from '@app/models/common/read';
import { TranslateService, type TranslationObject } from '@ngx-translate/core';
import { defer, finalize, firstValueFrom, map, type Observable, of, race, Subject } from 'rxjs';
import { ApiMethod, ApiResultMarker, TRANSLATIONS_PLATFORM } from '../api/api.enumerations';
import { ApiRoutes } from '../api/api-routes';
import { ApiService } from '../api/api.service';
import { LoaderService } from '../feedback/loader.service';
import { quietly } from '../loading/changes';
import { RoutingService } from '../navigation/routing.service';
import { LoggedSessionService } from '../session/logged-session.service';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { UtilitiesService } from '../utilities/utilities.service';
import { DEFAULT_LANGUAGE, FIRST_LANGUAGES } from './default-language';
import { FIRST_TEXTS } from './first-texts';

/**
 * Chooses the language of the interface and loads its texts from the server. `quiet` loads without the loading overlay, and tells
 * nobody of a failure: the page goes on without, or says so itself.
 */
@Service()
export class LanguageService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly loaderService = inject(LoaderService);
  private readonly injector = inject(Injector);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  private fetched: { idLanguage: LanguageId; center: number | undefined; texts: TranslationObject } | null = null;
  private asked = 0;
  private shown = 0;

  readonly languageUpdatedSubject = new Subject<void>();

  async loadDeviceLanguage(quiet = false): Promise<void> {
    const languages = await firstValueFrom(this.getLanguages(quiet));
    const code = navigator.language.slice(0, 2);
    await this.loadLanguage(
      languages.find(({ short }) => short === code) ??
        languages.find(({ id }) => id === customization.defaultLanguage) ??
        DEFAULT_LANGUAGE,
      quiet,
    );
  }

  /** Reuses the texts that the login page has loaded for the device's language. */
  async getLanguageDataForLogin(idLanguage: LanguageId, quiet = false): Promise<void> {
    const languages = await firstValueFrom(this.getLanguages(quiet));
    // Without an answer the list lacks the language that the member has had until now.
    const known = [...languages, this.getLanguageFromCacheOrDefault()];
    const language = known.find(({ id }) => id === idLanguage) ?? DEFAULT_LANGUAGE;
    const center = await this.centerOfTexts();
    if (this.fetched?.idLanguage !== language.id || this.fetched.center !== center) return this.loadLanguage(language, quiet);
    this.shown = ++this.asked;
    this.configure(language, this.fetched.texts);
  }

  /**
   * When the request fails, the stored texts stay, in whatever language. A late reply is ignored once a newer request has
   * finished: the device's language must not replace the member's.
   */
  async loadLanguage(language: Language, quiet = false): Promise<void> {
    const turn = ++this.asked;
    const texts = (await this.fetchTranslations(language, quiet)) ?? this.getTranslationsFromCache();
    if (!texts || turn < this.shown) return;
    this.shown = turn;
    this.configure(language, texts);
  }

  /** Waits for the texts that the start of the app asks for, and asks again when they have not come. False without any. */
  async hasTexts(): Promise<boolean> {
    if (this.getTranslationsFromCache()) return true;
    await firstValueFrom(race(this.languageUpdatedSubject, this.apiService.idle()));
    if (!this.getTranslationsFromCache()) await this.loadDeviceLanguage(true);
    return this.getTranslationsFromCache() !== undefined;
  }

  /** For a page that strangers open: asks once there are texts, at once where some are stored. Null without any. */
  async withTexts<T>(ask: () => Promise<T>): Promise<T | null> {
    const hasTexts = this.getTranslationsFromCache() !== undefined || (await this.hasTexts());
    return hasTexts ? ask() : null;
  }

  getLanguages(quiet = false): Observable<Language[]> {
    return defer(() => {
      const stored = this.localStorageService.getParsedStorageData(StorageKey.AVAILABLE_LANGUAGES, true);
      const cached = this.cacheBuilder.buildLanguages(stored);
      return cached?.length ? of(cached) : this.fetchLanguages(quiet);
    });
  }

  getLanguageFromCacheOrDefault(): Language {
    return this.cacheBuilder.buildLanguage(this.localStorageService.getParsedStorageData(StorageKey.LANGUAGE));
  }

  getTranslationsFromCache(): TranslationObject | undefined {
    return this.localStorageService.getParsedStorageData(StorageKey.TRANSLATIONS);
  }

  setTranslations(texts: TranslationObject): void {
    this.localStorageService.setStringifyStorageData(StorageKey.TRANSLATIONS, texts);
  }

  setLanguage(language: Language): void {
    this.localStorageService.setStringifyStorageData(StorageKey.LANGUAGE, language);
  }

  setAvailableLanguages(languages: Language[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.AVAILABLE_LANGUAGES, languages);
  }

  /** Shows these texts in the interface. */
  showLanguage({ short }: Pick<Language, 'short'>, texts: TranslationObject): void {
    this.translateService.setTranslation(short, texts);
    this.translateService.use(short);
    document.documentElement.lang = short;
  }

  /** On the first start no texts are stored: shows the built-in ones. */
  showFirstTexts(): void {
    const short = navigator.language.startsWith('en') ? 'en' : 'es';
    this.showLanguage({ short }, FIRST_TEXTS[short]);
  }

  private configure(language: Language, texts: TranslationObject): void {
    this.setLanguage(language);
    this.setTranslations(texts);
    this.showLanguage(language, texts);
    this.languageUpdatedSubject.next();
    if (this.utilitiesService.isAndroidPlatform()) void this.nameNotificationChannels();
  }

  private async nameNotificationChannels(): Promise<void> {
    const { NotificationsManager } = await import('../push/notifications-manager.service');
    await this.injector.get(NotificationsManager).createChannels();
  }

  private fetchLanguages(quiet: boolean): Observable<Language[]> {
    const loader = quiet ? null : this.loaderService;
    loader?.incrementCounter();
    const request = this.apiService.callApi(this.apiRoutes.getLanguagesUrl(), ApiMethod.POST);
    return (quiet ? quietly(request) : request).pipe(
      map((result) => {
        if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) {
          this.routingService.goToServerMaintenance();
          return [];
        }
        const entries = ApiService.isMarker(result) ? [] : readList(result?.['data']?.languages);
        if (!entries.length) return FIRST_LANGUAGES;
        const languages = entries.map((entry) => {
          const image = `${environment.baseUrl}${readText(entry['img_language'])}`;
          return Language.of({
            id: Number(entry['id_language']),
            name: readText(entry['name_language']),
            imgUrl: image,
            short: readText(entry['short']),
          });
        });
        this.setAvailableLanguages(languages);
        return languages;
      }),
      finalize(() => loader?.decrementCounter()),
    );
  }

  private async fetchTranslations(language: Language, quiet: boolean): Promise<TranslationObject | undefined> {
    const loader = quiet ? null : this.loaderService;
    loader?.incrementCounter();
    try {
      const center = await this.centerOfTexts();
      const params = {
        lang: language.id,
        platform: TRANSLATIONS_PLATFORM,
        id_profile: customization.appProfile,
        id_application: center,
      };
      const request = this.apiService.callApi(this.apiRoutes.getTranslationsUrl(), ApiMethod.POST, params);
      const result = await firstValueFrom(quiet ? quietly(request) : request);
      if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
      const texts = ApiService.isMarker(result) ? undefined : result?.['data']?.language;
      if (typeof texts !== 'object' || !texts) return undefined;
      this.fetched = { idLanguage: language.id, center, texts };
      return texts;
    } finally {
      loader?.decrementCounter();
    }
  }

  private async centerOfTexts(): Promise<number | undefined> {
    if (this.utilitiesService.isPersonalizedApp()) return customization.filterApp;
    return (await this.loggedSessionService.isLoggedIn()) ? this.loggedSessionService.getMyIds().idApplication : undefined;
  }
}
