import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { of } from 'rxjs';
import { provideTranslateService } from '@ngx-translate/core';
import { ApplicationService } from '@app/core/session/application.service';
import { TextRowComponent } from './text-row.component';

it('text-row writes an amount as a price, and words as they are', async () => {
  const center = { showCurrency: (price: number) => `${price}€` };
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: ApplicationService, useValue: { getApplicationData: () => of(center) } }],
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
