import { TestBed } from '@angular/core/testing';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { PaymentOption } from '@app/models/payment/payment-option';
import { PaymentsService } from '@app/services/payments/payments.service';
import { provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { PayUseCase } from './pay.case';

const { DEPOSIT, FULL, NOTHING } = PaymentOption;
const request = { id: 12, deposit: 4, totalDueToPay: 14, isCourse: false, mode: FULL };
const payOnline = vi.fn();

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  payOnline.mockReset().mockResolvedValue({ success: ResponseStatus.SUCCESS, data: {} });
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline);
});

it.each([
  [request, '&activity[12]=14'],
  [{ ...request, mode: DEPOSIT }, '&activity_deposit[12]=4'],
  [{ ...request, isCourse: true }, '&course[12]=14'],
  [{ ...request, isCourse: true, mode: DEPOSIT }, '&course_deposit[12]=4'],
])('pays %o', async (wanted, item) => {
  expect(await TestBed.inject(PayUseCase).standardExecute(wanted)).toBe(true);
  expect(payOnline.mock.calls[0]![0]).toMatch(/\?&id_application=7&id_user=3&/);
  expect(payOnline.mock.calls[0]![0].endsWith(item)).toBe(true);
});

it('opens no page without anything to pay, and counts only the message of the page', async () => {
  expect(await TestBed.inject(PayUseCase).standardExecute({ ...request, mode: NOTHING })).toBe(false);
  expect(payOnline).not.toHaveBeenCalled();
  payOnline.mockResolvedValue({ success: ResponseStatus.PROCESS_CANCELLED, data: {} });
  expect(await TestBed.inject(PayUseCase).standardExecute(request)).toBe(false);
});

it.each([
  [true, 'id_user=3&'],
  [false, 'id_user=9&'],
])('pays for whoever has the link only while nobody is signed in: %s', async (isLoggedIn, payer) => {
  vi.spyOn(TestBed.inject(LoggedSessionService), 'isLoggedIn').mockResolvedValue(isLoggedIn);
  const myIds = { idApplication: 7, idUser: 9, idLanguage: 1 };
  expect(await TestBed.inject(PayUseCase).buildUrl({ ...request, myIds })).toContain(payer);
});
