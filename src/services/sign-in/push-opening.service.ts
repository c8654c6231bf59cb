/*
 * Turns a push into an action for the member it is addressed to. Listen registers one handler for
 * received and one for tapped pushes, and both lead to openNotificationProcess, which reads the
 * parameters and either refreshes a conversation or passes the push to
 * changeToNotificationAccount. That method looks for a stored account of the addressee and signs
 * in with it, at once after a tap or after a question in the foreground. The sign-in is the
 * function given to listen, and its error goes out through SessionEvents.
 */
import { inject, Service } from '@angular/core';
import { PushNotifications, type PushMessage } from '@app/core/device/push-notifications';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { SessionEvents } from '@app/core/session/session-events.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { Credentials } from '@app/models/accounts/credentials';
import { LoginError, type LoginResult } from '@app/models/accounts/login-error';
import type { StoredAccount } from '@app/models/accounts/stored-account';
import type { Reply } from '@app/models/common/reply';
import { PushNotificationType } from '@app/models/notifications/push-notification-type';
import { TranslateService } from '@ngx-translate/core';

/** Signs in with a stored account. `idUser` selects the linked account of a cross-centre one. */
export type ChangeAccount = (credentials: Credentials, idUser: number) => Promise<LoginResult>;

/** While a member is named there, the records of others are ignored. */
const NOBODY = { idUser: null, idApplication: null, otherUserNotification: true };

/** Handles received and tapped push notifications. They may belong to another account stored on this device. */
@Service()
export class PushOpeningService {
  private readonly accountsService = inject(AccountsService);
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly notificationsManager = inject(NotificationsManager);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly routingService = inject(RoutingService);
  private readonly sessionEvents = inject(SessionEvents);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /**
   * Set by listen before it checks for the plugin, so changeToNotificationAccount can be called
   * directly even on a device without push. Listen has to run before the first change of account.
   */
  private changeAccount!: ChangeAccount;

  async listen(changeAccount: ChangeAccount): Promise<void> {
    this.changeAccount = changeAccount;
    if (this.notificationsManager.isPushNotificationsPluginUnavailable()) return;
    const key = this.utilitiesService.isIosPlatform() ? 'zovo-extra_params' : 'extra_params';
    // The same handler serves both events. The flag is true for a push received while the app is
    // open and false for a tapped one.
    const openWith = (inForeground: boolean) => (message: PushMessage) =>
      void this.openNotificationProcess(message.data?.[key], inForeground);
    await this.pushNotifications.onReceived(openWith(true));
    await this.pushNotifications.onTapped(openWith(false));
  }

  async openNotificationProcess(extraParams: unknown, inForeground: boolean): Promise<void> {
    const params = readParams(extraParams);
    // A missing field becomes NaN and '0' becomes 0. Both are falsy, so they end in the error
    // toast below, while '3' becomes 3 and passes.
    const [idUser, idApplication] = [Number(params?.['id_user']), Number(params?.['id_application'])];
    if (!params || !idUser || !idApplication) {
      this.toasterService.showErrorMessage();
      return;
    }
    void this.notificationsManager.clearDeliveredNotifications();
    const isConversation = params['type'] === PushNotificationType.CONVERSATION && params['id_conversation'];
    // Other foreground pushes for the current member go on to changeToNotificationAccount, which
    // reports them as handled without doing anything.
    if (inForeground && isConversation && idUser === this.loggedSessionService.member()?.idUser) {
      const { ChatsService } = await import('../chats/chats.service');
      ChatsService.updateConversationSubject.next(Number(params['id_conversation']));
      return;
    }
    const isDone = await this.changeToNotificationAccount(idUser, idApplication, inForeground);
    // Reached with false after a tap when the push is for the current member or no stored account
    // matches. Without a session the notifications centre is not opened.
    if (!isDone && this.loggedSessionService.member()) this.routingService.goToNotificationsCenter();
  }

  /** Returns true when the push was handled. Also works without a session, when the account is stored. */
  async changeToNotificationAccount(idUser: number, idApplication: number, inForeground: boolean): Promise<boolean> {
    // For the current member nothing has to change: a foreground push counts as handled, while
    // false after a tap lets the caller open the notifications centre.
    if (idUser === this.loggedSessionService.member()?.idUser) return inForeground;
    // An account matches by its own idUser or by one linked in the centre of the push. User 6 with
    // application 12 finds the account whose group for centre 12 has a linked account 6. The first
    // match wins.
    const account = this.accountsService
      .getStoredAccounts()
      .find(
        (stored) =>
          stored.idUser === idUser || findGroup(stored, idApplication)?.linkedAccounts.some((linked) => linked.idUser === idUser),
      );
    if (!account) return inForeground;
    if (inForeground) {
      // Not awaited, so true is returned while the question is still open.
      void this.openChangeAccountDialog(account, idApplication, idUser);
      return true;
    }
    // The addressee is named just for the duration of the change. `finally` clears it on a
    // rejection too, which then reaches the caller and skips the steps below.
    NotificationsManager.notificationData = { idUser, idApplication, otherUserNotification: true };
    const { error, success } = await this.changeAccount(account.credentials, idUser).finally(() => {
      NotificationsManager.notificationData = NOBODY;
    });
    if (!success && error === LoginError.NO_ERROR) {
      // The account change failed: the member goes on with the previous account.
      if (this.loggedSessionService.member()) this.routingService.reloadDashboardDataSubject.next();
      else if (this.loggedSessionService.isChoosingCenter()) this.routingService.goToSelectSocialCenter();
      else this.sessionEvents.otherAccountNeeded.next();
    }
    // Emitted after a success as well, and after the reset above, so listeners no longer find the
    // addressee in the notification data.
    this.sessionEvents.loginError.next(error);
    return true;
  }

  async openChangeAccountDialog(account: StoredAccount, idApplication: number, idUser: number): Promise<void> {
    // A cross-centre account is named after the centre of the push. Where no group matches, `??`
    // below falls back to the account's own centre.
    const linkedCenter = account.loggedWithSocialAccount ? findGroup(account, idApplication)?.centerName : undefined;
    const question = dialogMessage(this.translateService, 'confirmAccountChange', {
      fullName: account.fullName || account.username,
      sportClub: linkedCenter ?? account.centerName,
    });
    const text = `${this.translateService.instant('notification_received')}. ${question}`;
    if (!(await this.dialogService.showConfirmationMessage(text, '', 'change_account'))) return;
    // Whom a push has signed in before may still have something to read.
    NotificationsManager.notificationData = NOBODY;
    const { error } = await this.changeAccount(account.credentials, idUser);
    this.sessionEvents.loginError.next(error);
  }
}

/**
 * The application id of a push is compared with the centre id of a group.
 */
function findGroup({ socialLinkedAccountsByCenter }: StoredAccount, idApplication: number) {
  return socialLinkedAccountsByCenter.find(({ idCenter }) => idCenter === idApplication);
}

/**
 * Accepts JSON text or a ready object. Text that cannot be parsed, undefined, and JSON that holds
 * a bare number such as '5' all give null, which the caller reports as an error.
 */
function readParams(extraParams: unknown): Reply | null {
  try {
    const params: unknown = typeof extraParams === 'string' ? JSON.parse(extraParams) : extraParams;
    return typeof params === 'object' ? params : null;
  } catch {
    return null;
  }
}
