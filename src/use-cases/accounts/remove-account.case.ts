import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { quietly } from '@app/core/loading/changes';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import { LoginError } from '@app/models/accounts/login-error';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readFlag, readList, readNumber } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyError } from '@app/models/common/reply-error';
import { DONE } from '@app/models/common/use-case-result';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { isAccepted, LoginService, Refusal, type UserCheck } from '@app/services/sign-in/login.service';
import type { SlideDialogData } from '@app/shared/dialogs/slide.dialog';
import { ModalService } from '@app/shared/modals/modal.service';

/** The session's own centre account, one of the accounts linked to a cross-centre account, or all of these. */
export type DeleteAccountMode = 'sport_account' | 'unique_associated_account' | 'all_associated_accounts';

interface LinkedAccount {
  idUser: number;
  username: string;
  center: string;
}

interface RemovalResult {
  removedUsers: number[];
  failedUsers: { id: number; error: number }[];
}

/** Asks, deletes accounts, tells the result and ends the session if its own account is gone. */
@Service()
export class RemoveAccountCase {
  private readonly accountsService = inject(AccountsService);
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly biometricsService = inject(BiometricsService);
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly loginService = inject(LoginService);
  private readonly modalController = inject(ModalController);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  async execute(mode: DeleteAccountMode, idUser?: number | null): Promise<void> {
    const session = sessionIdentity.current;
    const { idUser: idOwnUser } = this.loggedSessionService.getMyIds();
    const isLinked = mode !== 'sport_account';
    const accounts = this.getLinkedAccounts().filter(
      (account) => mode === 'all_associated_accounts' || account.idUser === idUser,
    );
    const ids = isLinked ? accounts.map((account) => account.idUser) : [idOwnUser];
    if (!ids.length) {
      this.toasterService.showErrorMessage();
      return;
    }
    if (!(await this.isConfirmed(isLinked ? accounts : null)) || session !== sessionIdentity.current) return;
    const result = await this.remove(ids, isLinked);
    if (!result || session !== sessionIdentity.current) return;
    // First of all: closed now, the app must not offer these accounts again.
    for (const id of result.removedUsers) this.tesklinkService.removeAssociatedSportAccount(id);
    const isOwnRemoved = result.removedUsers.includes(idOwnUser);
    if (isOwnRemoved && !this.getLinkedAccounts().length) await this.biometricsService.forgetAccount().catch(() => undefined);

    if (mode === 'all_associated_accounts') await this.showResultOfAll(result);
    else if (result.failedUsers[0]) await this.modalService.createDeleteAccountModal(false, result.failedUsers[0].error);
    else if (isOwnRemoved) await this.modalService.createDeleteAccountModal(true);
    else this.toasterService.showSuccessMessage('account_deleted');
    // However the result was closed. A request that was refused meanwhile may have ended the session already.
    if (isOwnRemoved && session === sessionIdentity.current) await this.loginAndLogoutBridgeService.logOutOnDeleteAccount();
  }

  /** Names the accounts: a device, like a cross-centre account, may hold those of a whole family. */
  private async isConfirmed(accounts: readonly LinkedAccount[] | null): Promise<boolean> {
    const number = accounts?.length ?? 0;
    const own = this.loggedSessionService.getMyDetails(true);
    const messageOfLinked = number > 1 ? 'sure_to_delete_accounts' : 'sure_to_delete_this_account';
    const data: SlideDialogData = {
      header: this.translateService.instant('action_cannot_be_undone'),
      message: this.translateService.instant(accounts ? messageOfLinked : 'totally_sure_to_delete_account', { number }),
      items: accounts?.map(({ center, username }) => ({ name: center, detail: username })) ?? [
        { name: own.fullName, detail: own.username },
      ],
      buttonText: this.translateService.instant(number > 1 ? 'delete_all_accounts' : 'delete_the_account', { number }),
    };
    const dialog = () => import('@app/shared/dialogs/slide.dialog').then(({ SlideDialog }) => SlideDialog);
    // With the focus on the slider a long list would open at its end.
    return (await this.dialogService.open<boolean>(dialog, { data, autoFocus: 'first-heading' })) === true;
  }

  /** In the order of the page. */
  private getLinkedAccounts(): LinkedAccount[] {
    const accounts = this.tesklinkService
      .getMyCurrentAssociatedCenterOptions()
      .flatMap(({ centerName, linkedAccounts }) =>
        linkedAccounts.map(({ idUser, username }) => ({ idUser, username, center: centerName })),
      );
    return this.utilitiesService.sortArrayItemsByProperty(accounts, 'center');
  }

  /** Null when nobody knows, or the servers are in maintenance: the member has read it. */
  private async remove(ids: number[], areLinked: boolean): Promise<RemovalResult | null> {
    let result = readRemoval(ids, {});
    // Some may be removed and others refused.
    const read = (reply: Reply) => {
      result = readRemoval(ids, reply);
      return DONE;
    };
    const { isTold, success } = await this.changeService.run<number[]>({
      request: () =>
        this.authService.send(this.apiRoutes.removeUserAccountUrl(), { 'user_ids[]': ids }, { read, readRefusal: read }),
      look: () => (areLinked ? this.findLeftAccounts() : this.findOwnAccount()),
      found: (left) => {
        const removed = ids.filter((id) => !left.includes(id));
        return removed.length ? read({ data: { removed_users: removed } }) : null;
      },
    });
    return isTold || success === ResponseStatus.PROCESS_CANCELLED ? null : result;
  }

  /** The server refuses the session of a deleted account, and its password too. Null without an answer. */
  private async findOwnAccount(): Promise<number[] | null> {
    const details = this.loggedSessionService.getMyDetails(true);
    const { error, userDetails } = await firstValueFrom(this.loggedSessionService.askForUser(details));
    if (error !== LoginError.STANDARD_LOGOUT) return userDetails && [userDetails.idUser];
    // A cross-centre account goes on without it.
    if (details.isTesklinkUser) return [];
    // By the account's own name: relatives may share its e-mail address and password.
    const check = await this.checkPassword(details.username);
    if (isAccepted(check)) return [details.idUser];
    return check === Refusal.CREDENTIALS ? [] : null;
  }

  /** Those that the member's cross-centre account still has. Null without an answer. */
  private async findLeftAccounts(): Promise<number[] | null> {
    const check = await this.checkPassword();
    if (!isAccepted(check)) return null;
    const centers = readList(check['user'].applications);
    return centers.flatMap((center) => readList(center['users'])).map((user) => Number(user['id_user']));
  }

  private async checkPassword(username?: string): Promise<UserCheck> {
    const credentials = this.loggedSessionService.getMyCredentialsFromCache();
    if (!credentials) return null;
    const current = await this.accountsService.renewCredentials(credentials);
    const named = username ? { ...current, usernameOrEmail: username } : current;
    return firstValueFrom(quietly(this.loginService.checkUser(named, true)));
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

/** Each account is either removed or has failed. */
function readRemoval(ids: number[], reply: Reply): RemovalResult {
  const data: Reply | undefined = reply['data'];
  const removedUsers = readFlag(reply['success']) ? ids : readList<unknown>(data?.['removed_users']).map(Number);
  const reasons = readList(data?.['failed_users']);
  const failedUsers = ids
    .filter((id) => !removedUsers.includes(id))
    .map((id) => {
      const code = reasons.find((reason) => Number(reason['id_user']) === id)?.['code'] ?? replyError(reply);
      return { id, error: readNumber(code, DeleteAccountError.UNKNOWN_ERROR) };
    });
  return { removedUsers, failedUsers };
}
