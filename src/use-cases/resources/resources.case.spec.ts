import { TestBed } from '@angular/core/testing';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { provideCore, signIn } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { CancelResourceBookingUseCase } from './cancel-resource-booking.case';
import { ModifyUsersInBookingCase, type PlayersChange } from './modify-users-in-booking.case';
import { RequestResourceLightUseCase } from './request-resource-light.case';

describe('after a lost answer the booking loaded again tells', () => {
  const { SUCCESS } = ResponseStatus;
  const GUEST = 100;
  const player = (idUser: number, totalDueToPay = 0, willBePaid = false) =>
    ({ idUser, hostedBy: idUser < GUEST ? idUser : 3, totalDueToPay, willBePaid }) as UserOnBooking;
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

  it.each<[string, PlayersChange, number[], boolean]>([
    ['who was added is there', { comes: player(5) }, [3, 9, 5], true],
    ['only somebody else has come', { comes: player(5) }, [3, 9, 6], false],
    ['a guest more than the member saw', { comes: 'guest' }, [3, 9, GUEST, GUEST + 1], true],
    ['no guest more, but another player', { comes: 'guest' }, [3, 9, 5, GUEST], false],
    ['who was to go has gone', { goes: 9 }, [3, GUEST], true],
    ['who was replaced is still there', { comes: player(5), goes: 9 }, [3, 9, 5], false],
  ])('who plays: %s', (_, change, ids, isDone) => {
    const booked = (...list: number[]) => ResourceBookingAttended.of({ usersOnBooking: list.map((id) => player(id)) });
    const told = TestBed.inject(ModifyUsersInBookingCase).found(booked(...ids), booked(3, 9, GUEST), change);
    expect(told).toEqual(isDone ? { success: SUCCESS } : null);
  });
});
