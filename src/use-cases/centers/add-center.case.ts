import { inject, Service } from '@angular/core';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { LoginAccount } from '@app/models/accounts/login-account';
import { LoginAccountBuilder } from '@app/models/accounts/login-account.builder';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { TranslateService } from '@ngx-translate/core';

/** Opens an account for a cross-centre member at one more centre, and signs in there. */
@Service()
export class AddCenterCase {
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(idCenter: number, centerName: string): Promise<void> {
    if (!(await this.dialogService.showConfirmationMessage(this.buildQuestion(centerName)))) return;
    const result = await this.tesklinkService.bindNewTesklinkAccount(idCenter, centerName);
    if (!result.isUnanswered && !this.changeService.tell(result)) return;
    const { account: reply } = result;
    const account = reply
      ? new LoginAccountBuilder().buildAccountDataForLogin(reply, true, reply['token'], reply['recovery_token'])
      : await this.findNewAccount(idCenter);
    if (account) await this.loginAndLogoutBridgeService.continueLoginProcessWithSelectedSocialAccount(account);
  }

  /** Without an answer the platform may still have opened the account: the member's list of accounts tells. */
  private async findNewAccount(idCenter: number): Promise<LoginAccount | undefined> {
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    if (!credentials || !(await this.loginAndLogoutBridgeService.standardLogin(credentials, true, false, true))) return undefined;
    const centers = this.tesklinkService.getMyCurrentAssociatedCenterOptions();
    const account = centers.find((center) => center.idCenter === idCenter)?.linkedAccounts[0];
    if (!account) this.toasterService.showErrorMessage();
    return account;
  }

  private buildQuestion(centerName: string): string {
    return dialogMessage(this.translateService, 'bind_tesklink_previous_confirmation', {
      application_name: centerName,
      social_network: this.utilitiesService.getGenericApplicationName(),
    });
  }
}
