import { DOCUMENT, inject, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/** Signal inputs of a modal's component are set as inputs; alerts may hold markup. */
const config = { useSetInputAPI: true, innerHTMLTemplatesEnabled: true };

/**
 * The mobile kit without its modals and popovers, which would make a fifth of the start: they come with
 * `ModalController` and `PopoverController` of this folder, wherever these are first used.
 */
export const provideMobileKit = () =>
  makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
