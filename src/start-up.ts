import type { Injector } from '@angular/core';
import { LoginError } from '@app/models/accounts/login-error';
import { firstValueFrom, fromEvent, merge, take, takeUntil } from 'rxjs';
import { ApiService } from './core/api/api.service';
import { DeviceApp } from './core/device/device-app';
import { Network } from './core/device/network';
import { LanguageService } from './core/language/language.service';
import { errorAgent } from './core/monitoring/error-agent';
import { ErrorMonitorService } from './core/monitoring/error-monitor.service';
import { RoutePath } from './core/navigation/route-path';
import { RoutingService } from './core/navigation/routing.service';
import { openedNotification } from './core/push/opened-notification';
import { AccountsService } from './core/session/accounts.service';
import { ApplicationService } from './core/session/application.service';
import { LoggedSessionService } from './core/session/logged-session.service';
import { LogoutService } from './core/session/logout.service';
import { sessionIdentity } from './core/storage/session-identity';
import { FeatureFlagsService } from './core/updates/feature-flags.service';
import { AppVersionThreshold, UpdateService } from './core/updates/update.service';
import { UtilitiesService } from './core/utilities/utilities.service';
import { NextBookingsRequest } from './services/bookings/next-bookings-request';

/** Decides, once per launch, where the member begins: from the network, the address and the stored session. */
export async function startUp(injector: Injector): Promise<void> {
  const errorMonitorService = injector.get(ErrorMonitorService);
  const languageService = injector.get(LanguageService);
  const loggedSessionService = injector.get(LoggedSessionService);
  const routingService = injector.get(RoutingService);
  const updateService = injector.get(UpdateService);
  const firstSession = sessionIdentity.current;

  errorMonitorService.addApplicationMetaData();
  await errorMonitorService.addDeviceMetaData();
  if (!UtilitiesService.isWebPlatform()) {
    await listenToDevice(injector).catch((failure) => errorAgent.track(failure));
    const isConnected = await injector
      .get(Network)
      .isConnected()
      .catch(() => true);
    if (!isConnected) {
      void languageService.loadDeviceLanguage(true);
      routingService.goToLostConnectionView();
      return;
    }
    void unregisterFormerMembers(injector);
  }
  // The maintenance page leads back to the link with which somebody came.
  if (routingService.routeIsAnEntryPoint() || history.state?.isFromLink) {
    // A member who is signed in on this device keeps their language.
    const member = loggedSessionService.member();
    await (member ? languageService.getLanguageDataForLogin(member.idLanguage, true) : languageService.loadDeviceLanguage(true));
    return;
  }
  if (!updateService.cachedVersionLowerThanParamVersion(AppVersionThreshold.REMOVE_SOCIAL_SIGNATURE)) {
    updateService.removeUnusedCachedData();
    updateService.removeCachedResource();
  }
  const notifiedUser = openedNotification.data.idUser;
  // A push opened the app for another account, and the sign-in is switching to it.
  if (notifiedUser && notifiedUser !== loggedSessionService.member()?.idUser) return;

  if (!(await loggedSessionService.isLoggedIn())) {
    // The first page was quicker: the server has refused its session, or the member has signed in.
    if (firstSession !== sessionIdentity.current) return;
    // Signing in anew would make the member's other tabs do the same, without end.
    if (loggedSessionService.isChoosingCenter()) routingService.goToSelectSocialCenter();
    else if (injector.get(AccountsService).getStoredAccounts().length) await enterWithRememberedAccount(injector);
    else injector.get(LogoutService).radicalLogout(true);
    return;
  }
  // A bookmark of the login page: nobody signs in twice.
  if (window.location.pathname === RoutePath.LOGIN) routingService.goToDashboard();
  const { idUser, idApplication } = loggedSessionService.getMyIds();
  errorMonitorService.addMyDetailsMetaData(idUser, idApplication);
  // The first page shows what the device knows of the member, and its own requests go first; the texts are renewed last.
  const session = sessionIdentity.current;
  const apiService = injector.get(ApiService);
  await apiService.idle();
  if (session !== sessionIdentity.current) return;
  injector.get(NextBookingsRequest).forget();
  loggedSessionService.saveUserConnection(idApplication, idUser).subscribe();
  void apiService.idle().then(() => {
    const member = loggedSessionService.member();
    if (member) void languageService.getLanguageDataForLogin(member.idLanguage, true);
  });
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

/** Less urgent than what the first page asks for. */
async function unregisterFormerMembers(injector: Injector): Promise<void> {
  await injector.get(ApiService).idle();
  const { NotificationsManager } = await import('./core/push/notifications-manager.service');
  await injector.get(NotificationsManager).unregisterFormerMembers();
}

/** Nobody is signed in, but the device knows accounts that no server has refused. */
async function enterWithRememberedAccount(injector: Injector): Promise<void> {
  const { LoginAndLogoutBridgeService } = await import('./services/sign-in/login-and-logout-bridge.service');
  await injector.get(LoginAndLogoutBridgeService).enterWithRememberedAccount();
}

/** Only a refusal ends the session. Without an answer the member goes on with what the device knows. */
async function reloadSession(injector: Injector, idApplication: number): Promise<void> {
  const session = sessionIdentity.current;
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
  if (session !== sessionIdentity.current) return;
  if (error === LoginError.STANDARD_LOGOUT) {
    await injector.get(LogoutService).logOut(false);
    return;
  }
  if (!userDetails) {
    merge(injector.get(DeviceApp).resumed, fromEvent(window, 'online'))
      .pipe(take(1), takeUntil(sessionIdentity.ended))
      .subscribe(() => void reloadSession(injector, idApplication));
    return;
  }
  injector.get(FeatureFlagsService).loadUndoneFeatureFlags(userDetails.idApplication).subscribe();
  if (!openedNotification.data.otherUserNotification) await injector.get(AppAccessModalsService).openModals();
  injector.get(UtilitiesService).setAppVersion();
}
