import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app.component';
import { createAppConfig } from './app.config';
import { loadDevice } from './core/device/load-device';
import { errorAgent } from './core/monitoring/error-agent';
import { ErrorFilter } from './core/monitoring/error-filter';
import { LocalStorageService } from './core/storage/local-storage.service';
import { StorageKey } from './core/storage/storage-key';
import { UtilitiesService } from './core/utilities/utilities.service';
import { environment } from './environments/environment';
import { fetchOtherPages } from './fetch-other-pages';
import { USERS_APP } from './models/common/enumerations';
import { startUp } from './start-up';

if (environment.production) {
  const filter = new ErrorFilter();
  errorAgent.install({
    ...environment.errorMonitor,
    version: environment.version,
    filter: (report) => filter.handleErrors(report),
  });
} else if (UtilitiesService.isWebPlatform() && LocalStorageService.getStorageData(StorageKey.CACHED_PROJECT) !== USERS_APP) {
  // Another project was developed at this address.
  localStorage.clear();
  LocalStorageService.setStorageData(StorageKey.CACHED_PROJECT, USERS_APP);
}
LocalStorageService.removeMainTsCachedItems();

/** No `await` at the top of this file: it would scatter the start over some fifty files. */
async function start(): Promise<void> {
  const { injector } = await bootstrapApplication(AppComponent, createAppConfig(await loadDevice()));
  void fetchOtherPages(injector).catch(() => undefined);
  await startUp(injector);
}

void start();
