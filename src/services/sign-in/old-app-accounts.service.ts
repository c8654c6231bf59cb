import { inject, Service } from '@angular/core';
import { OldAppStorage } from '@app/core/device/old-app-storage';
import { LanguageService } from '@app/core/language/language.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { readList, readText } from '@app/models/common/read';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';

/** Migrates the accounts of the previous app: stores all of them and signs in with the last one. */
@Service()
export class OldAppAccountsService {
  private readonly languageService = inject(LanguageService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly oldAppStorage = inject(OldAppStorage);
  private readonly utilitiesService = inject(UtilitiesService);

  async migrate(): Promise<void> {
    if (UtilitiesService.isWebPlatform() || this.utilitiesService.getAppVersionFromCache()) return;
    // While the servers are out of reach no account could be stored, and all would be lost.
    if (!(await this.languageService.hasTexts())) return;
    const stored = await this.oldAppStorage.read(StorageKey.STORED_ACCOUNTS).catch(() => null);
    if (!stored) return;
    const accounts = readList(stored);
    try {
      for (const [place, { username, password }] of accounts.entries()) {
        const credentials = { usernameOrEmail: readText(username), password: readText(password) };
        await this.loginAndLogoutBridgeService.standardLogin(credentials, true, false, place < accounts.length - 1);
      }
    } finally {
      await this.oldAppStorage.remove(StorageKey.STORED_ACCOUNTS);
    }
  }
}
