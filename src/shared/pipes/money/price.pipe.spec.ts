/*
 * Renders `PricePipe` in a small component and changes centre and language under constant
 * arguments. Each step must reach the page, which a pure pipe would not manage.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import { PricePipe } from './price.pipe';

/**
 * The same zero stands with and without the flag, and 12.505 shows the rounding.
 */
@Component({
  imports: [PricePipe],
  template: `
    {{ 0 | price: true }} {{ 0 | price }} {{ 12.505 | price: true }}
  `,
})
class Prices {}

it('shows no amount before the centre is known, and follows its currency and the language', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('es', { payment_method: { 24: 'Gratis' } });
  translateService.setTranslation('en', { payment_method: { 24: 'Free' } });
  translateService.use('es');
  const fixture = TestBed.createComponent(Prices);
  // Nothing here calls `detectChanges`; waiting for stability lets the pending rendering finish
  // before the text is read.
  const shown = async () => {
    await fixture.whenStable();
    return fixture.nativeElement.textContent.trim();
  };
  const open = (format: string, symbol: string) =>
    ApplicationService.setAppData(AppData.of({ currency: { format, symbol, short: '' } }));

  expect(await shown()).toBe('');
  open('QS', '€');
  expect(await shown()).toBe('Gratis 0€ 12.51€');
  // Only the language changes here, so "Gratis" becomes "Free" while both amounts stay.
  translateService.use('en');
  expect(await shown()).toBe('Free 0€ 12.51€');
  open('SQ', '$');
  expect(await shown()).toBe('Free $0 $12.51');
});
