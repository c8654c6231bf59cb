import { inject, Injector, Service } from '@angular/core';
import { customization } from '@app/customization';
import { DeviceInfo } from '../device/device-info';
import { PushNotifications } from '../device/push-notifications';
import { ToasterService } from '../feedback/toaster.service';
import { ErrorMonitorService } from '../monitoring/error-monitor.service';
import { RoutingService } from '../navigation/routing.service';
import { closeModals } from '../overlays/close-modals';
import { LocalStorageService } from '../storage/local-storage.service';
import { sessionIdentity } from '../storage/session-identity';
import { StorageKey } from '../storage/storage-key';
import { TokenService } from '../storage/token.service';
import { FeatureFlagsService } from '../updates/feature-flags.service';
import { UtilitiesService } from '../utilities/utilities.service';
import { AccountsService } from './accounts.service';
import { AppAccessStatusStore } from './app-access-status.service';
import { ApplicationService } from './application.service';
import { LoggedSessionService } from './logged-session.service';

export interface LogoutResult {
  mustTryLoginWithAnotherAccount: boolean;
  success: boolean;
}

/** Ends a session. The other accounts that the device remembers stay. */
@Service()
export class LogoutService {
  private readonly accountsService = inject(AccountsService);
  private readonly appAccessStatusStore = inject(AppAccessStatusStore);
  private readonly deviceInfo = inject(DeviceInfo);
  private readonly errorMonitorService = inject(ErrorMonitorService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly injector = inject(Injector);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly tokenService = inject(TokenService);
  private readonly utilitiesService = inject(UtilitiesService);

  /**
   * Forgets the current account. Either the caller signs in with another remembered account, or the server has refused the
   * session: then the login page says so.
   */
  async logOut(mustTryLoginWithAnotherAccount: boolean): Promise<LogoutResult> {
    const result = { mustTryLoginWithAnotherAccount, success: true };
    const session = sessionIdentity.current;
    if (LocalStorageService.holdsSession()) await this.forgetAccount();
    // Several requests can learn at once that the session is refused: the first ends it.
    if (session !== sessionIdentity.current) return result;
    // A reload in the meantime must not bring back who has left.
    if (mustTryLoginWithAnotherAccount) this.localStorageService.removeStorageData(StorageKey.CREDENTIALS);
    else this.endSession(true, 'refused');
    return result;
  }

  /** Ends the session, if there is one, and returns to the login page. */
  radicalLogout(quiet = false): void {
    this.endSession(quiet);
  }

  closeModals(): Promise<void> {
    return closeModals();
  }

  private async forgetAccount(): Promise<void> {
    const username = this.loggedSessionService.getMyParentAccountUsername();
    ApplicationService.clearAppData();
    void this.closeModals();
    this.appAccessStatusStore.setAppAccessStatus(null);
    await this.unregisterFromPush().catch(() => undefined);
    this.accountsService.removeAccountByUsername(username);
    ApplicationService.removeCustomCss();
  }

  private endSession(quiet: boolean, reason?: 'refused'): void {
    const isSignedIn = LocalStorageService.holdsSession();
    if (isSignedIn) {
      void this.pushNotifications.removeListeners();
      void this.closeModals();
      ApplicationService.removeCustomCss();
      this.errorMonitorService.removeMyDetailsMetaData();
      this.localStorageService.resetLocalStorageService(!this.accountsService.getStoredAccounts().length);
      this.tokenService.setSocialTokens('', '');
      const center = this.utilitiesService.isPersonalizedApp() ? customization.filterApp : null;
      this.featureFlagsService.loadUndoneFeatureFlags(center).subscribe();
      if (!quiet) this.toasterService.showSuccessMessage('ok.1');
    }
    if (!this.routingService.routeIsAnEntryPoint()) this.routingService.goToLogin(isSignedIn ? reason : undefined);
  }

  /** The requests start before the storage is reset, since the push token goes with it; nobody waits for them. */
  private async unregisterFromPush(): Promise<void> {
    const { isTesklinkUser, idApplication, idUser } = this.loggedSessionService.getMyDetails(true);
    if (UtilitiesService.isWebPlatform()) return;
    const identifier = await this.deviceInfo.getId().catch(() => null);
    if (identifier === null) return;
    const accounts = isTesklinkUser
      ? (this.accountsService.getMyCurrentStoredAccount()?.socialLinkedAccountsByCenter ?? []).flatMap(
          ({ linkedAccounts }) => linkedAccounts,
        )
      : [{ idApplication, idUser }];
    const { NotificationsManager } = await import('../push/notifications-manager.service');
    const notificationsManager = this.injector.get(NotificationsManager);
    for (const account of accounts.filter((linked) => linked.idApplication > 0 && linked.idUser > 0)) {
      notificationsManager.unregisterDevice(account.idApplication, account.idUser, identifier).subscribe();
    }
  }
}
