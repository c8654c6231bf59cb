import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { quietly } from '@app/core/loading/changes';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import { LoginError } from '@app/models/accounts/login-error';
import { readFlag, readList, readNumber } from '@app/models/common/read';
import { replyError } from '@app/models/common/reply-error';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import type { SlideDialogData } from '@app/shared/dialogs/slide.dialog';
import { ModalService } from '@app/shared/modals/modal.service';

/** The session's own centre account, one of the accounts linked to a cross-centre account, or all of these. */
export type DeleteAccountMode = 'sport_account' | 'unique_associated_account' | 'all_associated_accounts';

interface RemovalResult {
  removedUsers: number[];
  failedUsers: { id: number; error: number }[];
}

/** Asks, deletes accounts, tells the result and ends the session if its own account is gone. */
@Service()
export class RemoveAccountCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly modalController = inject(ModalController);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  async execute(mode: DeleteAccountMode, idUser?: number | null): Promise<void> {
    const session = sessionIdentity.current;
    if (!(await this.isConfirmed()) || session !== sessionIdentity.current) return;
    const ids = this.getIdsToRemove(mode, idUser);
    if (!ids.length) {
      this.toasterService.showErrorMessage();
      return;
    }
    const idOwnUser = this.loggedSessionService.getMyIds().idUser;
    const result = await whileLoading(this.loaderService, () => this.remove(ids));
    if (session !== sessionIdentity.current) return;
    // First of all: closed now, the app must not offer these accounts again.
    for (const id of result.removedUsers) this.tesklinkService.removeAssociatedSportAccount(id);

    const isOwnRemoved = result.removedUsers.includes(idOwnUser);
    if (mode === 'all_associated_accounts') await this.showResultOfAll(result);
    else if (result.failedUsers[0]) await this.modalService.createDeleteAccountModal(false, result.failedUsers[0].error);
    else if (isOwnRemoved) await this.modalService.createDeleteAccountModal(true);
    else this.toasterService.showSuccessMessage('account_deleted');
    // However the result was closed. A request that was refused meanwhile may have ended the session already.
    if (isOwnRemoved && session === sessionIdentity.current) await this.loginAndLogoutBridgeService.logOutOnDeleteAccount();
  }

  private async isConfirmed(): Promise<boolean> {
    const data: SlideDialogData = {
      header: this.translateService.instant('action_cannot_be_undone'),
      message: this.translateService.instant('totally_sure_to_delete_account'),
      buttonText: this.translateService.instant('delete_the_account'),
    };
    const dialog = () => import('@app/shared/dialogs/slide.dialog').then(({ SlideDialog }) => SlideDialog);
    return (await this.dialogService.open<boolean>(dialog, { data })) === true;
  }

  private getIdsToRemove(mode: DeleteAccountMode, idUser?: number | null): number[] {
    if (mode === 'sport_account') return [this.loggedSessionService.getMyIds().idUser];
    const linkedIds = this.getLinkedAccounts().map((account) => account.idUser);
    return mode === 'all_associated_accounts' ? linkedIds : linkedIds.filter((id) => id === idUser);
  }

  private getLinkedAccounts(): { idUser: number; username: string; center: string }[] {
    return this.tesklinkService
      .getMyCurrentAssociatedCenterOptions()
      .flatMap(({ centerName, linkedAccounts }) =>
        linkedAccounts.map(({ idUser, username }) => ({ idUser, username, center: centerName })),
      );
  }

  /** Each account is either removed or has failed. */
  private async remove(ids: number[]): Promise<RemovalResult> {
    // Some may be removed and others refused: the reply has to be read whole.
    const request = this.authService.callAsMember(this.apiRoutes.removeUserAccountUrl(), { 'user_ids[]': ids });
    const reply = await firstValueFrom(quietly(request));
    if (reply && readFlag(reply['success'])) return { removedUsers: ids, failedUsers: [] };
    const removedUsers = reply ? readList<unknown>(reply['data']?.removed_users).map(Number) : await this.findRemoved(ids);
    const reasons = readList(reply?.['data']?.failed_users);
    const failedUsers = ids
      .filter((id) => !removedUsers.includes(id))
      .map((id) => {
        const code = reasons.find((reason) => Number(reason['id_user']) === id)?.['code'] ?? (reply && replyError(reply));
        return { id, error: readNumber(code, DeleteAccountError.UNKNOWN_ERROR) };
      });
    return { removedUsers, failedUsers };
  }

  /** A deletion without an answer may have been carried out: the server then refuses the session's own account. */
  private async findRemoved(ids: number[]): Promise<number[]> {
    const details = this.loggedSessionService.getMyDetails(true);
    if (!ids.includes(details.idUser)) return [];
    const { error } = await firstValueFrom(quietly(this.loggedSessionService.askForUser(details)));
    return error === LoginError.STANDARD_LOGOUT ? [details.idUser] : [];
  }

  private async showResultOfAll({ failedUsers, removedUsers }: RemovalResult): Promise<void> {
    if (!failedUsers.length) {
      await this.modalService.createDeleteAccountModal(true, DeleteAccountError.NO_ERROR, await this.sendDeletionEmail());
      return;
    }
    const { SocialAccountsErrorModal } = await import('@app/pages/profile/delete-account/social-accounts-error.modal');
    const accounts = this.getLinkedAccounts();
    const deleteAccountErrors = failedUsers.map(({ id, error }) => {
      const account = accounts.find(({ idUser }) => idUser === id);
      return { center: account?.center ?? '', username: account?.username ?? '', error };
    });
    const modal = await this.modalController.create({
      component: SocialAccountsErrorModal,
      componentProps: { deleteAccountErrors, idUsersRemoved: removedUsers },
      backdropDismiss: false,
      titleKey: 'some_accounts_not_deleted',
    });
    await modal.present();
    await modal.onDidDismiss();
    if (!removedUsers.includes(this.loggedSessionService.getMyDetails(true).idUser)) await this.routingService.goToBackPage();
  }

  /** Only this e-mail ends the cross-centre account, and without its centre accounts nobody gets here again. */
  private async sendDeletionEmail(): Promise<boolean> {
    const question = this.translateService.instant('deletion_email_not_sent');
    let isSent = await this.tesklinkService.sendDeletionEmail();
    while (!isSent && (await this.dialogService.showConfirmationMessage(question, 'almost_finished', 'try_again')))
      isSent = await this.tesklinkService.sendDeletionEmail();
    return isSent;
  }
}
