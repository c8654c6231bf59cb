import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { momentIn } from '@app/core/time/count-down-to';
import { UserDetails } from '@app/models/accounts/user-details';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { ResponseStatus } from '@app/models/common/enumerations';
import { PaidStatus } from '@app/models/payment/paid-status';
import { NO_STANDING } from '@app/models/sessions/activity-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { LateCancellationType } from '@app/models/sessions/late-cancellation-type';
import { SessionJoinError } from '@app/models/sessions/session-join-error';
import { WaitingListEnrollmentType, WaitingListMode } from '@app/models/sessions/waiting-list';
import { SessionsService, type UserSession } from '@app/services/activities/sessions.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { ActivityJoinCase } from '@app/use-cases/activities/activity-join.case';
import { ActivityLeaveCase } from '@app/use-cases/activities/activity-leave.case';
import { defer, from, of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { SessionViewPage } from './session-view.page';

const booked = (fields: Partial<ActivitySessionAttended> = {}) =>
  ActivitySessionAttended.of({
    idSession: 9,
    name: 'Yoga',
    startTimestamp: '2027-03-10 18:00:00',
    endTimestamp: '2027-03-10 19:00:00',
    canCancelStandard: true,
    cancelLimitTimestamp: '2027-03-10 12:00:00',
    bookingQRs: ['ticket'],
    attendingUsers: [{ fullName: 'Leo', username: 'leo', avatar: '' }],
    activityAllowShowAttendingUsers: true,
    userInfo: { ...NO_STANDING, attending: true },
    ...fields,
  });
const bookable = (fields: Partial<ActivitySessionOption> = {}, standing = {}) =>
  ActivitySessionOption.of({ name: 'Yoga', nCapacity: 5, userInfo: { ...NO_STANDING, canJoin: true, ...standing }, ...fields });
const late = (type: LateCancellationType) => ({
  canCancelStandard: false,
  lateCancellation: { canCancel: true, price: 5, type, allowCancellationUsingSlotOnEmptyWaitingList: false },
  nCapacity: 5,
  nInscribed: 5,
  nWaitingList: 2,
});

describe('the page of a session', () => {
  let fixture: ComponentFixture<SessionViewPage>;
  let answers: (UserSession | false | null)[];
  const getUserSession = vi.fn(() => defer(() => from(Promise.resolve(answers.length > 1 ? answers.shift()! : answers[0]))));
  const getWaitingListSettings = vi.fn();
  const dialogs = { open: vi.fn(), openOptionsDialog: vi.fn(), showConfirmationMessage: vi.fn() };
  const joining = { getFormData: vi.fn(), execute: vi.fn(), found: vi.fn(), handleResponse: vi.fn() };
  const leaving = { confirmationDialog: vi.fn(), execute: vi.fn(), found: vi.fn(), responseHandler: vi.fn() };
  const payOnline = vi.fn();
  let goToBackPage: ReturnType<typeof vi.spyOn>;

  async function run(milliseconds = 0): Promise<void> {
    for (let turn = 0; turn < 4; turn++) {
      await vi.advanceTimersByTimeAsync(turn === 0 ? milliseconds : 0);
      await settle();
      fixture.detectChanges();
    }
  }

  async function show(...sessions: (UserSession | false | null)[]): Promise<void> {
    answers = sessions;
    fixture = TestBed.createComponent(SessionViewPage);
    await run();
  }

  const page = () => fixture.nativeElement as HTMLElement;
  const text = () => page().textContent!.replace(/\s+/g, ' ');
  const icons = () => [...page().querySelectorAll('.tab .label')].map(({ textContent }) => textContent);
  const marked = () => page().querySelector('.tab[aria-pressed=true] .label')?.textContent;

  async function tap(name: string): Promise<void> {
    const buttons = [...page().querySelectorAll<HTMLElement>('button, ion-button')];
    buttons.find((button) => button.textContent?.trim() === name)!.click();
    await run();
  }

  async function comeBack(): Promise<void> {
    for (const event of ['ionViewWillLeave', 'ionViewWillEnter']) document.dispatchEvent(new Event(event));
    await run();
  }

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 11) });
    [
      getUserSession,
      getWaitingListSettings,
      payOnline,
      ...[dialogs, joining, leaving].flatMap((one) => Object.values(one)),
    ].forEach((mock) => mock.mockClear());
    dialogs.open.mockResolvedValue(undefined);
    joining.getFormData.mockResolvedValue({});
    joining.execute.mockResolvedValue({ success: ResponseStatus.SUCCESS });
    leaving.confirmationDialog.mockResolvedValue(true);
    leaving.execute.mockResolvedValue({ success: ResponseStatus.SUCCESS });
    payOnline.mockResolvedValue({ success: ResponseStatus.PROCESS_CANCELLED, data: {} });
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: SessionsService, useValue: { getUserSession, getWaitingListSettings } },
        { provide: DialogService, useValue: dialogs },
        { provide: ActivityJoinCase, useValue: joining },
        { provide: ActivityLeaveCase, useValue: leaving },
      ),
    });
    const { privacySettings } = new UserDetails();
    signIn({ fullName: 'Marta', privacySettings: { ...privacySettings, showName: true } });
    const center = { id_application: 7, currency: { format: 'QS', symbol: '€' } };
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi(center));
    vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline);
    vi.spyOn(TestBed.inject(PaymentsService), 'canPayBooking').mockResolvedValue(true);
    const routing = TestBed.inject(RoutingService);
    vi.spyOn(routing, 'readState').mockReturnValue({ idSession: 9 });
    goToBackPage = vi.spyOn(routing, 'goToBackPage').mockResolvedValue();
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('tells a session that is gone from one that did not come', async () => {
    await show(null);
    expect([page().querySelector('.failure'), goToBackPage.mock.calls.length]).toEqual([expect.anything(), 0]);
    await show(false);
    expect(goToBackPage).toHaveBeenCalledTimes(1);
  });

  it('shows the section of the marked icon, and marks it again after what is no section', async () => {
    const { privacySettings } = new UserDetails();
    signIn({ privacySettings: { ...privacySettings, showName: false } });
    await show(booked());
    await tap('tickets');
    expect(page().querySelector('activity-tickets')).not.toBeNull();

    let close = (): void => undefined;
    dialogs.open.mockReturnValue(new Promise<void>((resolve) => (close = resolve)));
    await tap('session_buttons.users');
    expect(marked()).toBe('session_buttons.users');
    close();
    await run();
    leaving.confirmationDialog.mockResolvedValue(false);
    await tap('session_buttons.cancel');
    expect([marked(), page().querySelector('activity-tickets')]).toEqual(['tickets', expect.anything()]);
    expect(leaving.execute).not.toHaveBeenCalled();
  });

  describe('to be booked', () => {
    it('joins once and then shows how the server has it, whatever the answer was', async () => {
      joining.execute.mockResolvedValue(NO_ANSWER);
      await show(bookable(), booked());
      const button = page().querySelector<HTMLElement>('.action-bar ion-button')!;
      button.click();
      button.click();
      await run();
      expect(joining.execute).toHaveBeenCalledTimes(1);
      expect(icons()).toContain('tickets');
    });

    it('shows the place also to whom the session was loaded again, or another section opened, meanwhile', async () => {
      let agree = (): void => undefined;
      joining.getFormData.mockReturnValue(new Promise((resolve) => (agree = () => resolve({}))));
      const { attendingUsers, activityAllowShowAttendingUsers } = booked();
      const free = bookable({ attendingUsers, activityAllowShowAttendingUsers });
      await show(free, free.copy(), booked());
      await tap('book');
      await comeBack();
      await tap('session_buttons.users');
      agree();
      await run();
      expect(icons()).toContain('tickets');
    });

    it('offers nothing until it is known whether the member is in', async () => {
      joining.execute.mockResolvedValue(NO_ANSWER);
      await show(bookable(), null);
      await tap('book');
      expect(page().querySelector('.failure')?.textContent).toContain('load_failed.session');
      expect(page().querySelector('.action-bar ion-button')).toHaveProperty('disabled', true);
    });

    it.each`
      list                        | settings                                                  | type                                | joined
      ${'open'}                   | ${{ mode: WaitingListMode.OPEN, minutesToDecide: 15 }}    | ${undefined}                        | ${null}
      ${'ordered'}                | ${{ mode: WaitingListMode.ORDERED, minutesToDecide: 15 }} | ${WaitingListEnrollmentType.MANUAL} | ${WaitingListEnrollmentType.MANUAL}
      ${'ordered, but dismissed'} | ${{ mode: WaitingListMode.ORDERED, minutesToDecide: 15 }} | ${undefined}                        | ${undefined}
      ${'unknown'}                | ${null}                                                   | ${undefined}                        | ${undefined}
      ${'not built yet'}          | ${'undone'}                                               | ${undefined}                        | ${null}
    `('joins a waiting list that is $list: $joined', async ({ settings, type, joined }) => {
      const undone = settings === 'undone' ? [FeatureFlag.WAITING_LIST] : [];
      vi.spyOn(TestBed.inject(FeatureFlagsService), 'getUndoneFeatureFlagsFromCache').mockReturnValue(undone);
      getWaitingListSettings.mockReturnValue(of(settings));
      dialogs.open.mockResolvedValue(type);
      await show(bookable({ nInscribed: 5, nCapacityWaitingList: 2 }));
      await tap('joinWaitingList');
      const sent = joining.execute.mock.calls.map(([, , , options]) => options.enrollmentType);
      expect(sent).toEqual(joined === undefined ? [] : [joined]);
    });

    it('counts down to the opening from the fresh seconds of each load, and loads when it has come', async () => {
      const closed = (secondsLimitToBook: number, answeredIn = 0) =>
        bookable(
          { secondsLimitToBook, opensAt: momentIn(answeredIn + secondsLimitToBook) },
          { canJoin: false, error: SessionJoinError.UNABLE_TO_BOOK_BEFORE_DATETIME },
        );
      await show(closed(420), closed(302, 100), bookable());
      expect(text()).toContain('error.joinActivity.28');
      await run(100_000);
      await comeBack();
      expect(getUserSession).toHaveBeenCalledTimes(2);
      await run(2000);
      expect(text()).toContain('error.joinActivity.countDown');
      await run(299_000);
      expect(page().querySelector('.action-bar')).toBeNull();
      await run(1000);
      expect(getUserSession).toHaveBeenCalledTimes(3);
      expect(page().querySelector('.action-bar')).not.toBeNull();
    });

    it('keeps guests and discount while another section is shown', async () => {
      await show(
        bookable({
          price: 6,
          priceBefDis: 6,
          maxGuests: 2,
          guestPrices: [5, 8],
          attendingUsers: booked().attendingUsers,
          activityAllowShowAttendingUsers: true,
        }),
      );
      page().querySelectorAll<HTMLElement>('.stepper button')[1].click();
      await tap('session_buttons.users');
      await tap('session_buttons.class');
      expect(page().querySelector('.action-bar__price')?.textContent?.trim()).toBe('11€');
    });
  });

  describe('booked', () => {
    const owing = () => booked({ totalDueToPay: 6, paidStatus: PaidStatus.ONLINE_PENDING, payBy: momentIn(60) });

    it('goes back when it was not paid in time, but not while the payment is open', async () => {
      await show(owing(), booked());
      let close = (): void => undefined;
      payOnline.mockReturnValue(new Promise((resolve) => (close = () => resolve({ success: ResponseStatus.PROCESS_CANCELLED }))));
      await tap('pay_now');
      await run(61_000);
      expect(goToBackPage).not.toHaveBeenCalled();
      close();
      await run();
      expect([text().includes('pay_now'), icons().includes('tickets')]).toEqual([false, true]);

      // Paid by a slow bank, or not at all.
      await show(owing(), booked());
      await run(60_000);
      expect(goToBackPage).not.toHaveBeenCalled();
      await show(owing(), bookable());
      await run(60_000);
      expect(goToBackPage).toHaveBeenCalledTimes(1);
    });

    it('goes back from what was left, although the session was loaded again meanwhile', async () => {
      let confirm = (): void => undefined;
      leaving.confirmationDialog.mockReturnValue(new Promise((resolve) => (confirm = () => resolve(true))));
      await show(booked(), booked());
      await tap('session_buttons.cancel');
      await comeBack();
      confirm();
      await run();
      expect([leaving.execute.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([1, 1]);
    });

    it('tells of a place whose time to pay ran out below a question', async () => {
      let refuse = (): void => undefined;
      leaving.confirmationDialog.mockReturnValue(new Promise((resolve) => (refuse = () => resolve(false))));
      await show(owing(), owing(), bookable());
      await tap('session_buttons.cancel');
      await run(61_000);
      expect(toaster.showInfoMessage).not.toHaveBeenCalled();
      refuse();
      await run();
      expect([toaster.showInfoMessage.mock.calls.length, goToBackPage.mock.calls.length]).toEqual([1, 1]);
    });

    it.each([
      ['before the question', [], ['cancel_by_slot']],
      ['below the question', [booked()], ['', 'cancel_by_slot']],
    ])('lets nobody leave who has not read what it costs: the free way out closed %s', async (_, free, costs) => {
      await show(booked(), ...free, booked(late(LateCancellationType.SLOT)));
      const asked: string[] = [];
      leaving.confirmationDialog.mockImplementation(async (_type, cost) => {
        expect(leaving.execute).not.toHaveBeenCalled();
        asked.push(cost);
        return true;
      });
      await tap('session_buttons.cancel');
      expect([asked, leaving.execute.mock.calls.length]).toEqual([costs, 1]);
    });

    it('shows how the session stands now to who stays after all', async () => {
      await show(booked(), booked(late(LateCancellationType.SLOT)));
      leaving.confirmationDialog.mockResolvedValue(false);
      await tap('session_buttons.cancel');
      expect(text()).toContain('cancel_by_slot');
      expect(leaving.execute).not.toHaveBeenCalled();
    });

    it.each`
      cost                                    | choice       | way         | message                        | result
      ${LateCancellationType.SLOT}            | ${undefined} | ${'icon'}   | ${'cancel_by_slot'}            | ${'left'}
      ${LateCancellationType.PAYMENT_OR_SLOT} | ${'leave'}   | ${'icon'}   | ${'cancel_by_slot_or_payment'} | ${'left'}
      ${LateCancellationType.PAYMENT_OR_SLOT} | ${'pay'}     | ${'icon'}   | ${'cancel_by_slot_or_payment'} | ${'paid'}
      ${LateCancellationType.PAYMENT_OR_SLOT} | ${undefined} | ${'icon'}   | ${'cancel_by_slot_or_payment'} | ${'stays'}
      ${LateCancellationType.PAYMENT}         | ${undefined} | ${'notice'} | ${'cancel_by_payment'}         | ${'paid'}
    `('left late at cost $cost, chosen $choice: $result', async ({ cost, choice, way, message, result }) => {
      dialogs.openOptionsDialog.mockResolvedValue(choice);
      payOnline.mockResolvedValue({ success: ResponseStatus.SUCCESS, data: {} });
      await show(booked(late(cost)));
      expect(text()).toContain(message);
      expect(icons().includes('session_buttons.cancel')).toBe(way === 'icon');
      await tap(way === 'icon' ? 'session_buttons.cancel' : 'pay_and_cancel');
      expect([leaving.execute.mock.calls.length, payOnline.mock.calls.length, goToBackPage.mock.calls.length]).toEqual(
        { left: [1, 0, 1], paid: [0, 1, 1], stays: [0, 0, 0] }[result as string],
      );
    });

    it.each`
      what                      | fields                                                                    | message
      ${'free'}                 | ${{}}                                                                     | ${'cancelBookingUntil'}
      ${'free without a limit'} | ${{ cancelLimitTimestamp: '' }}                                           | ${''}
      ${'never'}                | ${{ cancelLimitTimestamp: '', canCancelStandard: false }}                 | ${'canNotDeleteBooking'}
      ${'not any more'}         | ${{ cancelLimitTimestamp: '2027-03-10 09:00', canCancelStandard: false }} | ${'cancelBookingUntilPast'}
      ${'late, nobody waits'}   | ${{ ...late(LateCancellationType.PAYMENT), nWaitingList: 0 }}             | ${'cancel_without_payment'}
      ${'already begun'}        | ${{ startTimestamp: '2027-03-10 10:00:00' }}                              | ${''}
    `('says how it can be left: $what', async ({ fields, message }) => {
      await show(booked(fields));
      expect(page().querySelector('.details > custom-color-icon-button')?.textContent?.trim() ?? '').toBe(message);
    });
  });
});
