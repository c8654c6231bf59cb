import type { TranslateService } from '@ngx-translate/core';
import { ApplicationService } from '@app/core/session/application.service';
import { readNumber } from '@app/models/common/read';
import { roundToCents } from './round-to-cents';

/** An amount in the currency of the centre; empty while nobody knows the centre. */
export function priceText(price: number | null | undefined): string {
  return ApplicationService.center()?.showCurrency(roundToCents(readNumber(price))) ?? '';
}

/** The same, but zero reads "free". */
export function priceOrFree(price: number | null | undefined, translateService: TranslateService): string {
  const text = priceText(price);
  return text && readNumber(price) === 0 ? translateService.instant('payment_method.24') : text;
}
