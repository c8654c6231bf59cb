import { DestroyRef, Directive, inject } from '@angular/core';
import { DateAdapter } from '@angular/material/core';
import { MatDatepicker, MatDatepickerIntl } from '@angular/material/datepicker';
import { DeviceApp } from '@app/core/device/device-app';
import { LanguageService } from '@app/core/language/language.service';
import { CalendarTexts } from './calendar-texts';

/** The mobile kit's own overlays answer the hardware back button at this priority. */
const OVERLAY_BACK_BUTTON_PRIORITY = 100;

/** What every calendar of the app has: the member's language, and its place above the mobile kit's modals. */
@Directive({ selector: 'mat-datepicker', providers: [{ provide: MatDatepickerIntl, useClass: CalendarTexts }] })
export class CalendarDirective {
  private readonly deviceApp = inject(DeviceApp);

  constructor() {
    inject(DateAdapter).setLocale(inject(LanguageService).getLanguageFromCacheOrDefault().short);

    const datepicker = inject<MatDatepicker<Date>>(MatDatepicker);
    let release: (() => void) | undefined;
    datepicker.openedStream.subscribe(() => {
      const backButton = this.deviceApp.onBackButton(OVERLAY_BACK_BUTTON_PRIORITY, () => datepicker.close());
      const freeModals = holdModals();
      release = () => {
        backButton.unsubscribe();
        freeModals();
      };
    });
    datepicker.closedStream.subscribe(() => release?.());
    inject(DestroyRef).onDestroy(() => release?.());
  }
}

/** A modal keeps the focus to itself and closes on Escape: not while a calendar lies above it. */
function holdModals(): () => void {
  const modals = [...document.querySelectorAll<HTMLIonModalElement | HTMLIonPopoverElement>('ion-modal, ion-popover')].map(
    (modal) => ({ modal, backdropDismiss: modal.backdropDismiss }),
  );
  for (const { modal } of modals) {
    modal.backdropDismiss = false;
    modal.classList.add('ion-disable-focus-trap');
  }
  return () => {
    for (const { modal, backdropDismiss } of modals) {
      modal.backdropDismiss = backdropDismiss;
      modal.classList.remove('ion-disable-focus-trap');
    }
  };
}
