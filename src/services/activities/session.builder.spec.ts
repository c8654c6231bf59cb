import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { steadyNow } from '@app/core/time/steady-now';
import { NO_AVATAR } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { LateCancellationType } from '@app/models/sessions/late-cancellation-type';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { delay, of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FinancialBuilder } from '../finance/financial.builder';
import { SessionBuilder } from './session.builder';

const court = { id: 7, name: 'Sala 1', featuredImg: '', availableOnline: true, idVenue: 1 };
const pool = { id: 9, name: 'Piscina', featuredImg: '', availableOnline: true, idVenue: 2 };

describe('SessionBuilder', () => {
  let builder: SessionBuilder;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: TranslateService, useValue: { instant: (key: string) => `«${key}»` } },
        { provide: CenterPlaces, useValue: { getResources: () => of([court, pool]) } },
        { provide: FinancialBuilder, useValue: { buildSessionTransactions: (list: unknown) => list ?? [] } },
      ],
    });
    builder = TestBed.inject(SessionBuilder);
  });

  const buildOption = (row: Reply) => builder.buildActivitySessionOptionFromApi(row, []);
  const buildAttended = (row: Reply) => builder.buildActivitySessionAttendedFromApi(row, []);

  it('reads numbers written as texts', async () => {
    const option = await buildOption({
      id_activity_calendar: '31',
      n_capacity: '10',
      n_inscribed: '9',
      price: '12.50',
      paid: '2',
      max_guests: '4',
      guests_prices: { 1: '5', 2: null, 3: '8' },
      blocked_resources: ['9', 404, 7],
      user_info: { can_join: true, errors: null, best_booking_option: { type: '1', membershipId: '6' } },
    });
    expect(option).toMatchObject({
      idSession: 31,
      price: 12.5,
      priceBefDis: 12.5,
      paidStatus: 2,
      maxGuests: 0,
      guestPrices: [5, 8],
      blockedResources: [pool, court],
      paymentData: { bestOption: 1, idMembership: 6, vouchers: [] },
    });
    expect(option.canJoin()).toBe(true);
  });

  it('counts the time to pay and to the opening from the answer, not from when the rooms have come', async () => {
    vi.useFakeTimers();
    vi.spyOn(TestBed.inject(CenterPlaces), 'getResources').mockReturnValue(of([court]).pipe(delay(15_000)));
    const answeredAt = steadyNow();
    const attended = buildAttended({ time_to_dead: 60, blocked_resources: [7] });
    const option = buildOption({ seconds_pending_to_can_book: 90, blocked_resources: [7] });
    await vi.advanceTimersByTimeAsync(15_000);
    expect([(await attended).payBy, (await option).opensAt]).toEqual([answeredAt + 60_000, answeredAt + 90_000]);
  });

  it('makes harmless records of replies without members', async () => {
    const [option, attended, course] = await Promise.all([
      buildOption({}),
      buildAttended({ booking_qrs: null, late_cancellations: null }),
      builder.buildCourseSessionFormApi({}),
    ]);
    expect([
      option.canJoin(),
      option.canJoinToWaitingList(),
      option.canAddGuest(),
      option.canBePaidWithMembershipOrVoucher(),
    ]).toEqual([false, false, false, false]);
    expect([attended.canPay(), attended.canCancelWithoutLateCancellationPayment(), attended.showConversation()]).toEqual([
      false,
      false,
      false,
    ]);
    expect([attended.getLinkedResourceName(), attended.bookingQRs, attended.lateCancellation]).toEqual(['', [], null]);
    expect([course.canPay(), course.canIUseReaders()]).toEqual([false, false]);
  });

  it.each([
    [5, ['Ana', '«hidden_user»', 'Leo', '«guest» 1', '«guest» 2']],
    [2, ['Ana', '«hidden_user»', 'Leo']],
  ])('lists who is booked when %i are', (nInscribed, names) => {
    ApplicationService.setAppData({ logo: 'logo.png' } as never);
    const players = builder.buildPlayersFromApi([{ name: 'Ana', avatar: 'ana.png' }, { name: '' }, { name: 'Leo' }], nInscribed);
    expect(players.map(({ fullName }) => fullName)).toEqual(names);
    expect(players.map(({ avatar }) => avatar)).toEqual(
      ['ana.png', 'logo.png', 'logo.png', NO_AVATAR, NO_AVATAR].slice(0, names.length),
    );
    ApplicationService.clearAppData();
  });

  it('offers the units of the equipment only where there is equipment', async () => {
    const row = { resource: { name: 'Bici', quantity: 3 }, equipment: { quantity: 1, booked: ['2'] } };
    expect((await buildOption(row)).equipment).toEqual([
      { id: 0, text: '«noPreference»', booked: false },
      { id: 1, text: '1', booked: false },
      { id: 2, text: '2', booked: true },
      { id: 3, text: '3', booked: false },
    ]);
    expect((await buildOption({ ...row, equipment: { quantity: 0 } })).equipment).toEqual([]);
  });

  it.each([
    [undefined, null],
    [{ state: false, min_users_to_confirm: null, hours_before_cancel: 3 }, null],
    [
      { state: false, min_users_to_confirm: 4, hours_before_cancel: 0 },
      { state: false, minUsers: 4, hoursBeforeCancel: 0 },
    ],
  ])('confirmation %j reads as %j', (reply, confirmation) => {
    expect(builder.buildSessionConfirmation(reply)).toEqual(confirmation);
  });

  it.each([
    // taken of 10, waiting, slot option -> type, must pay
    [8, 0, true, LateCancellationType.SLOT, false],
    [8, 2, true, LateCancellationType.SLOT, false],
    [10, 0, true, LateCancellationType.SLOT, false],
    [10, 2, true, LateCancellationType.PAYMENT, true],
    [10, 2, false, LateCancellationType.PAYMENT, true],
    [8, 0, false, LateCancellationType.PAYMENT, false],
  ])('a late cancellation by payment with %i taken, %i waiting, slot option %s: type %i, must pay %s', async (...row) => {
    const [nInscribed, nWaitingList, slotOption, type, mustPay] = row;
    const session = await buildAttended({
      n_capacity: 10,
      n_inscribed: nInscribed,
      n_waiting_list: nWaitingList,
      can_leave: false,
      late_cancellations: {
        can_cancel: true,
        type: 0,
        price: 3,
        allow_cancellation_using_slot_on_empty_waiting_list: slotOption,
      },
    });
    expect(session.lateCancellation?.type).toBe(type);
    expect(session.canCancelWithLateCancellationPayment()).toBe(mustPay);
    expect(session.canCancelWithoutLateCancellationPayment()).toBe(!mustPay);
  });

  it('opens the doors of a booked session in their hours', async () => {
    const reader = { id_reader: '3', name: 'Puerta', allowed_from: '2027-03-10 17:45:00', allowed_until: '2027-03-10 19:00:00' };
    const session = await buildAttended({ readers: [reader], user_info: { user_attending: true }, paid: 1 });
    expect(session.canIUseReaders()).toBe(true);
    expect(session.readers[0]).toEqual({
      id: 3,
      name: 'Puerta',
      allowedFrom: new Date(2027, 2, 10, 17, 45),
      allowedUntil: new Date(2027, 2, 10, 19),
    });
  });
});
