import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/overlays/modal-controller';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { ApplicationService } from '@app/core/session/application.service';
import { momentIn } from '@app/core/time/count-down-to';
import { AppData } from '@app/models/center/app-data';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_STANDING } from '@app/models/sessions/activity-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { SessionsService, type UserSession } from '@app/services/activities/sessions.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { provideCore, settle, signIn, toaster, until } from '@app/testing/core';
import { ActivityJoinCase } from '@app/use-cases/activities/activity-join.case';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { PayWithVoucherCase } from '@app/use-cases/waiting-list/pay-with-voucher.case';
import { SkipWaitingListCase } from '@app/use-cases/waiting-list/skip-waiting-list.case';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ActivitySessionPaymentModal } from './activity-session-payment.modal';
import { SessionEnrolmentFromWaitingListModal } from './session-enrolment-from-waiting-list.modal';

const { API_ERROR, SUCCESS } = ResponseStatus;
const voucher = { id: 1, idVoucherUser: 2, name: 'Ten classes', neededSlots: 1, remainingSlots: 3, totalSlots: 10 };
const offered = ActivitySessionOption.of({
  idSession: 9,
  price: 8,
  userInfo: { ...NO_STANDING, canJoin: true, waiting: true },
  paymentData: { bestOption: 2, idMembership: null, vouchers: [voucher] },
});
const unpaid = ActivitySessionAttended.of({
  idSession: 9,
  totalDueToPay: 8,
  payBy: momentIn(300),
  bookedAtTimestamp: '2027-03-10 10:00:00',
  deadTimestamp: '2027-03-10 10:10:00',
});
const paid = ActivitySessionAttended.of({ idSession: 9 });

let answers: (UserSession | false | null)[];
const dismiss = vi.fn();
const joining = { getFormData: vi.fn(), execute: vi.fn() };
const paying = { standardExecute: vi.fn(), executeWithCountdown: vi.fn() };
const payWithVoucher = vi.fn();
const skip = vi.fn();
const present = vi.fn();
const create = vi.fn();

beforeEach(() => {
  for (const mock of [dismiss, present, create, payWithVoucher, skip, ...Object.values(joining), ...Object.values(paying)]) {
    mock.mockReset();
  }
  dismiss.mockResolvedValueOnce(true).mockResolvedValue(false);
  create.mockResolvedValue({ present });
  joining.getFormData.mockResolvedValue({});
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: IonModalToken, useValue: { dismiss } },
      { provide: ModalController, useValue: { create } },
      { provide: ActivityJoinCase, useValue: { ...joining, found: ActivityJoinCase.prototype.found } },
      { provide: PayUseCase, useValue: paying },
      { provide: PayWithVoucherCase, useValue: { execute: payWithVoucher, found: PayWithVoucherCase.prototype.found } },
      { provide: SkipWaitingListCase, useValue: { execute: skip, found: SkipWaitingListCase.prototype.found } },
      {
        provide: SessionsService,
        useValue: { getUserSession: () => of(answers.length > 1 ? answers.shift() : answers[0]) },
      },
    ),
  });
  signIn();
  vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(AppData.of({})));
});

async function tap(fixture: ComponentFixture<unknown>, name: string): Promise<void> {
  const button = await until(() => {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')];
    const found = buttons.find(({ textContent, disabled }) => textContent?.includes(name) && !disabled);
    if (!found) throw new Error(`no ${name}`);
    return found;
  });
  button.click();
  await settle();
}

describe('a place that is held for the member', () => {
  function open(secondsLeft: number, ...sessions: (UserSession | false | null)[]) {
    answers = sessions;
    const fixture = TestBed.createComponent(SessionEnrolmentFromWaitingListModal);
    fixture.componentRef.setInput('idActivityCalendar', 9);
    fixture.componentRef.setInput('secondsLeft', secondsLeft);
    fixture.componentRef.setInput('maxSeconds', 900);
    return fixture;
  }
  const joined = { success: SUCCESS, price: 8 };

  it.each([
    ['is taken and paid', joined, [offered], 8],
    ['was taken although the answer got lost', NO_ANSWER, [offered, unpaid], 8],
    ['costs nothing', { success: SUCCESS, price: 0 }, [offered, paid], null],
    ['costs something by now', { success: SUCCESS, price: 0 }, [offered, unpaid], 8],
  ])('%s', async (_, result, sessions, amount) => {
    joining.execute.mockResolvedValue(result);
    paying.standardExecute.mockResolvedValue(true);
    await tap(open(500, ...sessions), 'enroll_and_pay');
    await until(() => expect(dismiss).toHaveBeenCalledWith(true));
    if (amount === null) await until(() => expect(toaster.showSuccessMessage).toHaveBeenCalledWith('bookConfirmation'));
    else await until(() => expect(paying.standardExecute.mock.calls[0]![0]).toMatchObject({ id: 9, totalDueToPay: amount }));
    expect(joining.execute).toHaveBeenCalledOnce();
  });

  it('stays on offer when the member turns back, and when it is refused', async () => {
    const fixture = open(500, offered);
    joining.getFormData.mockResolvedValueOnce(null);
    await tap(fixture, 'enroll_and_pay');
    joining.execute.mockResolvedValue({ success: API_ERROR, message: 'Not now' });
    await tap(fixture, 'enroll_and_pay');
    await until(() => expect(toaster.showErrorMessage).toHaveBeenCalledWith('Not now', false));
    skip.mockResolvedValue({ success: API_ERROR, message: 'Gone' });
    await tap(fixture, 'give_spot_next_user');
    await until(() => expect(toaster.showErrorMessage).toHaveBeenCalledWith('Gone', false));
    expect(dismiss).not.toHaveBeenCalled();
  });

  const notInTime = 'activity_session_cancelled_reason.3';
  it.each<[string, UserSession, string[]]>([
    ['left unpaid', unpaid, ['you_enrolled_pay']],
    ['paid all the same', paid, []],
    ['over in time', offered, [notInTime]],
  ])('says how a payment ended that was closed: %s', async (_, session, texts) => {
    joining.execute.mockResolvedValue(joined);
    paying.standardExecute.mockResolvedValue(false);
    await tap(open(500, offered, session), 'enroll_and_pay');
    await until(() => expect(dismiss).toHaveBeenCalledWith(true));
    expect(toaster.showInfoMessage.mock.calls.flat()).toEqual(texts);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it('lets the member choose a voucher only where their choice counts', async () => {
    const choose = vi.spyOn(TestBed.inject(VouchersService), 'openPayWithVouchersSheet').mockResolvedValue(3);
    const paymentData = { ...offered.paymentData, vouchers: [voucher, { ...voucher, idVoucherUser: 3, name: 'Five classes' }] };
    joining.execute.mockResolvedValue({ success: SUCCESS, price: 0 });
    for (const autoPayWithVoucher of [false, true]) {
      const fixture = open(500, offered.copy({ autoPayWithVoucher, paymentData }));
      await tap(fixture, 'use_voucher_and_enroll');
      const text = (fixture.nativeElement as HTMLElement).textContent;
      expect(text).toContain(autoPayWithVoucher ? 'autoVoucherPayment' : 'ableToUseVouchersToPay');
    }
    expect(choose).toHaveBeenCalledOnce();
    const agreed = joining.getFormData.mock.calls.map(([, shown]) => shown.paymentData.vouchers[0].name);
    expect(agreed).toEqual(['Five classes', 'Ten classes']);
  });

  it('asks for the money when the voucher is refused', async () => {
    joining.execute.mockResolvedValue(joined);
    payWithVoucher.mockResolvedValue({ success: API_ERROR, message: 'No uses left' });
    await tap(open(500, offered, unpaid), 'use_voucher_and_enroll');
    await until(() => expect(create.mock.calls[0]?.[0].component).toBe(ActivitySessionPaymentModal));
    expect(payWithVoucher).toHaveBeenCalledWith(9, 2);
    expect(toaster.showErrorMessage).toHaveBeenCalledWith('No uses left', false);
  });

  it('is over with its time, but not while the member is taking it', async () => {
    let book!: (result: object) => void;
    joining.execute.mockReturnValue(new Promise((resolve) => (book = resolve)));
    paying.standardExecute.mockResolvedValue(true);
    const fixture = open(0.2, offered);
    await tap(fixture, 'enroll_and_pay');
    await until(() => expect((fixture.nativeElement as HTMLElement).querySelector('held-time')).toBeNull());
    expect(dismiss).not.toHaveBeenCalled();
    book({ success: API_ERROR, message: 'Too late' });
    await until(() => expect(create.mock.calls[0]?.[0].titleKey).toBe('your_turn_passed'));
    expect(dismiss).toHaveBeenCalledWith(true);
  });
});

describe('the payment of a place', () => {
  function open(...sessions: (UserSession | null)[]) {
    answers = sessions;
    const fixture = TestBed.createComponent(ActivitySessionPaymentModal);
    fixture.componentRef.setInput('idActivityCalendar', 9);
    return fixture;
  }

  it('hands on the time left, and closes when the money has arrived without a word', async () => {
    paying.executeWithCountdown.mockResolvedValue(false);
    await tap(open(unpaid, paid), 'PAY');
    await until(() => expect(dismiss).toHaveBeenCalled());
    const { secondsToDead, totalDueToPay } = paying.executeWithCountdown.mock.calls[0]![0];
    expect([secondsToDead > 290, totalDueToPay]).toEqual([true, 8]);
  });

  it.each([
    ['left open for too long', offered, ['activity_session_cancelled_reason.3'], 1],
    ['closed unpaid', unpaid, [], 0],
  ])('says once what has become of the place: %s', async (_, session, texts, closed) => {
    paying.executeWithCountdown.mockResolvedValue(false);
    await tap(open(unpaid, session), 'PAY');
    await until(() => expect(dismiss).toHaveBeenCalledTimes(closed));
    await settle();
    expect(toaster.showInfoMessage.mock.calls.flat()).toEqual(texts);
  });

  it.each([
    ['paid elsewhere', paid, []],
    ['gone', offered, ['activity_session_cancelled_reason.3']],
  ])('asks the server at the end of the time: %s', async (_, session, texts) => {
    open(unpaid.copy({ payBy: momentIn(0.1) }), session);
    await until(() => expect(dismiss).toHaveBeenCalled());
    expect(toaster.showInfoMessage.mock.calls.flat()).toEqual(texts);
  });

  it('has no countdown without a limit', async () => {
    paying.standardExecute.mockResolvedValue(true);
    await tap(open(unpaid.copy({ payBy: null })), 'PAY');
    await until(() => expect(dismiss).toHaveBeenCalledOnce());
  });
});
