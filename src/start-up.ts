import type { Injector } from '@angular/core';
import { LoginError } from '@app/models/accounts/login-error';
import { firstValueFrom } from 'rxjs';
import { Network } from './core/device/network';
import { LanguageService } from './core/language/language.service';
import { ErrorMonitorService } from './core/monitoring/error-monitor.service';
import { RoutePath } from './core/navigation/route-path';
import { RoutingService } from './core/navigation/routing.service';
import { openedNotification } from './core/push/opened-notification';
import { AccountsService } from './core/session/accounts.service';
import { ApplicationService } from './core/session/application.service';
import { LoggedSessionService } from './core/session/logged-session.service';
import { LogoutService } from './core/session/logout.service';
import { FeatureFlagsService } from './core/updates/feature-flags.service';
import { AppVersionThreshold, UpdateService } from './core/updates/update.service';
import { UtilitiesService } from './core/utilities/utilities.service';

/** Decides, once per launch, where the member begins: from the network, the address and the stored session. */
export async function startUp(injector: Injector): Promise<void> {
  const errorMonitorService = injector.get(ErrorMonitorService);
  const languageService = injector.get(LanguageService);
  const loggedSessionService = injector.get(LoggedSessionService);
  const routingService = injector.get(RoutingService);
  const updateService = injector.get(UpdateService);

  errorMonitorService.addApplicationMetaData();
  await errorMonitorService.addDeviceMetaData();
  if (!UtilitiesService.isWebPlatform()) await listenToDevice(injector);

  if (!UtilitiesService.isWebPlatform() && !(await injector.get(Network).isConnected())) {
    void languageService.loadDeviceLanguage(true);
    routingService.goToLostConnectionView();
    return;
  }
  if (routingService.routeIsAnEntryPoint()) {
    await languageService.loadDeviceLanguage();
    return;
  }
  if (!updateService.cachedVersionLowerThanParamVersion(AppVersionThreshold.REMOVE_SOCIAL_SIGNATURE)) {
    updateService.removeUnusedCachedData();
    updateService.removeCachedResource();
  }
  if (!(await loggedSessionService.isLoggedIn())) {
    if (injector.get(AccountsService).getStoredAccounts(true).length) await enterWithRememberedAccount(injector);
    else injector.get(LogoutService).radicalLogout(true);
    return;
  }
  const { idUser, idApplication, idLanguage } = loggedSessionService.getMyIds();
  const notifiedUser = openedNotification.data.idUser;
  // A push opened the app for another account, and the sign-in is switching to it.
  if (notifiedUser && notifiedUser !== idUser) return;

  // A bookmark of the login page: nobody signs in twice.
  if (window.location.pathname === RoutePath.LOGIN) routingService.goToDashboard();
  loggedSessionService.saveUserConnection(idApplication, idUser).subscribe();
  void languageService.getLanguageDataForLogin(idLanguage, true);
  errorMonitorService.addMyDetailsMetaData(idUser, idApplication);
  await reloadSession(injector, idApplication);
}

/** Before anything else, so that a push that launched the app is heard, and a tap on the notice of a saved file. */
async function listenToDevice(injector: Injector): Promise<void> {
  const [{ LoginService }, { DownloadService }] = await Promise.all([
    import('./services/sign-in/login.service'),
    import('./core/files/download.service'),
  ]);
  injector.get(DownloadService);
  await injector.get(LoginService).addListenerForOpenNotificationEvent();
}

/** A member has left while nobody could tell whether the other accounts of the device may enter. */
async function enterWithRememberedAccount(injector: Injector): Promise<void> {
  const { LoginAndLogoutBridgeService } = await import('./services/sign-in/login-and-logout-bridge.service');
  await injector.get(LoginAndLogoutBridgeService).enterWithRememberedAccount();
}

async function reloadSession(injector: Injector, idApplication: number): Promise<void> {
  const [{ LoginService }, { AppAccessModalsService }] = await Promise.all([
    import('./services/sign-in/login.service'),
    import('./services/sign-in/app-access-modals.service'),
    // A lost connection can then still be told.
    import('@ionic/angular/toast-controller'),
  ]);
  const [{ error, userDetails }] = await Promise.all([
    injector.get(LoginService).loadUserDataForLoginOnMainTs(),
    firstValueFrom(injector.get(ApplicationService).standardGetApplication(idApplication)),
  ]);
  if (error === LoginError.STANDARD_LOGOUT) {
    await injector.get(LogoutService).logOut(false);
    return;
  }
  // Without a record a push is being opened for another account, and the account switch that is running does the rest.
  if (error === LoginError.SERVER_IN_MAINTENANCE || !userDetails) return;
  injector.get(FeatureFlagsService).loadUndoneFeatureFlags(userDetails.idApplication).subscribe();
  if (!openedNotification.data.otherUserNotification) await injector.get(AppAccessModalsService).openModals();
  injector.get(UtilitiesService).setAppVersion();
}
