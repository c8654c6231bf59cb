/*
 * Exercises the list of unpaid and upcoming bookings under a fake clock: countdowns, filters, the
 * choice of what to pay, and the messages about bookings lost for want of payment. The server is
 * played by `sources`, one entry per list, which tests replace between steps to change what the
 * next request finds. `show` renders the component and starts recording what can be paid, and
 * `run` moves the clock and renders again. An empty list means no bookings, while null means no
 * answer.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { recordChange } from '@app/core/loading/changes';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { momentIn } from '@app/core/time/count-down-to';
import { BookingType } from '@app/models/bookings/booking-type';
import { CourseDrawStatus } from '@app/models/bookings/course-draw-status';
import type { PaymentInfo } from '@app/models/bookings/payment-info';
import { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { provideCore, signIn, toaster } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { defer } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { UnpaidOrUpcomingBookingsComponent } from './unpaid-or-upcoming-bookings.component';

/**
 * Owes 20 and has paying in full selected. The moment to pay by is fixed when this is called, so a
 * booking made before the clock moves keeps its deadline; 0 seconds serves for a booking without a
 * countdown.
 */
function owing(secondsToPay = 0): PaymentInfo {
  const choices = [
    { id: PaymentOption.NOTHING, value: 0 },
    { id: PaymentOption.FULL, value: 20 },
  ];
  return {
    selectedPaymentOptions: choices[1],
    paymentOptions: choices,
    usersOnBooking: [],
    timeToDead: secondsToPay,
    payBy: momentIn(secondsToPay),
    maxTimeToDead: 0,
    totalDueToPay: 20,
  };
}

/**
 * The start lies far ahead so that no `now` badge appears unless a test sets another date.
 */
const booking = (fields: Partial<UpcomingBooking>) => UpcomingBooking.of({ startDate: '2099-01-01 10:00:00', ...fields });
/**
 * All of these share the id 500, so tests that show two at once give them different types.
 */
const unpaid = (name: string, secondsToPay: number, more = {}) =>
  booking({ id: 500, name, price: 20, status: PaidStatus.PENDING, paymentInfo: owing(secondsToPay), ...more });

describe('the upcoming bookings', () => {
  let fixture: ComponentFixture<UnpaidOrUpcomingBookingsComponent>;
  let sources: (UpcomingBooking[] | null)[];
  let payable: string[][];
  const openPriceDialog = vi.fn();

  // Even with 0 milliseconds this lets due timers and settled promises do their work before the
  // view is refreshed.
  async function run(milliseconds = 0): Promise<void> {
    await vi.advanceTimersByTimeAsync(milliseconds);
    fixture.detectChanges();
  }

  // The lists must be set before the component exists, and the subscription must come before the
  // first run so that no emission is missed. The second run handles and renders what the first one
  // set off.
  async function show(...lists: (UpcomingBooking[] | null)[]): Promise<void> {
    sources = lists;
    fixture = TestBed.createComponent(UnpaidOrUpcomingBookingsComponent);
    // Records the names that could be paid at each emission, so a test can check the whole
    // sequence and not only its end.
    fixture.componentInstance.unpaidUpcomingBookings.subscribe((list) =>
      payable.push(list.filter((one) => one.canPayBooking()).map(({ name }) => name)),
    );
    await run();
    await run();
  }

  const find = (selector: string) => (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(selector);
  const texts = (selector: string) =>
    [...(fixture.nativeElement as HTMLElement).querySelectorAll(selector)].map(({ textContent }) => textContent?.trim());

  // Takes only the text, the first argument of each message shown with a button.
  const told = () => toaster.showMessageWithButton.mock.calls.map(([text]) => text);

  beforeEach(() => {
    // Comes first so that the test's bookings and the component read the same clock, the one that
    // `run` moves.
    vi.useFakeTimers();
    payable = [];
    openPriceDialog.mockReset();
    // Each stream looks into `sources` only when it is subscribed to, so a replaced entry shows at
    // the next request. The number of streams is fixed at the call, so replacements should keep
    // the number of lists.
    const getMyUnpaidAndUpcomingBookings = () => sources.map((_, index) => defer(() => Promise.resolve(sources[index])));
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: UnifyBookingsService, useValue: { getMyUnpaidAndUpcomingBookings } },
        { provide: DialogService, useValue: { openPriceDialog } },
      ),
    });
    signIn();
    const translateService = TestBed.inject(TranslateService);
    // Only this text is translated. The others appear as their keys, which is why the tests expect
    // words such as `remaining` or `drawPending`.
    translateService.setTranslation('en', { not_paid_in_time: 'Not paid: %names%' });
    translateService.use('en');
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi({ id_application: 7 }));
    vi.spyOn(TestBed.inject(LoggedSessionService), 'reloadUserDetailsData').mockResolvedValue(true);
  });

  // Without this the fake clock would leak into the tests that follow.
  afterEach(() => void vi.useRealTimers());

  it('asks for each booking when its own time to pay is over: it is gone, or was paid elsewhere', async () => {
    await show([unpaid('Class', 60)], [unpaid('Court', 300, { type: BookingType.RESOURCE })]);
    expect(texts('.badge')).toEqual(['01:00 remaining', '05:00 remaining']);
    // Court is made before the clock moves, so its deadline stays 300 seconds from the start;
    // after 60 seconds the badge reads 04:00 and not 05:00 again.
    sources = [[], [unpaid('Court', 300, { type: BookingType.RESOURCE })]];
    await run(60_000);
    await run();
    expect(texts('h3')).toEqual(['Court']);
    expect(texts('.badge')).toEqual(['04:00 remaining']);
    expect(told()).toEqual(['Not paid: Class']);
    // Court now comes back as paid. When its remaining 240 seconds are over it stays in the list,
    // no second message appears, and nothing is left to pay.
    sources[1] = [booking({ id: 500, name: 'Court', price: 20, status: PaidStatus.PAID, type: BookingType.RESOURCE })];
    await run(240_000);
    await run();
    expect(texts('h3')).toEqual(['Court']);
    expect(told()).toEqual(['Not paid: Class']);
    expect(payable.at(-1)).toEqual([]);
  });

  it('counts to the same moment after a card was hidden', async () => {
    // Class has no countdown and stays throughout; the course session has 60 seconds and is the
    // card that the filter hides.
    await show([unpaid('Class', 0), unpaid('One day', 60, { type: BookingType.COURSE, isSession: true })]);
    find('.filter')!.click();
    await run(40_000);
    expect(texts('h3')).toEqual(['Class']);
    find('.filter')!.click();
    // 40 hidden and 19 visible seconds make 59, so the card is still there, and one more second
    // ends its time. A count that began anew on showing the card would run to second 100.
    await run(19_000);
    expect(texts('h3')).toEqual(['Class', 'One day']);
    sources = [[unpaid('Class', 0)]];
    await run(1000);
    await run();
    expect(texts('h3')).toEqual(['Class']);
  });

  it('pays nothing of a booking while the member says so', async () => {
    await show([unpaid('Class', 0), unpaid('Court', 0, { type: BookingType.RESOURCE })]);
    // Closing the dialog without a choice changes nothing, choosing nothing takes Class out, and
    // choosing the full price brings it back.
    for (const choice of [undefined, PaymentOption.NOTHING, PaymentOption.FULL]) {
      openPriceDialog.mockResolvedValueOnce(choice);
      find('.pay')!.click();
      await run();
      if (choice === PaymentOption.NOTHING) expect(find('.pay')!.classList).toContain('nothing');
    }
    // The first, empty list was emitted before the bookings arrived. The dialog closed without a
    // choice adds no entry, so four lists result and not five.
    expect(payable).toEqual([[], ['Class', 'Court'], ['Court'], ['Class', 'Court']]);

    openPriceDialog.mockResolvedValueOnce(PaymentOption.NOTHING);
    find('.pay')!.click();
    await run();
    // A recorded change makes the lists load again even though it does nothing itself; the choice
    // to pay nothing must outlive that reload.
    await recordChange(async () => undefined);
    await run();
    await run();
    expect(payable.at(-1)).toEqual(['Court']);
  });

  // Each row gives the payment's outcome, what the server then says of Class (null for gone), and
  // how many messages are due. Only a vanished booking earns one, whatever the outcome was. In the
  // callback, `texts` is that number and hides the helper of the same name.
  it.each([
    ['paid', false, { ...owing(60), totalDueToPay: 0 }, 0],
    ['unpaid', false, owing(60), 0],
    ['gone', false, null, 1],
    ['gone while others were paid', true, null, 1],
  ])('says only that a booking was not paid in time: %s', async (_, isPaid, paymentInfo, texts) => {
    const soon = unpaid('Class', 60);
    // Court has no countdown, so it can't add a message of its own.
    const court = unpaid('Court', 0, { type: BookingType.RESOURCE });
    await show([soon], [court]);
    sources[0] = paymentInfo ? [soon.copy({ paymentInfo })] : [];
    const followed = fixture.componentInstance.followPayment(Promise.resolve(isPaid), [soon, court]);
    // The clock moves before `followed` is awaited, because under fake timers nothing else would
    // let a pending timer fire.
    await run();
    await followed;
    await run();
    expect(told()).toHaveLength(texts);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it.each(['to who leaves the page at once', 'once the lists come again'])(
    'names all that was lost in a payment %s',
    async (when) => {
      const isLeaving = when.startsWith('to who');
      const timed = [unpaid('Class', 60), unpaid('Court & <b>', 60, { type: BookingType.RESOURCE })];
      await show(...timed.map((one) => [one]));
      // On leaving, the server answers at once that both are gone. Otherwise it gives no answer,
      // and a booking can't be called lost until one comes.
      sources = isLeaving ? [[], []] : [null, null];
      const followed = fixture.componentInstance.followPayment(Promise.resolve(true), timed);
      // The page is destroyed while the payment is still being followed, and the message must come
      // all the same. From here on the clock is moved directly, as `run` would try to render the
      // destroyed fixture.
      if (isLeaving) fixture.destroy();
      await vi.advanceTimersByTimeAsync(0);
      await followed;
      if (!isLeaving) {
        // With both lists unanswered nothing may be said yet; the names are told after the next
        // load.
        expect(told()).toEqual([]);
        sources = [[], []];
        await recordChange(async () => undefined);
        await run();
      }
      await vi.advanceTimersByTimeAsync(0);
      // Both losses share one message, and the names arrive in it escaped, so markup in a
      // booking's name shows as text.
      expect(told().at(-1)).toBe('Not paid: Class, Court &amp; &lt;b&gt;');
    },
  );

  it('tells no bookings from no answer', async () => {
    await show([], []);
    expect(find('empty-view')).not.toBeNull();
    // One list without an answer is enough to show the failure and to hold back the empty view,
    // although the other list is truly empty.
    await show([], null);
    expect(find('empty-view')).toBeNull();
    expect(find('.failure')).not.toBeNull();
  });

  const { ACTIVITY, COURSE, PACK, RESOURCE } = BookingType;
  // Shared by the course rows, whose own fields come after the spread. Their id 7 differs from the
  // activity id 8, so the table can show that waiting-list entries open by the activity.
  const course = { type: COURSE, id: 7, startDate: '2027-03-01', timeOrEndDate: '2027-06-30', price: 90 };
  // Each row lists the fields of a booking, the expected badge and payment text, and the routing
  // method with its id. An undefined badge or payment means that no such element is rendered, not
  // that it is empty.
  it.each`
    what                       | fields                                                                                            | badge                | payment                       | opens
    ${'unpaid course'}         | ${{ ...course, status: PaidStatus.PENDING, paymentInfo: owing() }}                                | ${'pay_full_course'} | ${'unpaid_course'}            | ${['goToCourseDetails', 7]}
    ${'course in instalments'} | ${{ ...course, status: PaidStatus.SCHEDULED_PAYMENT, paymentInfo: owing() }}                      | ${undefined}         | ${'scheduled_payment'}        | ${['goToCourseDetails', 7]}
    ${'draw to come'}          | ${{ ...course, isWaitingList: true, idActivity: 8, courseDrawStatus: CourseDrawStatus.PENDING }}  | ${'drawPending'}     | ${undefined}                  | ${['goToCourseDetails', 8]}
    ${'lost draw'}             | ${{ ...course, isWaitingList: true, idActivity: 8, courseDrawStatus: CourseDrawStatus.FINISHED }} | ${'inWaitingList'}   | ${undefined}                  | ${['goToCourseDetails', 8]}
    ${'course session'}        | ${{ type: COURSE, id: 9, isSession: true }}                                                       | ${undefined}         | ${undefined}                  | ${['goToSession', 9]}
    ${'cancelled session'}     | ${{ type: ACTIVITY, id: 9, price: 5, isCancelledSession: true }}                                  | ${'cancelled'}       | ${undefined}                  | ${['goToSession', 9]}
    ${'session under way'}     | ${{ type: ACTIVITY, id: 9, startDate: '2020-01-01', voucherName: 'Bono 10' }}                     | ${'now'}             | ${'Bono 10'}                  | ${['goToSession', 9]}
    ${'direct debit'}          | ${{ type: RESOURCE, id: 9, price: 5, status: PaidStatus.PROCESSING_SEPA }}                        | ${undefined}         | ${'booking_status.confirmed'} | ${['goToResourceBookingView', 9]}
    ${'partly paid pack'}      | ${{ type: PACK, id: 9, price: 5, status: PaidStatus.PARTIALLY_PAID }}                             | ${undefined}         | ${'partially_paid'}           | ${['goToPackBookingDetails', 9]}
  `('$what: "$badge", "$payment"', async ({ fields, badge, payment, opens: [operation, id] }) => {
    // The method's name comes from the row; the cast names one method merely to satisfy the types.
    const open = vi.spyOn(TestBed.inject(RoutingService), operation as 'goToSession').mockReturnValue();
    await show([booking(fields)]);
    expect(texts('.badge')[0]).toBe(badge);
    // Finds the payment line by its card icon and drops everything from ` processing` on, so that
    // only the payment text is compared.
    expect(texts('li:has(.fa-credit-card)')[0]?.split(' processing')[0].trim()).toBe(payment);
    find('.tap')!.click();
    // Comparing all calls at once proves a single navigation with the id as its only argument.
    expect(open.mock.calls).toEqual([[id]]);
  });
});
