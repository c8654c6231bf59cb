import { inject, Service } from '@angular/core';
import type { Credentials } from '@app/models/accounts/credentials';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { type StoredAccount } from '@app/models/accounts/stored-account';
import type { CustomField } from '@app/models/forms/custom-field';
import { firstValueFrom } from 'rxjs';
import { ToasterService } from '../feedback/toaster.service';
import { CacheBuilder } from '../storage/cache-builder.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { passwordStore } from '../storage/password-store';
import { StorageKey } from '../storage/storage-key';
import { ApplicationService } from './application.service';
import { SessionRecords } from './session-records.service';

/** The accounts remembered on the device, in the order they were added. User names are compared without regard to case. */
@Service()
export class AccountsService {
  private readonly applicationService = inject(ApplicationService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly toasterService = inject(ToasterService);

  /** Leaves out accounts that cannot be parsed. */
  getStoredAccounts(): StoredAccount[] {
    return this.cacheBuilder.buildStoredAccounts(this.localStorageService.getParsedStorageData(StorageKey.STORED_ACCOUNTS));
  }

  accountCredentialsAlreadyExist(usernameOrEmail: string, password: string): boolean {
    return this.getStoredAccounts().some(({ credentials }) => isSame(credentials, { usernameOrEmail, password }));
  }

  /** With the password as the key store has it now. Credentials that no stored account has stay as they were typed. */
  async renewCredentials(credentials: Credentials): Promise<Credentials> {
    const username = this.getStoredAccounts().find((account) => isSame(account.credentials, credentials))?.username;
    if (username === undefined) return credentials;
    await passwordStore.renew(StorageKey.STORED_ACCOUNTS, username);
    return this.getAccountByUsername(username)?.credentials ?? credentials;
  }

  accountExists(username: string): boolean {
    return this.getStoredAccounts().some((account) => isSameName(account.username, username));
  }

  /** Replaces an account with the same user name. */
  addNewStoredAccount(account: StoredAccount): void {
    const others = this.getStoredAccounts().filter(({ username }) => !isSameName(username, account.username));
    this.setStoredAccounts([...others, account]);
  }

  updateAccount(username: string, changes: Partial<StoredAccount>): void {
    const accounts = this.getStoredAccounts();
    this.setStoredAccounts(
      accounts.map((account) => (isSameName(account.username, username) ? { ...account, ...changes } : account)),
    );
  }

  /** Follows a new user name of the session's account, also in the credentials where they hold the old one. */
  renameAccount(oldName: string, username: string): void {
    const rename = (credentials: Credentials): Credentials =>
      isSameName(credentials.usernameOrEmail, oldName) ? { ...credentials, usernameOrEmail: username } : credentials;
    const credentials = this.sessionRecords.getMyCredentialsFromCache();
    if (credentials) this.sessionRecords.setMyCredentials(rename(credentials));
    const account = this.getAccountByUsername(oldName);
    if (!account) return;
    this.removeAccountByUsername(oldName);
    this.addNewStoredAccount({ ...account, username, credentials: rename(account.credentials) });
  }

  removeAccountByUsername(username: string): void {
    this.removeFirst(this.getStoredAccounts(), (account) => isSameName(account.username, username));
  }

  /** Accounts can share an e-mail address: the password must match too. That of the session stays, since the session goes on. */
  removeAccountByCredentialsUsername(usernameOrEmail: string, password: string): void {
    const current = this.sessionRecords.getMyParentAccountUsername();
    this.removeFirst(
      this.getStoredAccounts(),
      ({ credentials, username }) => isSame(credentials, { usernameOrEmail, password }) && !isSameName(username, current),
    );
  }

  updateCurrentTesklinkAccount(account: StoredAccount): void {
    const accounts = this.getStoredAccounts();
    const place = accounts.findIndex(({ idTesklinkUser }) => idTesklinkUser === account.idTesklinkUser);
    if (place < 0) this.toasterService.showErrorMessage();
    else this.setStoredAccounts(accounts.with(place, account));
  }

  setStoredAccounts(accounts: StoredAccount[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.STORED_ACCOUNTS, accounts);
  }

  getMyCurrentStoredAccount(): StoredAccount | null {
    return this.getAccountByUsername(this.sessionRecords.getMyParentAccountUsername());
  }

  getAccountByUsername(username: string): StoredAccount | null {
    const account = this.getStoredAccounts().find((stored) => isSameName(stored.username, username));
    if (!account) return null;
    return withLinkedAccounts(account, (linkedAccount) => ({
      ...linkedAccount,
      requiredFields: this.rebuildFields(linkedAccount.requiredFields),
    }));
  }

  /** Stores the centre account with which a cross-centre member has signed in. */
  async addLinkedAccountOnSocial(loginAccount: LoginAccount): Promise<void> {
    const current = this.getMyCurrentStoredAccount();
    const groups = current?.socialLinkedAccountsByCenter ?? [];
    const isLinked = groups.some(({ linkedAccounts }) => linkedAccounts.some(({ idUser }) => idUser === loginAccount.idUser));
    if (!current || isLinked) return;
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!center) return;
    const group = {
      centerName: center.name,
      centerAddress: center.address,
      idCenter: Number(center.idApplication),
      linkedAccounts: [loginAccount],
    };
    const accounts = this.getStoredAccounts();
    const place = accounts.findIndex(({ username }) => isSameName(username, current.username));
    if (place >= 0)
      this.setStoredAccounts(accounts.with(place, { ...current, socialLinkedAccountsByCenter: [...groups, group] }));
  }

  private removeFirst(accounts: StoredAccount[], isMeant: (account: StoredAccount) => boolean): void {
    const place = accounts.findIndex(isMeant);
    if (place >= 0) this.setStoredAccounts(accounts.toSpliced(place, 1));
  }

  private rebuildFields(fields: unknown): CustomField[] {
    try {
      return this.cacheBuilder.buildCustomFields(fields);
    } catch {
      return [];
    }
  }
}

function withLinkedAccounts(account: StoredAccount, change: (linkedAccount: LoginAccount) => LoginAccount): StoredAccount {
  const groups = account.socialLinkedAccountsByCenter.map((group) => ({
    ...group,
    linkedAccounts: group.linkedAccounts.map(change),
  }));
  return { ...account, socialLinkedAccountsByCenter: groups };
}

export function isSame(one: Credentials, other: Credentials): boolean {
  return isSameName(one.usernameOrEmail, other.usernameOrEmail) && one.password === other.password;
}

export function isSameName(one: string, other: string): boolean {
  return one.toLowerCase() === other.toLowerCase();
}
