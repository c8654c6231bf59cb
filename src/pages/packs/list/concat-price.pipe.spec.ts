import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { ConcatPricePipe } from './concat-price.pipe';

it('writes the prices of a pack from the cheapest to the dearest, and nothing before the centre is known', () => {
  TestBed.configureTestingModule({ providers: [ConcatPricePipe, provideTranslateService()] });
  const pipe = TestBed.inject(ConcatPricePipe);
  expect(pipe.transform(12, 30)).toBe('');
  ApplicationService.setAppData(AppData.of({ currency: { format: 'QS', symbol: '€', short: 'EUR' } }));
  const ranges = [
    [12, 30],
    [0, 30],
    [12, 12],
    [0, 0],
  ].map(([min, max]) => pipe.transform(min!, max!));
  expect(ranges).toEqual(['12 - 30€', '0 - 30€', '12€', 'payment_method.24']);
});
