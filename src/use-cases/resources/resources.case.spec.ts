import { TestBed } from '@angular/core/testing';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { provideCore, signIn } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { CancelResourceBookingUseCase } from './cancel-resource-booking.case';
import { ModifyUsersInBookingCase } from './modify-users-in-booking.case';
import { PayResourceBookingUseCase } from './pay-resource-booking.case';
import { RequestResourceLightUseCase } from './request-resource-light.case';

describe('after a lost answer the booking loaded again tells', () => {
  const { SUCCESS } = ResponseStatus;
  const player = (idUser: number, totalDueToPay = 0, willBePaid = false) =>
    ({ idUser, totalDueToPay, willBePaid }) as UserOnBooking;
  const light = { activated: false, instantPaymentRequired: false, isPaid: false, price: 0 };

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
  });

  it('whether it was cancelled, and its light asked for', () => {
    const [cancelCase, lightCase] = [TestBed.inject(CancelResourceBookingUseCase), TestBed.inject(RequestResourceLightUseCase)];
    const told = [false, true].map((isDone) => {
      const now = ResourceBookingAttended.of({ cancelled: isDone, lightData: { ...light, activated: isDone } });
      return [cancelCase.found(now), lightCase.found(now)];
    });
    expect(told).toEqual([
      [null, null],
      [
        { success: SUCCESS, message: 'deleteBookingConfirmation' },
        { success: SUCCESS, message: 'success.requestLight' },
      ],
    ]);
  });

  it.each([
    ['all as sent, the new guest in a row of their own', [3, 9, 100], true],
    ['one was not added', [3, 9], false],
    ['another player instead', [3, 5, 100], false],
    ['one too many is still there', [3, 9, 100, 101], false],
  ])('who plays: %s', (_, ids, isDone) => {
    const now = ResourceBookingAttended.of({ usersOnBooking: ids.map((id) => player(id)) });
    const told = TestBed.inject(ModifyUsersInBookingCase).found(now, [player(3), player(9)], 1);
    expect(told).toEqual(isDone ? { success: SUCCESS } : null);
  });

  it.each([
    ['another player has paid', { usersOnBooking: [player(3, 10), player(9)] }, 10],
    ['the money came', { usersOnBooking: [player(3), player(9, 5)] }, 0],
    ['the time was over', { cancelled: true }, null],
  ])('what is still due for those who were paid for: %s', (_, fields, due) => {
    const users = [player(3, 10, true), player(9, 5)];
    expect(TestBed.inject(PayResourceBookingUseCase).due(ResourceBookingAttended.of(fields), users)).toBe(due);
  });
});
