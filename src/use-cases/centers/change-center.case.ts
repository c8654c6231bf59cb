import { inject, Service } from '@angular/core';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { LoginAccount, SocialCenterAccounts } from '@app/models/accounts/login-account';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { LoginService } from '@app/services/sign-in/login.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { TranslateService } from '@ngx-translate/core';

/** Takes a cross-centre member to another centre. The session there replaces the current one only once it stands. */
@Service()
export class ChangeCenterCase {
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly translateService = inject(TranslateService);

  /** Returns the account that the member chose, also when it is the current one: then nothing changes. */
  async execute(center: SocialCenterAccounts): Promise<LoginAccount | null> {
    const isBlocked = center.linkedAccounts.every(({ isBlockedFromApp }) => isBlockedFromApp);
    let account = isBlocked ? center.linkedAccounts[0] : await this.tesklinkService.getLinkedAccountUser(center);
    if (!account && !isBlocked) return null;
    if (account?.isBlockedFromApp) {
      // The centre may have let them in again since the last sign-in.
      const session = sessionIdentity.current;
      await whileLoading(this.loaderService, () => this.loginService.renewCenters());
      if (session !== sessionIdentity.current) return null;
      account = this.tesklinkService.getAssociatedAccountsByIdUser(account.idUser) ?? account;
    }
    if (!account || account.isBlockedFromApp) {
      void this.dialogService.showErrorMessage(this.translateService.instant('blocked_user'));
      return null;
    }
    if (account.idUser !== this.loggedSessionService.member()?.idUser) {
      await this.loginAndLogoutBridgeService.continueLoginProcessWithSelectedSocialAccount(account);
    }
    return account;
  }
}
