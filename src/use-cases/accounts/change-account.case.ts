import { inject, Service } from '@angular/core';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { StoredAccount } from '@app/models/accounts/stored-account';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { LoginService } from '@app/services/sign-in/login.service';
import { TranslateService } from '@ngx-translate/core';

/** Switches the session to another account that the device remembers. */
@Service()
export class ChangeAccountCase {
  private readonly accountsService = inject(AccountsService);
  private readonly dialogService = inject(DialogService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(target: StoredAccount): Promise<void> {
    const current = this.accountsService.getMyCurrentStoredAccount();
    if (current?.idUser && current.idUser === target.idUser) return;
    if (current?.idTesklinkUser && current.idTesklinkUser === target.idTesklinkUser) {
      // The same cross-centre account: there is something to choose when it has several linked ones.
      const linkedAccounts = target.socialLinkedAccountsByCenter.flatMap((group) => group.linkedAccounts);
      if (linkedAccounts.length < 2) return;
      if (!this.utilitiesService.isPersonalizedApp()) {
        // The session goes on: they may only want to look.
        void this.loginService.renewCenters();
        this.routingService.goToSelectSocialCenter();
        return;
      }
    } else if (!(await this.dialogService.showConfirmationMessage(this.buildQuestion(target)))) {
      return;
    }
    await this.loginAndLogoutBridgeService.standardLogin(target.credentials, true);
  }

  private buildQuestion({ centerName, fullName, idTesklinkUser, username }: StoredAccount): string {
    const key = idTesklinkUser ? 'confirmSocialAccountChange' : 'confirmAccountChange';
    return dialogMessage(this.translateService, key, { sportClub: centerName, fullName: fullName || username });
  }
}
