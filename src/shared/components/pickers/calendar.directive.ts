import { DestroyRef, Directive, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DateAdapter } from '@angular/material/core';
import { MatDatepicker, MatDatepickerIntl } from '@angular/material/datepicker';
import { DeviceApp } from '@app/core/device/device-app';
import { LanguageService } from '@app/core/language/language.service';
import { holdOverlays } from '@app/core/overlays/hold-overlays';
import { TranslateService } from '@ngx-translate/core';
import { startWith } from 'rxjs';
import { CalendarTexts } from './calendar-texts';

/** Gives every calendar the member's language, and lets it open above Ionic's modals. */
@Directive({ selector: 'mat-datepicker', providers: [{ provide: MatDatepickerIntl, useClass: CalendarTexts }] })
export class CalendarDirective {
  private readonly deviceApp = inject(DeviceApp);

  constructor() {
    const [dateAdapter, languageService] = [inject(DateAdapter), inject(LanguageService)];
    inject(TranslateService)
      .onLangChange.pipe(startWith(null), takeUntilDestroyed())
      .subscribe(() => dateAdapter.setLocale(languageService.getLanguageFromCacheOrDefault().short));

    const datepicker = inject<MatDatepicker<Date>>(MatDatepicker);
    let release: (() => void) | undefined;
    datepicker.openedStream.subscribe(() => {
      const closing = this.deviceApp.onMustClose(() => datepicker.close());
      const freeOverlays = holdOverlays();
      release = () => {
        closing.unsubscribe();
        freeOverlays();
      };
    });
    datepicker.closedStream.subscribe(() => release?.());
    inject(DestroyRef).onDestroy(() => release?.());
  }
}
