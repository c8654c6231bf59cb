import { inject, Service } from '@angular/core';
import { OldAppStorage } from '@app/core/device/old-app-storage';
import { LanguageService } from '@app/core/language/language.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { LoginError } from '@app/models/accounts/login-error';
import { readList, readText } from '@app/models/common/read';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { LoginService } from './login.service';

/** Migrates the accounts of the previous app: stores all of them and signs in with the last one. */
@Service()
export class OldAppAccountsService {
  private readonly languageService = inject(LanguageService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly oldAppStorage = inject(OldAppStorage);

  /** As long as one of them gets no answer they stay where they are, for the next time that the login page opens. */
  async migrate(): Promise<void> {
    if (UtilitiesService.isWebPlatform()) return;
    // While the servers are out of reach no account could be stored.
    if (!(await this.languageService.hasTexts())) return;
    const stored = await this.oldAppStorage.read(StorageKey.STORED_ACCOUNTS).catch(() => null);
    if (!stored) return;
    const accounts = readList(stored);
    let isAnswered = true;
    for (const [place, { username, password }] of accounts.entries()) {
      const credentials = { usernameOrEmail: readText(username), password: readText(password) };
      const result = await this.loginService.login(credentials, true, false, place < accounts.length - 1);
      void this.loginAndLogoutBridgeService.manageLoginError(result.error);
      isAnswered &&= !result.isUnanswered && result.error !== LoginError.SERVER_IN_MAINTENANCE;
    }
    if (isAnswered) await this.oldAppStorage.remove(StorageKey.STORED_ACCOUNTS);
  }
}
