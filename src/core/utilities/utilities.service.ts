import { effect, inject, Service, signal } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import { GenericApps, Platforms } from '@app/models/common/enumerations';
import { normalizeUrl } from '@app/models/common/normalize-url';
import { PaymentOption } from '@app/models/payment/payment-option';
import { Platform } from '@ionic/angular/platform';
import { TranslateService } from '@ngx-translate/core';
import { DevicePlatform } from '../device/device-platform';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import type { PriceItem } from './price-item';

const PRICE_TEXTS: Partial<Record<PaymentOption, string>> = {
  [PaymentOption.DEPOSIT]: 'deposit',
  [PaymentOption.FULL]: 'mmobile.allBooking',
};

const LIST_ITEM = /\s*(?:(-?\d+(?:\.\d+)?)|"([^"\\]*)"|'([^'\\]*)')\s*(,|$)/y;

/** Small helpers for the whole app. */
@Service()
export class UtilitiesService {
  private readonly platform = inject(Platform);
  private readonly title = inject(Title);
  private readonly translateService = inject(TranslateService);

  /** The browser title after the app's name. A translation key is translated again when the language changes. */
  private readonly browserTitle = signal({ text: '', isKey: false });

  constructor() {
    if (!UtilitiesService.isWebPlatform()) return;
    effect(() => {
      const { text, isKey } = this.browserTitle();
      const name = isKey ? this.translateService.instant(text) : text;
      this.title.setTitle(name ? `${this.getAppName()} - ${name}` : this.getAppName());
    });
  }

  static isWebPlatform(): boolean {
    return DevicePlatform.name === Platforms.WEB;
  }

  static isTeskfitApp(): boolean {
    return customization.filterApp === GenericApps.TESKFIT;
  }

  /** Without a URL of the cross-centre platform its features are disabled. */
  static isSandboxEnvironment(): boolean {
    return !environment.tesklinkUrl;
  }

  static normalizeUrl(text: string | null | undefined): string {
    return normalizeUrl(text);
  }

  isIosPlatform(): boolean {
    return DevicePlatform.name === Platforms.IOS;
  }

  isAndroidPlatform(): boolean {
    return DevicePlatform.name === Platforms.ANDROID;
  }

  /** True on a wide browser screen, where pages use their wide layout. */
  isDesktopPlatform(): boolean {
    return this.platform.is('desktop');
  }

  isPersonalizedApp(): boolean {
    return !(customization.filterApp in GenericApps);
  }

  getGenericApplicationName(): string {
    switch (customization.filterApp) {
      case GenericApps.TESKFIT:
        return 'Teskfit';
      case GenericApps.TESKPLAY:
        return 'Teskplay';
      default:
        return '';
    }
  }

  getAppName(): string {
    return this.getGenericApplicationName() || customization.appName;
  }

  checkTranslationExists(key: string): boolean {
    return this.translateService.instant(key) !== key;
  }

  /** What the key of an error text begins with when the server refuses what somebody has written about themselves. */
  getFormErrors(code: number | string): string {
    return this.checkTranslationExists(`error.signUp.${code}`) ? 'error.signUp.' : 'error.';
  }

  /** Removes case and accents, for searches. */
  normalizeText(text: string): string {
    return text
      .toLowerCase()
      .normalize('NFD')
      .replace(/[\u0300-\u036f]/g, '');
  }

  /** Tells of each text whether it holds what is searched for, whatever its case and accents. */
  searchFor(query: string): (text: string) => boolean {
    const wanted = this.normalizeText(query);
    return (text) => this.normalizeText(text).includes(wanted);
  }

  setAppVersion(): void {
    LocalStorageService.setStorageData(StorageKey.APP_VERSION, environment.version);
  }

  getAppVersionFromCache(): string {
    return LocalStorageService.getStorageData(StorageKey.APP_VERSION) ?? '';
  }

  setBrowserTitle(key: string, translate = true): void {
    this.browserTitle.set({ text: key, isKey: translate && key !== '' });
  }

  sortArrayItemsByProperty<T>(list: T[], property: keyof T): T[] {
    return list.sort((one, other) => Number(one[property] > other[property]) - Number(one[property] < other[property]));
  }

  trackByIndex(index: number): number {
    return index;
  }

  buildPriceItem(mode: PaymentOption, price: number): PriceItem {
    return { price, mode, text: this.translateService.instant(PRICE_TEXTS[mode] ?? 'nothing') };
  }

  /**
   * Parses a list parameter of a public link. Returns an empty list when it is missing, and null when it is invalid: no list of
   * numbers and texts, or without a number other than 0.
   */
  validateAndProcessUrlParam(text: string | null | undefined): (number | string)[] | null {
    if (!text || text === '[]') return [];
    const content = /^\s*\[(.*)\]\s*$/s.exec(text)?.[1];
    if (content === undefined) return null;
    const items = parseListItems(content);
    return items?.some((item) => Number(item)) ? items : null;
  }
}

function parseListItems(content: string): (number | string)[] | null {
  const items: (number | string)[] = [];
  LIST_ITEM.lastIndex = 0;
  for (let isLast = false; !isLast;) {
    const match = LIST_ITEM.exec(content);
    if (!match) return null;
    const [, number, doubleQuoted, singleQuoted, separator] = match;
    items.push(number === undefined ? (doubleQuoted ?? singleQuoted) : Number(number));
    isLast = separator === '';
  }
  return items;
}
