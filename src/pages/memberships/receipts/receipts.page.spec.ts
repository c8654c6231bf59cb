import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { recordChange } from '@app/core/loading/changes';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { FinancialService } from '@app/services/finance/financial.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { PaymentsSectionComponent } from '../payments/payments-section.component';
import { ReceiptsPage } from './receipts.page';

const { PENDING } = FinancePaymentStatus;
const payment = (dateTime: string, status = FinancePaymentStatus.FINISHED) => FinancePayment.of({ dateTime, status, amount: 10 });

let receipts: FinancePayment[] | null;
let pending: FinancePayment[] | null;
let fixture: ComponentFixture<ReceiptsPage>;
const service = {
  getMyReceipts: vi.fn(() => of(receipts)),
  getProcessingPayments: vi.fn(() => of([])),
  getUserScheduledPayments: vi.fn((status: FinancePaymentStatus) => of(status === PENDING ? pending : [])),
};

beforeEach(() => {
  vi.clearAllMocks();
  [receipts, pending] = [[], []];
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: FinancialService, useValue: service }) });
  signIn();
});

const sections = () =>
  fixture.debugElement
    .queryAll(By.directive(PaymentsSectionComponent))
    .map(({ componentInstance }) => (componentInstance as PaymentsSectionComponent).paymentsAndText())
    .filter(({ payments }) => payments.length > 0)
    .map(({ text, payments }) => [text, payments.length]);

function expectSections(...expected: [string, number][]): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    expect(sections()).toEqual(expected);
  });
}

const openSecondTab = () => fixture.debugElement.query(By.css('custom-segment')).triggerEventHandler('selectedTabChange', 1);

it('groups the first 150 receipts by month, in the order of the server', async () => {
  const dates = ['2027-03-09 10:00:00', '2027-04-01 10:00:00', ...Array<string>(160).fill('2027-03-01 10:00:00')];
  receipts = dates.map((date) => payment(date));
  fixture = TestBed.createComponent(ReceiptsPage);
  await expectSections(["mar '27", 149], ["apr '27", 1]);
});

it('asks again for a debt whose answer got lost, and after a payment for all lists', async () => {
  pending = null;
  fixture = TestBed.createComponent(ReceiptsPage);
  await until(() => {
    fixture.detectChanges();
    expect(fixture.nativeElement.textContent).toContain('noReceipts');
  });
  pending = [payment('2027-03-01', PENDING)];
  openSecondTab();
  await expectSections(['pend_paym', 1]);

  [receipts, pending] = [[payment('2027-03-02')], []];
  await recordChange(() => Promise.resolve());
  await expectSections(["mar '27", 1]);
});
