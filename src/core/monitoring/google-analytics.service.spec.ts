import { TestBed } from '@angular/core/testing';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import type { AnalyticsConfig, AppData } from '@app/models/center/app-data';
import { GenericApps } from '@app/models/common/enumerations';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { center } from '../session/center-record';
import { SessionRecords } from '../session/session-records.service';
import { errorAgent } from './error-agent';
import { AnalyticsEvent, GoogleAnalyticsService } from './google-analytics.service';

const CONFIG: AnalyticsConfig = {
  apiKey: 'key',
  authDomain: 'domain',
  projectId: 'project',
  storageBucket: 'bucket',
  messagingSenderId: '1',
  appId: '1:2:web:3',
  measurementId: 'G-1',
};

describe('GoogleAnalyticsService', () => {
  const apps = GoogleAnalyticsService.configuredApps;
  const settings = { ...environment };
  const edition = { ...customization };
  let service: GoogleAnalyticsService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideScriptedDevice(), { provide: SessionRecords, useValue: { getMyIds: () => ({ idUser: 7 }) } }],
    });
    service = TestBed.inject(GoogleAnalyticsService);
  });

  afterEach(() => {
    Object.assign(apps, { corvix: null, center: null });
    Object.assign(environment, settings);
    Object.assign(customization, edition);
    center.set(null);
    vi.restoreAllMocks();
  });

  it('sends events to both analytics apps, and reports the one that fails', () => {
    const track = vi.spyOn(errorAgent, 'track');
    apps.corvix = () => {
      throw new Error('offline');
    };
    apps.center = vi.fn();
    GoogleAnalyticsService.trackRoute('Home');
    expect(apps.center).toHaveBeenCalledExactlyOnceWith('page_view', { page_title: 'Home' });
    expect(track).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('corvix'));
  });

  it("sends a purchase with the centre's currency, if it has one", () => {
    const logEvent = (apps.center = vi.fn());
    const items = [{ item_id: '5', item_name: 'Water' }];
    service.trackPurchase(items, 1.5);
    center.set({ currency: { short: 'EUR' } } as AppData);
    service.trackPurchase(items, 1.5);
    expect(logEvent.mock.calls).toEqual([
      [AnalyticsEvent.PURCHASE, { items, value: 1.5, currency: '', transaction_id: expect.stringMatching(/^7_\d+$/) }],
      [AnalyticsEvent.PURCHASE, expect.objectContaining({ currency: 'EUR' })],
    ]);
  });

  it.each([
    ['the generic edition', {}, true],
    ['a personalized edition', { filterApp: 50441501 }, false],
    ['a device without network', { isConnected: false }, false],
    ['a development build', { production: false }, false],
    ['an incomplete configuration', { teskfitData: { ...CONFIG, appId: '' } }, false],
  ])("starts the maker's app for %s", async (_, change, starts) => {
    const { filterApp, isConnected, production, teskfitData } = {
      filterApp: GenericApps.TESKFIT,
      isConnected: true,
      production: true,
      teskfitData: CONFIG,
      ...change,
    };
    Object.assign(customization, { filterApp });
    Object.assign(environment, { production, googleAnalytics: { teskfitData, teskplayData: null } });
    TestBed.inject(ScriptedDevice).isConnected = isConnected;
    const configure = vi.spyOn(service, 'configureAppAnalytics').mockReturnValue();
    await service.configureCorvixAnalytics();
    if (starts) expect(configure).toHaveBeenCalledExactlyOnceWith(CONFIG, 'Corvix', true);
    else expect(configure).not.toHaveBeenCalled();
  });
});
