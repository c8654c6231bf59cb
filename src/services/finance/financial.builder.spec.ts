import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { MembershipPaymentStatus as Server } from '@app/models/memberships/membership-payment-status';
import { FinancePaymentStatus as Shown } from '@app/models/payment/finance-payment-status';
import { TranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FinancialBuilder } from './financial.builder';

const center = new AppDataBuilder().buildFromApi({ currency: { format: 'QS', symbol: '€' } });

describe('FinancialBuilder', () => {
  let builder: FinancialBuilder;

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 18, 0), toFake: ['Date'] });
    TestBed.configureTestingModule({
      providers: [{ provide: TranslateService, useValue: { instant: (key: string) => key } }],
    });
    ApplicationService.setAppData(center);
    builder = TestBed.inject(FinancialBuilder);
  });

  afterEach(() => void vi.useRealTimers());

  it.each`
    status                                  | date            | shown
    ${Server.PAYMENT_STATUS_PAID}           | ${'2027-03-10'} | ${Shown.FINISHED}
    ${Server.PAYMENT_STATUS_PAID}           | ${'2027-03-11'} | ${Shown.FUTURE}
    ${Server.PAYMENT_STATUS_UNPAID}         | ${'2027-03-11'} | ${Shown.FUTURE}
    ${Server.PAYMENT_STATUS_UNPAID}         | ${'2027-03-01'} | ${Shown.PENDING}
    ${Server.PAYMENT_STATUS_PARTIALLY_PAID} | ${null}         | ${Shown.PENDING}
    ${Server.PAYMENT_STATUS_REFUNDED}       | ${null}         | ${Shown.FINISHED}
    ${Server.PAYMENT_STATUS_IN_REMITTANCE}  | ${null}         | ${Shown.PROCESSING}
    ${Server.PAYMENT_STATUS_DISABLED}       | ${null}         | ${Shown.FUTURE}
    ${'99'}                                 | ${null}         | ${Shown.PENDING}
  `('on 10 March a fee in state $status of $date shows as $shown', ({ status, date, shown }) => {
    expect(builder.buildMembershipOtherPayment([{ status, payment_date: date }])[0].status).toBe(shown);
  });

  it('shows what is pending over the whole fee only while they differ', async () => {
    const period = { start_date: '2027-03-01', end_date: '2027-03-31' };
    const fees = await builder.buildMembershipFeePayment([
      { ...period, id_pending_payment: 1, amount: '30.00', amount_pending: '10' },
      { ...period, id_pending_payment: 2, amount: '30.00', amount_pending: 30 },
    ]);
    expect(fees.map(({ id, amount, subAmount }) => [id, amount, subAmount])).toEqual([
      [1, '/30€', 10],
      [2, 30, undefined],
    ]);
    expect(fees[0].extraInfo).toEqual(['from: 01 mar 2027', 'until: 31 mar 2027']);
  });

  it('gives scheduled payments the state of the list that they come from', () => {
    expect(builder.buildScheduledPayments([{ id: 1, status: 1 }], Shown.FUTURE)[0].status).toBe(Shown.FUTURE);
    expect(builder.buildMyReceipts(null)).toEqual([]);
  });
});
