import { inject, Service } from '@angular/core';
import { OldAppStorage } from '@app/core/device/old-app-storage';
import { LanguageService } from '@app/core/language/language.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { LoginError, type LoginResult } from '@app/models/accounts/login-error';
import { readList, readText } from '@app/models/common/read';
import { firstValueFrom } from 'rxjs';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { LoginService } from './login.service';

/** Migrates the accounts of the previous app: stores all of them and signs in with the last one. */
@Service()
export class OldAppAccountsService {
  private readonly accountsService = inject(AccountsService);
  private readonly languageService = inject(LanguageService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly oldAppStorage = inject(OldAppStorage);

  /** Only what gets no answer stays where it is, for the next time that the login page opens: who signs out must not come back. */
  async migrate(): Promise<void> {
    if (UtilitiesService.isWebPlatform()) return;
    // While the servers are out of reach no account could be stored.
    if (!(await this.languageService.hasTexts())) return;
    const stored = await this.oldAppStorage.read(StorageKey.STORED_ACCOUNTS).catch(() => null);
    if (!stored) return;
    const accounts = readList(stored);
    let unanswered = accounts;
    for (const account of accounts) {
      const credentials = { usernameOrEmail: readText(account['username']), password: readText(account['password']) };
      const login = this.loginService.login(credentials, true, false, account !== accounts.at(-1));
      void login.then(({ error }) => this.loginAndLogoutBridgeService.manageLoginError(error));
      if (!(await this.isStored(credentials, login)) && !isAnswered(await login)) continue;
      unanswered = unanswered.filter((other) => other !== account);
      if (unanswered.length) await this.oldAppStorage.write(StorageKey.STORED_ACCOUNTS, unanswered);
      else await this.oldAppStorage.remove(StorageKey.STORED_ACCOUNTS);
    }
  }

  /** A sign-in lasts until its last notice is closed. The member may leave the app before. */
  private isStored({ usernameOrEmail, password }: Credentials, login: Promise<LoginResult>): Promise<boolean> {
    return Promise.race([login, firstValueFrom(sessionIdentity.ended)]).then(() =>
      this.accountsService.accountCredentialsAlreadyExist(usernameOrEmail, password),
    );
  }
}

function isAnswered({ error, isUnanswered }: LoginResult): boolean {
  return !isUnanswered && error !== LoginError.SERVER_IN_MAINTENANCE;
}
