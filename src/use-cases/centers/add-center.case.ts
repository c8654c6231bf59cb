import { inject, Service } from '@angular/core';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { LoginAccountBuilder } from '@app/models/accounts/login-account.builder';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { LoginService } from '@app/services/sign-in/login.service';
import { TranslateService } from '@ngx-translate/core';
import { ChangeCenterCase } from './change-center.case';

/** Opens an account for a cross-centre member at one more centre, and signs in there. */
@Service()
export class AddCenterCase {
  private readonly changeCenterCase = inject(ChangeCenterCase);
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(idCenter: number, centerName: string): Promise<void> {
    const session = sessionIdentity.current;
    if (!(await this.dialogService.showConfirmationMessage(this.buildQuestion(centerName)))) return;
    // It may have been opened on another device, or by a try whose answer the app has not seen.
    if (await this.enterIfKnown(idCenter, session)) return;
    const result = await this.tesklinkService.bindNewTesklinkAccount(idCenter, centerName);
    if (!result.isUnanswered && !this.changeService.tell(result)) return;
    const { account: reply } = result;
    if (reply) {
      const account = new LoginAccountBuilder().buildAccountDataForLogin(reply, true, reply['token'], reply['recovery_token']);
      await this.loginAndLogoutBridgeService.continueLoginProcessWithSelectedSocialAccount(account);
    } else if (!(await this.enterIfKnown(idCenter, session))) {
      this.toasterService.showErrorMessage();
    }
  }

  /** As any other centre of the member's: they may have several accounts there, or be blocked. */
  private async enterIfKnown(idCenter: number, session: string | null): Promise<boolean> {
    await whileLoading(this.loaderService, () => this.loginService.renewCenters());
    // Who has signed in since then was asked nothing.
    if (session !== sessionIdentity.current) return true;
    const center = this.tesklinkService.getMyCurrentAssociatedCenterOptions().find((known) => known.idCenter === idCenter);
    if (center) await this.changeCenterCase.execute(center);
    return center !== undefined;
  }

  private buildQuestion(centerName: string): string {
    return dialogMessage(this.translateService, 'bind_tesklink_previous_confirmation', {
      application_name: centerName,
      social_network: this.utilitiesService.getGenericApplicationName(),
    });
  }
}
