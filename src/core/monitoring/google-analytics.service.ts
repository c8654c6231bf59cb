import { inject, Service } from '@angular/core';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import type { AnalyticsConfig } from '@app/models/center/app-data';
import { GenericApps } from '@app/models/common/enumerations';
import { Network } from '../device/network';
import { center } from '../session/center-record';
import { SessionRecords } from '../session/session-records.service';
import type { LogEvent } from './analytics-app';
import { errorAgent } from './error-agent';

export enum AnalyticsEvent {
  BEGIN_CHECKOUT = 'begin_checkout',
  BOOK = 'book',
  LOGIN = 'login',
  PURCHASE = 'purchase',
  PAGE_VIEW = 'page_view',
}

export interface PurchasedItem {
  item_id: string;
  item_name: string;
}

const CORVIX_APP_NAME = 'Corvix';

/** Page views and a few business events, for the maker's app of a generic edition and for the centre's own. */
@Service()
export class GoogleAnalyticsService {
  private readonly network = inject(Network);
  private readonly sessionRecords = inject(SessionRecords);

  static readonly configuredApps: { corvix: LogEvent | null; center: LogEvent | null } = { corvix: null, center: null };

  static trackRoute(title: string): void {
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.PAGE_VIEW, { page_title: title });
  }

  static trackEvent(event: AnalyticsEvent, params: Record<string, unknown> = {}): void {
    for (const [app, logEvent] of Object.entries(GoogleAnalyticsService.configuredApps)) {
      try {
        logEvent?.(event, params);
      } catch (failure) {
        errorAgent.track(`Analytics of the ${app} app failed to track ${event}: ${String(failure)}`);
      }
    }
  }

  async configureCorvixAnalytics(): Promise<void> {
    if (!environment.production || !(await this.network.isConnected())) return;
    const { teskfitData, teskplayData } = environment.googleAnalytics;
    const configs: Record<number, AnalyticsConfig | null> = {
      [GenericApps.TESKFIT]: teskfitData,
      [GenericApps.TESKPLAY]: teskplayData,
    };
    const config = configs[customization.filterApp];
    if (config && Object.values(config).every(Boolean)) this.configureAppAnalytics(config, CORVIX_APP_NAME, true);
  }

  configureAppAnalytics(config: AnalyticsConfig, appName: string, isCorvixApp = false): void {
    if (!environment.production) return;
    const app = isCorvixApp ? 'corvix' : 'center';
    import('./analytics-app')
      .then(({ startAnalyticsApp }) => {
        GoogleAnalyticsService.configuredApps[app] = startAnalyticsApp(config, appName);
      })
      .catch((failure) => {
        GoogleAnalyticsService.configuredApps[app] = null;
        errorAgent.track(`Analytics of the ${app} app failed to start: ${String(failure)}`);
      });
  }

  trackPurchase(items: PurchasedItem[], value: number): void {
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.PURCHASE, {
      items,
      transaction_id: `${this.sessionRecords.getMyIds().idUser}_${Date.now()}`,
      value,
      currency: center()?.currency.short ?? '',
    });
  }
}
