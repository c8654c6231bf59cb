import { TestBed } from '@angular/core/testing';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { FinancialService } from './financial.service';

const { FINISHED, FUTURE, PENDING } = FinancePaymentStatus;

it.each([
  [FUTURE, 'future'],
  [PENDING, 'past'],
  [FINISHED, 'past'],
])('asks for the scheduled payments in state %i, and tells none from no answer', async (status, filter) => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  const load = async (reply: object | null) => {
    const payments = firstValueFrom(TestBed.inject(FinancialService).getUserScheduledPayments(status));
    expect(answer('users/getUserScheduledPayments.php', reply)).toMatchObject({ payments_to_filter: filter });
    return payments;
  };
  expect(await load({ status: 200, data: { scheduled_payments: [{ id: 1 }] } })).toMatchObject([{ id: 1, status }]);
  expect(await load({ status: 200, data: { scheduled_payments: [] } })).toEqual([]);
  expect(await load({ status: 400, error: 2 })).toBeNull();
});
