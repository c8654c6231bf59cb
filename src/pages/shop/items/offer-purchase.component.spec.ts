/*
 * Renders an offer's purchase box and checks when its button can be pressed and which text
 * explains a limit. One helper creates the component around voucher 4 and hands back ways to tap
 * the quantity buttons and read the button. The table goes through three states in a fixed order,
 * because the cart counts only after a quantity has been chosen. The last test covers required
 * memberships, for a signed-in member and for an entry point.
 */
import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CartItemType } from '@app/models/shop/cart-item';
import { PurchasableVoucher } from '@app/models/shop/purchasable-voucher';
import { PosService } from '@app/services/shop/pos.service';
import { provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { OfferPurchaseComponent } from './offer-purchase.component';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn({ activeMemberships: [{ id: 9, name: 'Mensual' }] });
});

function show(offer: Partial<PurchasableVoucher>, hasCart = true) {
  const fixture = TestBed.createComponent(OfferPurchaseComponent);
  const inputs = { offer: PurchasableVoucher.of({ id: 4, canBePurchased: true, ...offer }), hasCart, refusal: 'no' };
  // The required inputs must be set before the first detectChanges, as reading an unset one
  // throws.
  for (const [name, value] of Object.entries({ ...inputs, type: CartItemType.VOUCHER }))
    fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const page: HTMLElement = fixture.nativeElement;
  const tap = (label: string) => {
    page.querySelector<HTMLElement>(`[aria-label=${label}]`)!.click();
    fixture.detectChanges();
  };
  const canBuy = () => !page.querySelector<HTMLElement & { disabled: boolean }>('ion-button')!.disabled;
  return { page, tap, canBuy };
}

// At first the server's limit counts, afterwards what is left of it beside the cart.
it.each`
  limit   | inCart | atFirst  | withTwo  | withOneAgain | text
  ${null} | ${3}   | ${true}  | ${true}  | ${true}      | ${undefined}
  ${0}    | ${3}   | ${false} | ${false} | ${false}     | ${'noTicketsAvailable'}
  ${3}    | ${1}   | ${true}  | ${true}  | ${true}      | ${'max_number'}
  ${2}    | ${2}   | ${true}  | ${false} | ${false}     | ${'max_number'}
  ${2}    | ${0}   | ${true}  | ${true}  | ${true}      | ${'max_number'}
`('sells up to $limit with $inCart in the cart', ({ limit, inCart, atFirst, withTwo, withOneAgain, text }) => {
  // The id and type match the offer's, which is how the component finds this line in the cart.
  // With limit 2 and 2 in the cart, one piece passes at first; after a tap 2 - 2 leaves 0, so
  // neither two nor one passes.
  const line = { id: 4, name: '', price: 1, quantity: inCart, type: CartItemType.VOUCHER };
  TestBed.inject(PosService).setCartItemsForCache([line]);
  const { page, tap, canBuy } = show({ maxUserPurchase: limit });
  const states = [canBuy()];
  for (const label of ['one_more', 'one_less']) {
    tap(label);
    states.push(canBuy());
  }
  expect(states).toEqual([atFirst, withTwo, withOneAgain]);
  // Without a limit there is no note, so the optional chaining yields undefined.
  expect(page.querySelector('.note')?.textContent).toBe(text);
});

it('asks for one of the memberships, which the visitor of a public page never holds', () => {
  // The member holds 9, so one match out of 8 and 9 is enough; 8 alone is refused.
  const requiredMemberships = [8, 9].map((id) => ({ id, name: `Abono ${id}` }));
  expect(show({ requiredMemberships }).canBuy()).toBe(true);
  // It costs what it costs.
  const { page } = show({ requiredMemberships: [requiredMemberships[0]!], maxUserPurchase: 1 });
  expect(page.querySelector('stock-price')).not.toBeNull();
  expect(page.querySelector('info-notice')!.textContent).toContain('no');
  expect(page.querySelector('ion-button, .note')).toBeNull();
  // The component asks for this once, while it is created, so the spy has to be in place before
  // the next show. From then on membership 9 no longer counts.
  vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
  expect(show({ requiredMemberships }, false).page.textContent).toContain('Abono 9');
  expect(show({ requiredMemberships }, false).page.querySelector('ion-button')).toBeNull();
  expect(show({}, false).canBuy()).toBe(true);
});
