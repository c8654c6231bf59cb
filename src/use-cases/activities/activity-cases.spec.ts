import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Reply } from '@app/models/common/reply';
import { CourseSession } from '@app/models/courses/course-session';
import { NO_STANDING } from '@app/models/sessions/activity-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption, type SessionPaymentData } from '@app/models/sessions/activity-session-option';
import { BestBookingOptionType } from '@app/models/sessions/best-booking-option-type';
import { WaitingListEnrollmentType } from '@app/models/sessions/waiting-list';
import type { UserSession } from '@app/services/activities/sessions.service';
import { answer, provideCore, settle, signIn, toaster } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { JoinFullError, NO_ANSWER, TOLD } from '@app/models/common/use-case-result';
import { ActivityJoinCase, ActivityJoinType, type JoinOptions } from './activity-join.case';
import { ActivityLeaveCase, ActivityLeaveType } from './activity-leave.case';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const { JOIN_STANDARD, JOIN_WAITING_LIST } = ActivityJoinType;
const { MEMBERSHIP, PAYMENT, VOUCHER } = BestBookingOptionType;

const texts = {
  autoVoucherPayment: '%nSlots% of %voucherName%',
  bookConfirmation: 'Booked',
  bookPayRemember: 'Pay within 20 minutes',
  includedInYourMembership: 'In your %membershipName%',
  'error.8': 'General error',
  'error.joinActivity.6': 'Full',
  'error.joinActivity.28': 'On %date% from %time%',
  'error.leaveActivity.3': 'Too late',
  'error.16003': 'No refund',
};
const voucher = { id: 1, idVoucherUser: 2, name: 'Ten classes', neededSlots: 1, remainingSlots: 3, totalSlots: 10 };
const session = (fields: Partial<ActivitySessionOption> = {}) => ActivitySessionOption.of({ idSession: 12, price: 5, ...fields });
const paidBy = (bestOption: BestBookingOptionType, more: Partial<SessionPaymentData> = {}) => ({
  paymentData: { bestOption, idMembership: null, vouchers: [], ...more },
});

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  TestBed.inject(TranslateService).setTranslation('en', texts);
  TestBed.inject(TranslateService).use('en');
  const center = AppData.of({ name: 'Sun & Sea' });
  vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(center));
  ApplicationService.setAppData(center);
  signIn({ activeMemberships: [{ id: 861, name: 'Full' }] as never });
});

describe('joining a session', () => {
  const join = (fields: Partial<ActivitySessionOption>, options: JoinOptions = {}, form = {}, type = JOIN_STANDARD) =>
    TestBed.inject(ActivityJoinCase).execute(session(fields), form, type, options);

  it('sends what was chosen, also a zero, and lets the form have the last word', async () => {
    const equipment = { id: 0, text: 'Any', booked: false };
    const joining = join({ nGuests: 2, discount: { id: 4, percentageDiscount: 10 } }, { equipment }, { n_guests: 0 });
    const sent = answer('activities/bookActivityCalendar.php', { status: 200 });
    const { id_activity_calendar, action_by, n_guests, booked_on, id_equipment, disCode } = sent;
    expect([id_activity_calendar, action_by, n_guests, booked_on, id_equipment, disCode]).toEqual([
      '12',
      '3',
      '0',
      '3',
      '0',
      '4',
    ]);
    expect(await joining).toEqual({ success: SUCCESS, message: 'Booked' });
  });

  const taken = { status: 200, data: {}, booking_data: { time_to_dead: 1799 } };
  it.each<[string, Reply | null, Partial<ActivitySessionOption>, JoinOptions, object]>([
    ['must be paid soon', taken, {}, {}, { success: SUCCESS, message: 'Booked<br>Pay within 29 minutes' }],
    ['costs nothing', taken, { price: 0 }, {}, { success: SUCCESS, message: 'Booked' }],
    ['is paid by a voucher', taken, { autoPayWithVoucher: true }, {}, { success: SUCCESS, message: 'Booked' }],
    ['is paid right after', taken, {}, { payRightAfter: true }, { success: SUCCESS, message: '', price: 5 }],
    ['is full', { status: 400, error: 6 }, {}, {}, { success: API_ERROR, message: 'Full' }],
    [
      'is full, and the caller knows what to do',
      { status: 400, error: '6' },
      {},
      { reportFull: true },
      { ...TOLD, joinSuccess: JoinFullError.API_SESSION_FULL_ERROR },
    ],
    [
      'opens later',
      { status: 400, error: 28 },
      { firstBookableTimestamp: '2027-03-10 08:00:00' },
      {},
      { success: API_ERROR, message: 'On 10-03-2027 from 08:00' },
    ],
    ['gives no answer', null, {}, {}, NO_ANSWER],
  ])('tells when it %s', async (_, reply, fields, options, expected) => {
    const joining = join(fields, options);
    answer('activities/bookActivityCalendar.php', reply, reply ? 200 : 500);
    expect(await joining).toMatchObject(expected);
  });

  it.each([
    [null, undefined],
    [WaitingListEnrollmentType.AUTOMATIC, 'true'],
    [WaitingListEnrollmentType.MANUAL, 'false'],
  ])('asks for a place of the waiting list as chosen: %s', async (enrollmentType, sent) => {
    const joining = join({}, { enrollmentType }, {}, JOIN_WAITING_LIST);
    expect(answer('activities/bookWaitingActivityCalendar.php', { status: 200 })['automatic_enrollment']).toBe(sent);
    expect((await joining).success).toBe(SUCCESS);
  });

  it.each<[string, Partial<ActivitySessionOption>, string]>([
    ['a membership', { price: 0, ...paidBy(MEMBERSHIP, { idMembership: 861 }) }, 'In your Full'],
    ['a membership, but not for the guest', paidBy(MEMBERSHIP, { idMembership: 861 }), 'In your Full + 5'],
    ['a membership that the app does not know', paidBy(MEMBERSHIP, { idMembership: 1 }), '5'],
    ['a voucher', { autoPayWithVoucher: true, ...paidBy(VOUCHER, { vouchers: [voucher] }) }, '1 of Ten classes'],
    [
      'a voucher, for the guests too',
      { autoPayWithVoucher: true, nGuests: 2, ...paidBy(VOUCHER, { vouchers: [voucher] }) },
      '3 of Ten classes',
    ],
    [
      'nobody else when the voucher does not reach for all',
      { autoPayWithVoucher: true, nGuests: 3, ...paidBy(VOUCHER, { vouchers: [voucher] }) },
      '5',
    ],
    ['a voucher only if the member wants it', paidBy(PAYMENT, { vouchers: [voucher] }), '5'],
  ])('names the price paid by %s', (_, fields, text) => {
    expect(TestBed.inject(ActivityJoinCase).getPriceMessage(session(fields))).toBe(text);
  });

  const owing = { totalDueToPay: 5, timeToDead: 1799 };
  const waiting = ActivitySessionOption.of({ userInfo: { ...NO_STANDING, waiting: true } });
  it.each<[string, UserSession | false, ActivityJoinType, JoinOptions, object | null]>([
    ['in', ActivitySessionAttended.of({}), JOIN_STANDARD, {}, { success: SUCCESS, message: 'Booked' }],
    ['in, unpaid', ActivitySessionAttended.of(owing), JOIN_STANDARD, {}, { message: 'Booked<br>Pay within 29 minutes' }],
    ['in, to pay now', ActivitySessionAttended.of(owing), JOIN_STANDARD, { payRightAfter: true }, { message: '', price: 5 }],
    ['in from the list', ActivitySessionAttended.of({}), JOIN_WAITING_LIST, {}, { message: 'Booked' }],
    ['waiting', waiting, JOIN_WAITING_LIST, {}, { success: SUCCESS, message: 'joinWaitingActivityConfirmation' }],
    ['still waiting', waiting, JOIN_STANDARD, {}, null],
    ['not in', ActivitySessionOption.of({}), JOIN_WAITING_LIST, {}, null],
    ['in no such class', false, JOIN_STANDARD, {}, null],
  ])('says to whom got no answer and is %s', (_, now, type, options, told) => {
    const found = TestBed.inject(ActivityJoinCase).found(type, now, options);
    if (told) expect(found).toMatchObject(told);
    else expect(found).toBeNull();
  });

  it('asks before it books, and takes names for no markup', async () => {
    const ask = vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(false);
    const joinCase = TestBed.inject(ActivityJoinCase);
    const center = AppData.of({ name: 'Sun & Sea' });
    expect(await joinCase.getFormData(JOIN_STANDARD, session({ name: '<img src=x>Yoga' }), center)).toBeNull();
    expect(ask.mock.calls[0]![0]).toContain('Sun &amp; Sea<br>activity: &lt;img src=x&gt;Yoga<br>');
    ask.mockResolvedValue(true);
    expect(await joinCase.getFormData(JOIN_WAITING_LIST, session({ specialTermsHtml: '<p>Terms</p>' }), center)).toEqual({});
  });
});

describe('leaving a session', () => {
  it.each<[string, Reply | null, object]>([
    ['in time', { status: 200 }, { success: SUCCESS, message: 'leaveActivityConfirmation' }],
    ['too late', { status: 400, error: 3 }, { success: API_ERROR, message: 'Too late' }],
    ['when its payment cannot be refunded', { status: 400, error: 16003 }, { success: API_ERROR, message: 'No refund' }],
    ['without an answer', null, NO_ANSWER],
  ])('%s', async (_, reply, expected) => {
    const leaving = TestBed.inject(ActivityLeaveCase).execute(12, ActivityLeaveType.STANDARD);
    answer('activities/leaveActivityCalendar.php', reply, reply ? 200 : 500);
    expect(await leaving).toMatchObject(expected);
  });

  const { FROM_WAITING_LIST, STANDARD } = ActivityLeaveType;
  it.each<[string, UserSession | false, ActivityLeaveType, string | undefined]>([
    ['has left', ActivitySessionOption.of({}), STANDARD, 'leaveActivityConfirmation'],
    ['is still in', ActivitySessionAttended.of({}), STANDARD, undefined],
    ['is still in by a course', CourseSession.of({}), STANDARD, undefined],
    ['waits no longer', ActivitySessionOption.of({}), FROM_WAITING_LIST, 'leaveWaitingListConfirmation'],
    ['still waits', ActivitySessionOption.of({ userInfo: { ...NO_STANDING, waiting: true } }), FROM_WAITING_LIST, undefined],
    ['has got a place meanwhile', ActivitySessionAttended.of({}), FROM_WAITING_LIST, undefined],
  ])('says to whom got no answer and %s', (_, now, type, message) => {
    expect(TestBed.inject(ActivityLeaveCase).found(type, now)?.message).toBe(message);
  });

  it('says nothing where the member has been told, and sends nothing for an unknown way', async () => {
    const leaveCase = TestBed.inject(ActivityLeaveCase);
    expect(await leaveCase.execute(12, 7 as ActivityLeaveType)).toEqual({ success: PROCESS_CANCELLED });
    leaveCase.responseHandler(TOLD);
    await settle();
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
    leaveCase.responseHandler({ success: API_ERROR, message: 'Too late' });
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('Too late', false);
  });
});
