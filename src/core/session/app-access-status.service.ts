import { inject, Service } from '@angular/core';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { SessionRecords } from './session-records.service';

/** How often a member has opened the app on this device. */
export enum AppAccessStatus {
  FIRST = 1,
  SECOND = 2,
  SUBSEQUENT = 3,
}

/** The signed-in member's access status, kept per user on the device. */
@Service()
export class AppAccessStatusStore {
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly sessionRecords = inject(SessionRecords);

  getAppAccessStatus(): AppAccessStatus | null {
    const { idUser } = this.sessionRecords.getMyDetails(true);
    return this.readAll().find((entry) => entry.idUser === idUser)?.status ?? null;
  }

  /** Null removes the member's entry. */
  setAppAccessStatus(status: AppAccessStatus | null): void {
    const { idUser } = this.sessionRecords.getMyDetails(true);
    const all = this.readAll();
    const others = all.filter((entry) => entry.idUser !== idUser);
    if (status === null && others.length === all.length) return;
    const entries = status === null ? others : [...others, { idUser, status }];
    this.localStorageService.setStringifyStorageData(StorageKey.APP_USER_ACCESS_STATUS, entries);
  }

  private readAll(): { idUser: number; status: AppAccessStatus }[] {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.APP_USER_ACCESS_STATUS);
    return this.cacheBuilder.buildAppAccessData(stored) ?? [];
  }
}
