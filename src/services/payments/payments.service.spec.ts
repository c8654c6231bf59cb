import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { environment } from '@app/environments/environment';
import { BookingType } from '@app/models/bookings/booking-type';
import { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CourseSession } from '@app/models/courses/course-session';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ModalService } from '@app/shared/modals/modal.service';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { PayUpcomingBookingCase } from '@app/use-cases/bookings/pay-upcoming-booking.case';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PaymentsService } from './payments.service';

const PAGE = `${environment.baseUrl}payments/preparePayments.php?&id_application=7&id_user=3&mobile=true&platform=ionic`;

describe('PaymentsService', () => {
  let payments: PaymentsService;
  let result: { success: ResponseStatus; data: object } | undefined;
  const createBasicWebViewModal = vi.fn();

  beforeEach(() => {
    result = undefined;
    createBasicWebViewModal.mockReset().mockResolvedValue({
      present: async () => undefined,
      onDidDismiss: async () => ({ data: result }),
    });
    const modalService = { provide: ModalService, useValue: { createBasicWebViewModal } };
    TestBed.configureTestingModule({ providers: provideCore({}, modalService) });
    signIn({ credit: 10 });
    payments = TestBed.inject(PaymentsService);
  });

  it('shows the time left of the whole time to pay, and takes a closed page for no payment', async () => {
    const countdown = {
      bookedTimestamp: new Date(2027, 0, 1, 10, 0),
      deadTimeStamp: new Date(2027, 0, 1, 10, 20),
      secondsToDead: 300,
    };
    expect(await payments.payOnline('address', countdown)).toEqual({ success: ResponseStatus.PROCESS_CANCELLED, data: {} });
    const expected = ['payment', 'address', '', false, { countdown: 300, maxSeconds: 1200 }, 'paymentSuccess', undefined];
    expect(createBasicWebViewModal.mock.calls).toEqual([expected]);
  });

  it("asks for the member's credit again once the payment page is closed", async () => {
    await payments.payOnline('address');
    answer('users/getUser.php', { status: 200, data: { user: { id_user: 3, id_application: 7, credit: 4 } } });
    await settle();
    expect(TestBed.inject(SessionRecords).getMyDetails().credit).toBe(4);
  });

  it('pays of the upcoming bookings what the member chose, each under its kind', async () => {
    const owing = (paysNow: number, players: object[] = []) =>
      ({
        selectedPaymentOptions: { id: PaymentOption.FULL, value: paysNow },
        paymentOptions: [{ id: PaymentOption.FULL, value: 20 }],
        usersOnBooking: players,
        totalDueToPay: 20,
      }) as unknown as UpcomingBooking['paymentInfo'];
    const booking = (id: number, type: BookingType, paymentInfo: UpcomingBooking['paymentInfo'], more = {}) =>
      UpcomingBooking.of({ id, type, price: 20, status: PaidStatus.PENDING, paymentInfo, ...more });
    const players = [
      { idUser: 3, willBePaid: true, totalDueToPay: 12 },
      { idUser: 8, willBePaid: true, totalDueToPay: 8 },
      { idUser: 9, willBePaid: false, totalDueToPay: 8 },
    ];
    result = { success: ResponseStatus.SUCCESS, data: {} };
    const payUpcoming = TestBed.inject(PayUpcomingBookingCase);
    const hasPaid = await payUpcoming.execute([
      booking(500, BookingType.ACTIVITY, owing(5)),
      booking(500, BookingType.RESOURCE, owing(20, players)),
      booking(501, BookingType.ACTIVITY, owing(0)),
      booking(71, BookingType.COURSE, owing(20), { isSession: true }),
      booking(52, BookingType.PACK, null),
    ]);
    expect(hasPaid).toBe(true);
    expect(createBasicWebViewModal.mock.calls[0][1]).toBe(
      `${PAGE}&activity_deposit[500]=5&bookings[500][3]=12&bookings[500][8]=8&pack_booking_deposits[52]=20`,
    );
    expect(await payUpcoming.execute([booking(501, BookingType.ACTIVITY, owing(0))])).toBe(false);
    expect(createBasicWebViewModal).toHaveBeenCalledTimes(1);
  });

  const { DEPOSIT, FULL } = PaymentOption;
  const court = (fields: Partial<ResourceBookingAttended>) => ResourceBookingAttended.of(fields);
  it.each`
    what                                | center               | booking                                                             | option     | expected
    ${'credit covers it'}               | ${{ use_wallet: 1 }} | ${court({ myTotalDueToPay: 5, totalDueToPay: 50 })}                 | ${FULL}    | ${true}
    ${'credit is off'}                  | ${{}}                | ${court({ myTotalDueToPay: 5 })}                                    | ${FULL}    | ${false}
    ${'credit covers only the deposit'} | ${{ use_wallet: 1 }} | ${court({ myTotalDueToPay: 20, deposit: 8 })}                       | ${DEPOSIT} | ${true}
    ${'credit does not cover all'}      | ${{ use_wallet: 1 }} | ${court({ myTotalDueToPay: 20, deposit: 8 })}                       | ${FULL}    | ${false}
    ${'nothing is due'}                 | ${{ use_wallet: 1 }} | ${court({ myTotalDueToPay: 0, totalDueToPay: 9 })}                  | ${FULL}    | ${false}
    ${'a voucher pays'}                 | ${{}}                | ${court({ myTotalDueToPay: 20, vouchers: [{}] as never })}          | ${FULL}    | ${true}
    ${'a course session with vouchers'} | ${{}}                | ${CourseSession.of({ totalDueToPay: 20, vouchers: [{}] } as never)} | ${FULL}    | ${false}
  `('$what: $expected', async ({ center, booking, option, expected }) => {
    const appData = new AppDataBuilder().buildFromApi({ id_application: 7, ...center });
    TestBed.inject(ApplicationService).setApplicationData(appData);
    expect(await payments.canPayBooking(booking, option)).toBe(expected);
  });
});
