/*
 * Checks bookings built from a full reply, from an empty one and from a newly chosen slot.
 * Session, translations and finance are small fakes, which makes user 3 the member and leaves the
 * transactions empty. BookingBuilder is the real one, so the order of the players and the reading
 * of their amounts are covered along with it.
 */
import { TestBed } from '@angular/core/testing';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UserDetails } from '@app/models/accounts/user-details';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { FinancialBuilder } from '../finance/financial.builder';
import { ResourceBookingBuilder } from './resource-booking.builder';

describe('ResourceBookingBuilder', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        {
          provide: LoggedSessionService,
          useValue: { getMyIds: () => ({ idUser: 3 }), getMyDetails: () => UserDetails.of({ idUser: 3 }) },
        },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
        { provide: FinancialBuilder, useValue: { buildSessionTransactions: () => [] } },
      ],
    });
  });

  it('adds up to the cent what the member owes for themself and their guests', () => {
    // Users 4, 3 and 6 have 3 as their host and owe 3.70 each, which makes 11.10; user 9 is their
    // own host, so the 50 stays out. Plain addition would give 11.100000000000001 and fail the
    // exact comparison below, so the sum has to be rounded.
    const booking = TestBed.inject(ResourceBookingBuilder).buildResourceBookingAttendedFromApi({
      id_booking: '12',
      users_on_booking: [
        { id_user: '9', hosted_by: '9', total_due_to_pay: 50 },
        { id_user: '4', hosted_by: '3', total_due_to_pay: '3.70' },
        { id_user: '3', hosted_by: '3', total_due_to_pay: '3.70' },
        { id_user: '6', hosted_by: '3', total_due_to_pay: '3.70' },
      ],
      lightOptions: { hasLight: false, instant_payment_required: true, price: '5' },
      reason: 4,
      reason_text: 'Obras en la pista',
    });
    expect(booking).toMatchObject({ idBooking: 12, myTotalDueToPay: 11.1, cancelledReasonCode: 4, viewCountdown: null });
    // The reply lists 9, 4, 3, 6, so the builder has to reorder them, with the member in front.
    expect(booking.usersOnBooking.map(({ idUser }) => idUser)).toEqual([3, 4, 6, 9]);
    // The light is off, wants payment at once and is not marked as paid, so it can be paid for.
    // The reply has no readers, so there are none to use.
    expect([booking.canPayLight(new Date()), booking.canIUseReaders()]).toEqual([true, false]);
    // Compares by content, so the result may be another object as long as the values are the same.
    expect(booking.updateClassReference()).toEqual(booking);
  });

  it('reads a bare reply without failing', () => {
    const booking = TestBed.inject(ResourceBookingBuilder).buildResourceBookingAttendedFromApi({});
    // Missing light options must give null, not a light that is off and costs 0.
    expect([booking.canPay(), booking.canPayDeposit(), booking.lightData]).toEqual([false, false, null]);
  });

  it('starts a new booking with the member alone', () => {
    const option = TestBed.inject(ResourceBookingBuilder).buildResourceBookingOptionFromApi(
      { total_price: '30', personal_price: '30', can_book: true },
      { idUser: 3, fullName: 'Marta', avatar: '' },
      {
        idUser: 3,
        idCategory: 1,
        idResource: 2,
        startTimestamp: '2027-03-10 18:00',
        endTimestamp: '2027-03-10 19:00',
        editUsersLimitTimestamp: '',
      },
    );
    expect(option).toMatchObject({ idResource: 2, price: 30, priceBefDis: 30, discount: null, idCalendarSlot: null });
    // The member is their own host, which is what makes the amount count as theirs.
    expect(option.usersOnBooking).toMatchObject([{ idUser: 3, hostedBy: 3, totalDueToPay: 30, willBePaid: false }]);
    const center = { onlineBookingsEnabled: true, hasActiveDiscounts: () => true };
    expect(option.canInsertDiscount(center)).toBe(true);
    // Ten percent of 30 is 3, which leaves 27. The same centre allowed a discount just before and
    // now refuses one, so a second cannot be put on top.
    option.applyDiscount({ id: 1, percentageDiscount: 10 });
    expect([option.price, option.canInsertDiscount(center)]).toEqual([27, false]);
  });
});
