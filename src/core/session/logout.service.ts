import { inject, Injector, Service } from '@angular/core';
import { customization } from '@app/customization';
import { DeviceInfo } from '../device/device-info';
import { PushNotifications } from '../device/push-notifications';
import { ToasterService } from '../feedback/toaster.service';
import { ErrorMonitorService } from '../monitoring/error-monitor.service';
import { RoutingService } from '../navigation/routing.service';
import { closeModals } from '../overlays/close-modals';
import { LocalStorageService } from '../storage/local-storage.service';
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

/** Ends a session. */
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
  private readonly utilitiesService = inject(UtilitiesService);

  private hasLoggedOutFully = false;

  /**
   * Forgets the current account. Either everything else goes too, or the caller signs in with another remembered account.
   */
  async logOut(mustTryLoginWithAnotherAccount: boolean): Promise<LogoutResult> {
    ApplicationService.clearAppData();
    void this.closeModals();
    this.appAccessStatusStore.setAppAccessStatus(null);
    await this.unregisterFromPush().catch(() => undefined);
    this.accountsService.removeAccountByUsername(this.loggedSessionService.getMyParentAccountUsername());
    ApplicationService.removeCustomCss();
    if (!mustTryLoginWithAnotherAccount) this.radicalLogout();
    return { mustTryLoginWithAnotherAccount, success: true };
  }

  /** Wipes the device state and returns to the login page. */
  radicalLogout(quiet = false): void {
    // What still runs of an ended session finds it gone, and asks for its end again with everything that it reads.
    if (!this.hasLoggedOutFully || LocalStorageService.holdsSession()) this.endSession(quiet);
    if (!this.routingService.routeIsAnEntryPoint()) this.routingService.goToLogin();
  }

  closeModals(): Promise<void> {
    return closeModals();
  }

  private endSession(quiet: boolean): void {
    this.hasLoggedOutFully = true;
    void this.pushNotifications.removeListeners();
    void this.closeModals();
    ApplicationService.removeCustomCss();
    this.errorMonitorService.removeMyDetailsMetaData();
    this.localStorageService.resetLocalStorageService(true);
    const center = this.utilitiesService.isPersonalizedApp() ? customization.filterApp : null;
    this.featureFlagsService.loadUndoneFeatureFlags(center).subscribe();
    if (!quiet) this.toasterService.showSuccessMessage('ok.1');
  }

  /** The requests start before the storage is reset, since the push token goes with it; nobody waits for them. */
  private async unregisterFromPush(): Promise<void> {
    const { isTesklinkUser, idApplication, idUser } = this.loggedSessionService.getMyDetails();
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
