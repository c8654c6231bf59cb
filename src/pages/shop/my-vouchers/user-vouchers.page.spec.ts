/*
 * Checks the member's voucher list through the rendered page, with the services answering at once
 * from a variable. Each test fills that variable and then opens the page. One test tells a missing
 * answer from an empty list, the other checks badge, price and colour of the cards on the active
 * tab.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { UserVoucher, VoucherStatus } from '@app/models/payment/user-voucher';
import { ShopService } from '@app/services/shop/shop.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { provideCore, signIn } from '@app/testing/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { UserVouchersPage } from './user-vouchers.page';

describe('my vouchers', () => {
  let fixture: ComponentFixture<UserVouchersPage>;
  // Read when the page asks for the vouchers, so it has to be set before open.
  let vouchers: UserVoucher[] | null;
  const page = () => fixture.nativeElement as HTMLElement;

  // Creates a new page each time and replaces the fixture, so page() looks at the latest one. This
  // lets a test open the page twice with different answers.
  async function open(): Promise<void> {
    fixture = TestBed.createComponent(UserVouchersPage);
    await fixture.whenStable();
  }

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: IonRouterOutlet, useValue: {} },
        { provide: ShopService, useValue: { getPurchasableItems: () => of(null) } },
        { provide: VouchersService, useValue: { getMyVouchers: () => of(vouchers) } },
      ),
    });
    signIn();
    const center = { id_application: 7, currency: { format: 'QS', symbol: '€' } };
    // The expected '0.3€' takes its symbol and its layout from this currency.
    ApplicationService.setAppData(new AppDataBuilder().buildFromApi(center));
  });

  it('tells no vouchers from no answer', async () => {
    // Null means no answer, which must show the failure and not the text for an empty list.
    vouchers = null;
    await open();
    expect(page().querySelector('.failure')).not.toBeNull();
    expect(page().textContent).not.toContain('no_vouchers');
    vouchers = [];
    await open();
    expect(page().textContent).toContain('no_vouchers');
  });

  it('shows what is left, and warns before the last use', async () => {
    // The price follows from the id: 0 costs nothing and shows the key for free, while 3 * 0.1 is
    // 0.30000000000000004 in floating point and must still read 0.3€.
    const voucher = (id: number, remainingSlots: number, status = VoucherStatus.ACTIVE) =>
      UserVoucher.of({ id, name: `V${id}`, remainingSlots, totalSlots: 10, status, purchasePrice: id * 0.1 });
    // The third one has expired, so only two cards are expected, although it has the most uses
    // left. One that is yet to become active counts among the active ones.
    vouchers = [voucher(0, 2), voucher(3, 1, VoucherStatus.TO_BE_ACTIVE), voucher(4, 9, VoucherStatus.EXPIRED)];
    await open();
    const cards = [...page().querySelectorAll('custom-card')];
    expect(cards.map((card) => card.querySelector('.badge')!.textContent)).toEqual(['2/10', '1/10']);
    expect(cards.map((card) => card.querySelector('.bold')!.textContent)).toEqual(['payment_method.24', '0.3€']);
    const colours = cards.map((card) => card.querySelector<HTMLElement>('.badge')!.style.getPropertyValue('--badge'));
    // Two uses left still get the colour for enough; one left gets the warning.
    expect(colours).toEqual(['#05c657', '#f8af20']);
  });
});
