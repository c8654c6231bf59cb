import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { provideTranslateService } from '@ngx-translate/core';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import { TextRowComponent } from './text-row.component';

it('text-row writes an amount as a price, and words as they are', async () => {
  ApplicationService.setAppData(AppData.of({ currency: { format: 'QS', symbol: '€', short: 'EUR' } }));
  TestBed.configureTestingModule({
    providers: [provideTranslateService()],
  });
  const fixture = TestBed.createComponent(TextRowComponent);
  const badges: string[] = [];
  for (const [badgeText, isPriceBadge] of [
    ['12.50', true],
    ['0', true],
    ['Completo', true],
    ['3', false],
  ] as const) {
    fixture.componentRef.setInput('textRow', { badgeText, isPriceBadge });
    await fixture.whenStable();
    badges.push(fixture.nativeElement.querySelector('.badge').textContent.trim());
  }
  expect(badges).toEqual(['12.5€', '0€', 'Completo', '3']);
});
