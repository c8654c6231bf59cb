import { inject, Injector, provideEnvironmentInitializer } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { exhaustMap, filter, fromEvent, map, merge, type Observable, tap } from 'rxjs';
import { ApiResultMarker } from './core/api/api.enumerations';
import { DeviceApp } from './core/device/device-app';
import { ToasterService } from './core/feedback/toaster.service';
import { quietly } from './core/loading/changes';
import { isMissingCode } from './core/loading/missing-code';
import { RoutingService } from './core/navigation/routing.service';
import { ApplicationService } from './core/session/application.service';
import { LoggedSessionService } from './core/session/logged-session.service';
import { LogoutService } from './core/session/logout.service';
import { SessionEvents } from './core/session/session-events.service';
import { SessionRecords } from './core/session/session-records.service';
import { sessionIdentity } from './core/storage/session-identity';

/** For the site to answer, in ms. */
const LONGEST_WAIT = 5000;

/** The upper services act on what the lower ones announce, and this tab on what another one does. */
function connectSessionEvents(): void {
  const events = inject(SessionEvents);
  const injector = inject(Injector);
  const loggedSessionService = inject(LoggedSessionService);
  const logoutService = inject(LogoutService);
  const routingService = inject(RoutingService);

  /** A member who only types a password needs none of the sign-in yet. */
  const loadBridge = async () => {
    const { LoginAndLogoutBridgeService } = await import('./services/sign-in/login-and-logout-bridge.service');
    return injector.get(LoginAndLogoutBridgeService);
  };

  /** What fails on a public page says nothing about the session of the device's member. */
  const inSession = <Event>(event: Observable<Event>) => event.pipe(filter(() => !routingService.routeIsAnEntryPoint()));

  inSession(events.fullLogout).subscribe(({ quiet }) => {
    // A page of the centre that the member has left is not the end of their session.
    if (loggedSessionService.isChoosingCenter()) routingService.goToSelectSocialCenter();
    else logoutService.radicalLogout(quiet);
  });
  inSession(events.standardLogout).subscribe(() => void logoutService.logOut(false));
  inSession(events.loginError).subscribe(async (error) => (await loadBridge()).manageLoginError(error));
  inSession(events.otherAccountNeeded).subscribe(async () => (await loadBridge()).logoutButTryToLoginWithOtherAccount());

  let isReloading = false;
  // A page that the browser has kept, and shows again on the way back, has missed what happened meanwhile.
  merge(fromEvent(window, 'storage'), fromEvent(window, 'pageshow'))
    .pipe(
      filter(() => sessionIdentity.isTakenOver()),
      takeUntilDestroyed(),
    )
    .subscribe(() => {
      if (routingService.routeIsAnEntryPoint()) sessionIdentity.adopt();
      else if (!isReloading) {
        // Another tab writes several keys, and a second reload during the first can crash the page.
        isReloading = true;
        location.reload();
      }
    });
}

/**
 * Since the centre was loaded, the member may have travelled and clocks may have been changed. Maintenance or a refusal waits for what
 * they ask for themselves: they may be writing.
 */
function followCenterTime(): void {
  const applicationService = inject(ApplicationService);
  const routingService = inject(RoutingService);
  const { member } = inject(SessionRecords);
  // A device that wakes up may be connected only after a while.
  merge(inject(DeviceApp).resumed, fromEvent(window, 'online'))
    .pipe(
      filter(() => !routingService.routeIsAnEntryPoint()),
      map(() => member()),
      filter((current) => current !== null),
      exhaustMap(({ idApplication, idUser }) => quietly(applicationService.askForApplication(idApplication, idUser))),
      filter((result) => result !== ApiResultMarker.SERVER_IN_MAINTENANCE),
      takeUntilDestroyed(),
    )
    .subscribe((result) => applicationService.saveAppDataByApiResponse(result));
}

/**
 * Code that is loaded later may not come: the line is weak, or a new release has taken the old files away. Few browsers ever ask for it
 * again, so that only a reload brings it. The member decides, who may be writing, by the browser's own question: the code of a dialog may
 * be missing too.
 */
function offerReload(): void {
  const toasterService = inject(ToasterService);
  const translateService = inject(TranslateService);
  // Without a connection, or while the site has no page to give, a reload would take the one that the member still has.
  const isThere = () =>
    fetch('/', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(LONGEST_WAIT) }).then(
      ({ status }) => status < 500,
      () => false,
    );
  fromEvent<PromiseRejectionEvent>(window, 'unhandledrejection')
    .pipe(
      filter(({ reason }) => isMissingCode(reason)),
      tap((event) => event.preventDefault()),
      exhaustMap(isThere),
      takeUntilDestroyed(),
    )
    .subscribe((canReload) => {
      if (!canReload) toasterService.showErrorMessage('connection_error');
      else if (confirm(translateService.instant('reload_needed'))) location.reload();
    });
}

export const provideListeners = () => [
  provideEnvironmentInitializer(connectSessionEvents),
  provideEnvironmentInitializer(followCenterTime),
  provideEnvironmentInitializer(offerReload),
];
