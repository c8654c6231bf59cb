import { computed, inject, Service, untracked } from '@angular/core';
import type { Credentials } from '@app/models/accounts/credentials';
import { NO_ID, type MyIds } from '@app/models/accounts/my-ids';
import { UserDetails } from '@app/models/accounts/user-details';
import { LanguageId } from '@app/models/center/language';
import { Subject } from 'rxjs';
import { RoutingService } from '../navigation/routing.service';
import { CacheBuilder } from '../storage/cache-builder.service';
import { entryPointSession } from '../storage/entry-point-session';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { SessionEvents } from './session-events.service';

const DEMO_USERNAME = 'demo';
const myDetailsSubject = new Subject<void>();

/**
 * The stored records of the session. Every read parses the storage. Reads that are not quiet start a full logout when the
 * record is missing or broken.
 */
@Service()
export class SessionRecords {
  protected readonly cacheBuilder = inject(CacheBuilder);
  protected readonly localStorageService = inject(LocalStorageService);
  protected readonly routingService = inject(RoutingService);
  protected readonly sessionEvents = inject(SessionEvents);

  readonly myDetailsSubject = myDetailsSubject;

  /** The signed-in member, or null. Updated whenever the stored record changes, also by another tab. */
  readonly member = computed(() => {
    LocalStorageService.follow(StorageKey.USER_DETAILS);
    return untracked(() => this.getMyDetailsFromCache()) ?? null;
  });

  getMyDetails(quiet = false): UserDetails {
    const details = this.getMyDetailsFromCache();
    if (!details && !quiet) this.sessionEvents.fullLogout.next({ quiet: false });
    return details ?? new UserDetails();
  }

  getMyDetailsFromCache(): UserDetails | undefined {
    return this.cacheBuilder.buildMyDetails(this.localStorageService.getParsedStorageData(StorageKey.USER_DETAILS));
  }

  setMyDetails(details: UserDetails): void {
    this.localStorageService.setStringifyStorageData(StorageKey.USER_DETAILS, details);
    this.myDetailsSubject.next();
  }

  /** A public page works without a session. Missing ids there do not cause a logout. */
  getMyIds(): MyIds {
    const isPublicPage = this.routingService.routeIsAnEntryPoint();
    const record = isPublicPage ? this.getEntryPointUserDetailsFromCache() : this.getMyDetailsFromCache();
    if (!record) {
      if (!isPublicPage) this.sessionEvents.fullLogout.next({ quiet: false });
      return { idUser: NO_ID, idLanguage: LanguageId.ENGLISH, idApplication: NO_ID };
    }
    const { idApplication, idLanguage, idUser } = record;
    return { idApplication, idLanguage, idUser };
  }

  getEntryPointUserDetailsFromCache(): MyIds | undefined {
    return this.cacheBuilder.buildEntryPointUserDetails(entryPointSession.get());
  }

  setEntryPointUserDetails(ids: MyIds, token: string): void {
    entryPointSession.start({ ...ids, token });
  }

  getMyCredentialsFromCache(): Credentials | undefined {
    return this.cacheBuilder.buildCredentials(this.localStorageService.getParsedStorageData(StorageKey.CREDENTIALS));
  }

  setMyCredentials(credentials: Credentials): void {
    this.localStorageService.setStringifyStorageData(StorageKey.CREDENTIALS, credentials);
  }

  getMySocialUsernameFromCache(): string {
    return this.localStorageService.getParsedStorageData<string>(StorageKey.SOCIAL_USERNAME) || '';
  }

  setMySocialUsername(name: string): void {
    this.localStorageService.setStringifyStorageData(StorageKey.SOCIAL_USERNAME, name);
  }

  /** The user name under which the current account is stored. */
  getMyParentAccountUsername(): string {
    return this.getMySocialUsernameFromCache() || this.getMyDetails(true).username;
  }

  isDemoUser(): boolean {
    return this.getMyDetails().username === DEMO_USERNAME;
  }
}
