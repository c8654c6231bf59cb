import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { expect, it } from 'vitest';
import { provideCore } from '@app/testing/core';
import { TermsAndConditionsModal } from './terms-and-conditions.modal';

it('shows terms without their first signature box and without anything that runs', async () => {
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: IonModalToken, useValue: {} }) });
  const fixture = TestBed.createComponent(TermsAndConditionsModal);
  fixture.componentRef.setInput(
    'htmlTerms',
    `<p onclick="alert(1)">Rules</p><table><tr><td>Wide</td></tr></table><script>alert(2)</script>
     <div class="corvix-signature-box">One</div><div class="corvix-signature-box">Two</div>`,
  );
  await fixture.whenStable();
  const terms = (fixture.nativeElement as HTMLElement).querySelector('#termsAndConditionsDiv')!;
  expect(terms.textContent.replace(/\s+/g, ' ')).toBe('RulesWide Two');
  expect(terms.innerHTML).not.toMatch(/onclick|script/);
  expect([...terms.children].every((child) => (child as HTMLElement).style.width === '100%')).toBe(true);
});
