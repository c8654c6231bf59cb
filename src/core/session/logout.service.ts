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

/** Ends the session. Other stored accounts stay on the device. */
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
   * Removes the current account from the device. With `true` the caller then signs in with another stored account; with `false`
   * the login page opens and says that the server refused the session.
   */
  async logOut(mustTryLoginWithAnotherAccount: boolean): Promise<LogoutResult> {
    const result = { mustTryLoginWithAnotherAccount, success: true };
    const session = sessionIdentity.current;
    if (LocalStorageService.holdsSession()) await this.forgetAccount();
    // Several requests can fail with a refused session at once: only the first one ends it.
    if (session !== sessionIdentity.current) return result;
    // Without credentials a reload in the meantime does not restore the session.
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

  /** Does not wait for the answers: what gets none is sent again at the next start. */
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
