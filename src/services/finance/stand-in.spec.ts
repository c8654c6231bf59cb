import { TestBed } from '@angular/core/testing';
import { FinancePaymentStatus } from '@app/models/payment/finance-payment-status';
import { type BuiltReply, expectSoundRecords, startStandIn } from '@app/testing/stand-in';
import { it } from 'vitest';
import { FinancialBuilder } from './financial.builder';

startStandIn();

const builder = () => TestBed.inject(FinancialBuilder);

it.each<BuiltReply>([
  ['users/getUserReceipts.php', {}, 'receipts', (list) => builder().buildMyReceipts(list)],
  ['users/getUserPendingPaymentsBeingProcessing.php', {}, 'scheduled_payments', (list) => builder().buildProcessingPayment(list)],
  [
    'users/getUserScheduledPayments.php',
    { payments_to_filter: 'future' },
    'scheduled_payments',
    (list) => builder().buildScheduledPayments(list, FinancePaymentStatus.FUTURE),
  ],
])('%s gives a sound record with any one member missing or odd', expectSoundRecords);
