import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { type Load, load } from '@app/core/loading/load';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { ResponseStatus } from '@app/models/common/enumerations';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { PaymentsService } from '@app/services/payments/payments.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { PaymentsSectionComponent } from './payments-section.component';

const { FINISHED, FUTURE, PENDING, PROCESSING } = FinancePaymentStatus;
const payment = (given: Partial<FinancePayment>) => FinancePayment.of({ dateTime: '2027-03-05 18:07:09', amount: 10, ...given });
const payOnline = vi.fn<PaymentsService['payOnline']>();

let fixture: ComponentFixture<PaymentsSectionComponent>;
/** The list that the payments come from. */
let list: Load<FinancePayment[]>;
let pending: FinancePayment[] | null;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline.mockReset());
});

function show(payments: FinancePayment[], inputs: object = {}, mayPay = true): void {
  const center = { id_application: 7, currency: { format: 'QS', symbol: '€' } };
  const reply = { ...center, allow_users_to_pay_unpaid_or_pending_payments: mayPay };
  ApplicationService.setAppData(new AppDataBuilder().buildFromApi(reply));
  TestBed.inject(ApplicationService).setApplicationData(ApplicationService.center()!);
  fixture = TestBed.createComponent(PaymentsSectionComponent);
  pending = payments;
  list = TestBed.runInInjectionContext(() => load({ ask: () => of(pending) }));
  const all = { list, paymentsAndText: { text: 'Payments', payments }, ...inputs };
  for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
}

const element = () => fixture.nativeElement as HTMLElement;
const texts = (selector: string) =>
  [...element().querySelectorAll(selector)].map(({ textContent }) => textContent?.replace(/\s+/g, '').trim());
const payButton = () => element().querySelector('custom-color-button ion-button') as HTMLElement & { disabled: boolean };

it('pays what is due of a fee once, and offers it again only when the next answer says that it is due', async () => {
  const fee = payment({ id: 12, amount: '/50€', subAmount: 20, status: PENDING });
  show([fee]);
  await until(() => {
    fixture.detectChanges();
    expect(texts('.amount')).toEqual(['20€/50€']);
  });
  let close!: () => void;
  const closed = new Promise<void>((resolve) => (close = resolve));
  payOnline.mockImplementation(async () => {
    await closed;
    return { success: ResponseStatus.PROCESS_CANCELLED, data: {} };
  });
  await until(() => {
    fixture.detectChanges();
    expect(payButton().disabled).toBe(false);
  });
  payButton().click();
  payButton().click();
  expect(payOnline).toHaveBeenCalledOnce();
  expect(payOnline.mock.calls[0]![0]).toMatch(/preparePayments\.php\?&id_user=3&id_application=7&pending_payment\[12\]=20$/);
  pending = null;
  const lookAgain = vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockImplementation(async () => {
    fixture.detectChanges();
    expect(payButton().disabled).toBe(true);
    pending = [fee];
    return true;
  });
  close();
  await until(() => expect(lookAgain).toHaveBeenCalledOnce());
  await until(() => {
    fixture.detectChanges();
    expect(payButton().disabled).toBe(false);
  });
});

it.each`
  status        | mayPay   | dates                   | buttons
  ${FINISHED}   | ${true}  | ${'05/03/202718:07:09'} | ${['download', 'receipt']}
  ${PENDING}    | ${true}  | ${'05/03/2027'}         | ${['pay']}
  ${PENDING}    | ${false} | ${'05/03/2027'}         | ${[]}
  ${PROCESSING} | ${true}  | ${'05/03/2027'}         | ${[]}
  ${FUTURE}     | ${true}  | ${'05/03/2027'}         | ${[]}
`('a payment of state $status, payable here: $mayPay, has the buttons $buttons', ({ status, mayPay, dates, buttons }) => {
  show([payment({ status })], {}, mayPay);
  expect(texts('.dates')).toEqual([dates]);
  const names = [...element().querySelectorAll('.buttons :is(button, ion-button)')];
  expect(names.map((button) => button.getAttribute('aria-label') ?? button.textContent?.trim())).toEqual(buttons);
});

it('shows three of more payments until all are asked for', () => {
  const payments = [1, 2, 3, 4].map((id) => payment({ id }));
  show(payments, { filterValue: 'show_last_3' });
  expect(texts('finance-item')).toHaveLength(3);
  element().querySelector<HTMLElement>('filter-text-row button')!.click();
  fixture.detectChanges();
  expect(texts('finance-item')).toHaveLength(4);
  show(payments.slice(1), { filterValue: 'show_last_3' });
  expect(texts('filter-text-row button')).toEqual([]);
  show([]);
  expect(element().querySelector('section')).toBeNull();
});
