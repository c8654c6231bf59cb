/*
 * Checks rounding to cents, the currency and its side, the "free" text and the saving of a
 * voucher. The centre is kept in two places that must agree: the replaced service streams it,
 * while the price texts read it from the static state of `ApplicationService`.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { provideTexts } from '@app/core/language/provide-texts';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import type { AppData } from '@app/models/center/app-data';
import { BasicDataPriceWithCurrencyPipe } from './basic-data-price-with-currency.pipe';
import { PriceWithCurrencyPipe } from './price-with-currency.pipe';
import { roundToCents } from './round-to-cents';
import { WorthWhileVoucherPipe } from './worth-while-voucher.pipe';

/**
 * The placeholder is `%discount%` rather than the double braces ngx-translate reads by default, so
 * the voucher test depends on `provideTexts`.
 */
const texts = { 'payment_method.24': 'Gratis', savePercentage: 'ahorra %discount% %' };

describe('amounts of money', () => {
  let center: AppData | null;

  beforeEach(() => {
    center = new AppDataBuilder().buildFromApi({ currency: { format: 'QS', symbol: '€' } });
    ApplicationService.setAppData(center);
    // Only id 1 has basic data, in another currency with the symbol in front, so a mix-up with the
    // centre's euros would show.
    const dollars = { currency: { format: 'SQ', symbol: '$', short: 'USD' } };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: ApplicationService,
          useValue: { getApplicationData: () => of(center), getAppBasicData: (id: number) => of(id === 1 ? dollars : null) },
        },
        provideTexts(),
      ],
    });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('es', texts);
    translateService.use('es');
  });

  // Halves round upwards, which for negative amounts means towards zero: 1.005 gives 1.01, but
  // -1.005 gives -1.
  it.each([
    [1.005, '1.01'],
    [2.675, '2.68'],
    [10.075, '10.07'],
    [10.5, '10.5'],
    [19.999, '20'],
    [0.1 + 0.2, '0.3'],
    [-0.004, '0'],
    [-0.006, '-0.01'],
    [-1.005, '-1'],
    [-1.5, '-1.5'],
  ])('%d reads %s', (amount, text) => {
    const rounded = roundToCents(amount);
    expect(String(rounded)).toBe(text);
    // `String(-0)` is "0", so the text alone would not reveal a negative zero, as -0.004 could
    // leave.
    expect(Object.is(rounded, -0)).toBe(false);
  });

  it('carry the currency of the centre, on its side', async () => {
    const pipe = TestBed.inject(PriceWithCurrencyPipe);
    const basicPipe = TestBed.inject(BasicDataPriceWithCurrencyPipe);
    expect(await firstValueFrom(pipe.transform(12.5))).toBe('12.5€');
    expect(await firstValueFrom(basicPipe.transform(12.5, 1))).toBe('$12.5');
    expect(await firstValueFrom(basicPipe.transform(12.5, 2))).toBe('');
  });

  it('say "free" instead of zero only where asked, and nothing without a centre', async () => {
    const pipe = TestBed.inject(PriceWithCurrencyPipe);
    const shown = (price: number | null, free: boolean) => firstValueFrom(pipe.transform(price, free));
    expect([await shown(0, true), await shown(null, true), await shown(0, false), await shown(5, true)]).toEqual([
      'Gratis',
      'Gratis',
      '0€',
      '5€',
    ]);
    // Both copies have to go: the stream reads this variable at each call, and the text comes from
    // the static state.
    center = null;
    ApplicationService.clearAppData();
    expect(await shown(0, true)).toBe('');
  });

  it('tell what a voucher saves', () => {
    const voucher = { idVoucher: 1, name: 'Bono 10', percentageSaved: 20 };
    expect(TestBed.inject(WorthWhileVoucherPipe).transform(voucher)).toBe('Bono 10 (ahorra 20 %)');
  });
});
