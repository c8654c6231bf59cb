import { describe, expect, it } from 'vitest';
import { FinancePayment } from './finance-payment';
import { FinancePaymentStatus } from './finance-payment-status';
import { PaymentItemType, paymentRequestKeys, type PreparePaymentItem } from './payment-item-type';

describe('what the payment page is asked for', () => {
  const { RESOURCE, RESOURCE_DEPOSIT, ACTIVITY_FULL, PACK_DEPOSIT } = PaymentItemType;
  // The member is 3: an outsider owes 7, the member's guest 10, the member nothing.
  const players = [
    { idUser: 3, willBePaid: false, totalDueToPay: 0 },
    { idUser: 8, willBePaid: true, totalDueToPay: 10 },
    { idUser: 5, willBePaid: false, totalDueToPay: 7 },
  ];
  const unknown = 99 as PaymentItemType;

  it.each<[string, PreparePaymentItem[], Record<string, number>]>([
    [
      'one key per player whom the member pays for',
      [{ id: 12, price: 17, type: RESOURCE, users: players }],
      { 'bookings[12][8]': 10 },
    ],
    ['nothing for a resource without players', [{ id: 12, price: 17, type: RESOURCE }], {}],
    ['the price of any other item', [{ id: 12, price: 5, type: RESOURCE_DEPOSIT }], { 'booking_deposit[12]': 5 }],
    [
      'several items, the last amount of a repeated one',
      [
        { id: 1, price: 4, type: ACTIVITY_FULL },
        { id: 2, price: 8.5, type: PACK_DEPOSIT },
        { id: 1, price: 6, type: ACTIVITY_FULL },
      ],
      { 'activity[1]': 6, 'pack_booking_deposits[2]': 8.5 },
    ],
    ['nothing for a kind it does not know', [{ id: 1, price: 4, type: unknown }], {}],
  ])('%s', (_, items, keys) => {
    expect(paymentRequestKeys(items)).toEqual(keys);
  });
});

describe('the concept column of a payment', () => {
  const { FINISHED, PENDING } = FinancePaymentStatus;
  it.each([
    [FINISHED, '', [], false],
    [PENDING, '', [], true],
    [FINISHED, 'Pilates', [], true],
    [FINISHED, '', ['from: 1 Jan 2027'], true],
  ])('status %s, concept "%s", lines %j: %s', (status, concept, extraInfo, isShown) => {
    const payment = FinancePayment.of({ id: 1, dateTime: '2027-01-01 10:00:00', amount: 30, status, concept, extraInfo });
    expect(payment.showConceptAndExtraInfoColum()).toBe(isShown);
  });
});
