import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AppModule, type AppData } from '@app/models/center/app-data';
import { ModalService } from '@app/shared/modals/modal.service';
import { answer, provideCore } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApplicationService } from '../session/application.service';
import { sessionIdentity } from '../storage/session-identity';
import { StorageKey } from '../storage/storage-key';
import { FeatureFlag } from './feature-flag';
import { FeatureFlagsService } from './feature-flags.service';
import { ProductTourService } from './product-tour.service';
import { AppVersionThreshold, UpdateService } from './update.service';

describe('updates', () => {
  const showProductTours = vi.fn(async () => undefined);
  let flags: FeatureFlagsService;

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: ModalService, useValue: { showProductTours } }) });
    flags = TestBed.inject(FeatureFlagsService);
  });

  const answerFlags = (names?: string[]) =>
    answer('general/featureFlags', { status: 200, data: names && { feature_flags: names } });

  it.each([
    [null, true],
    ['5.9.1', true],
    ['5.09.18', true],
    ['5.09.19', false],
    ['6.00.00', false],
    ['broken', false],
  ])('finds the stored version %s older than 5.09.19: %s', (version, isOlder) => {
    if (version) localStorage.setItem(StorageKey.APP_VERSION, version);
    const updates = TestBed.inject(UpdateService);
    expect(updates.cachedVersionLowerThanParamVersion(AppVersionThreshold.RECORDS_IMPROVEMENTS)).toBe(isOlder);
  });

  it('enables a feature that the server no longer lists, and none when the request fails', async () => {
    const first = flags.isFeatureDone(FeatureFlag.PENALTIES);
    expect(answerFlags(['Penalties'])).toMatchObject({ origin: 'user_mobile_app', id_application: '50441501' });
    expect([await first, await flags.isFeatureDone(FeatureFlag.WAITING_LIST)]).toEqual([false, true]);

    localStorage.removeItem(StorageKey.UNDONE_FEATURE_FLAGS);
    const unanswered = flags.isFeatureDone(FeatureFlag.WAITING_LIST);
    answerFlags();
    expect(await unanswered).toBe(false);
    expect(await flags.isFeatureDone(FeatureFlag.WAITING_LIST)).toBe(false);
    TestBed.inject(HttpTestingController).verify();
  });

  it('drops flags that arrive for the next session', async () => {
    const late = flags.isFeatureDone(FeatureFlag.PENALTIES);
    sessionIdentity.renew();
    expect(await late).toBe(false);
    expect(flags.getUndoneFeatureFlagsFromCache()).toBeUndefined();
  });

  it('shows a product tour once, when its feature is enabled', async () => {
    const center = { hasModule: (module: AppModule): boolean => module === AppModule.WODS } as AppData;
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(center));
    const tours = TestBed.inject(ProductTourService);
    flags.setUndoneFeatureFlags([FeatureFlag.RECORDS_IMPROVEMENTS]);
    await TestBed.inject(UpdateService).showProductToursOnUpdate();
    await tours.showPendingProductTours();
    expect(showProductTours).not.toHaveBeenCalled();

    flags.setUndoneFeatureFlags([]);
    await tours.showPendingProductTours();
    await tours.showPendingProductTours();
    expect(showProductTours).toHaveBeenCalledExactlyOnceWith([FeatureFlag.RECORDS_IMPROVEMENTS]);
  });
});
