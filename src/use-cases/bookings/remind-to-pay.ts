import type { TranslateService } from '@ngx-translate/core';

/** Says until when a new booking has to be paid. The text has the usual 20 minutes written out in place of a placeholder. */
export const remindToPay = (translateService: TranslateService, seconds: number): string =>
  translateService.instant('bookPayRemember').replace('20', String(Math.floor(seconds / 60)));
