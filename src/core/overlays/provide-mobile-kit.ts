import { DOCUMENT, inject, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { initialize, iosTransitionAnimation, mdTransitionAnimation, type TransitionOptions } from '@ionic/core/components';
import { Platforms } from '@app/models/common/enumerations';
import { DevicePlatform } from '../device/device-platform';
import { moveFocusWithPages } from '../navigation/page-focus';

/**
 * Signal inputs of a modal's component are set as inputs; alerts may hold markup; the event of the hardware back button counts in
 * a browser too, which has its own swipe to go back. Left alone, Ionic would load how pages move with the first move: where that fails, no
 * page hears that it is entered or left.
 */
const config = {
  navAnimation: (outlet: HTMLElement, options: TransitionOptions) =>
    (options.mode === 'ios' ? iosTransitionAnimation : mdTransitionAnimation)(outlet, options),
  useSetInputAPI: true,
  innerHTMLTemplatesEnabled: true,
  hardwareBackButton: true,
  swipeBackEnabled: DevicePlatform.name === Platforms.WEB ? false : undefined,
};

const OVERLAYS = 'ion-alert, ion-loading, ion-modal, ion-popover';

/** When two overlays close at the same time, Ionic leaves the page behind them hidden from screen readers. */
function showPageAfterOverlays(document: Document): void {
  const onDismiss = ({ target }: Event) => {
    const others = [...document.querySelectorAll(OVERLAYS)].filter((overlay) => overlay !== target);
    if (others.some(({ classList }) => !classList.contains('overlay-hidden'))) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  };
  for (const name of ['Alert', 'Loading', 'Modal', 'Popover']) document.addEventListener(`ion${name}DidDismiss`, onDismiss);
}

/**
 * Ionic without its modals and popovers, which would be a fifth of the initial bundle: they are loaded with
 * `ModalController` and `PopoverController` of this folder, wherever these are first used.
 */
export const provideMobileKit = () =>
  makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
      showPageAfterOverlays(inject(DOCUMENT));
      moveFocusWithPages(inject(DOCUMENT));
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
