/*
 * Checks the app's builders and records against a back-office server that runs as a child process.
 * The first group signs members in, lets the records predict what can be booked, left or paid,
 * sends the matching requests and compares the outcome. The second group takes replies of that
 * server, changes one member at a time and expects each builder to give a usable record still. All
 * tests share one server process, whose state is reset before each of them.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { PayUpcomingBookingCase } from '@app/use-cases/pay-upcoming-booking.case';
import { UserDetails } from './accounts/user-details';
import { UserDetailsBuilder } from './accounts/user-details.builder';
import { BookingType } from './bookings/booking-type';
import { PastBookingBuilder } from './bookings/past-booking.builder';
import { UpcomingBookingBuilder } from './bookings/upcoming-booking.builder';
import { AppDataBuilder } from './center/app-data.builder';
import { ResponseStatus } from './common/enumerations';
import { readList, readRecord } from './common/read';
import type { Reply } from './common/reply';
import { UserCourseBuilder } from './courses/user-course.builder';
import { PackBuilder } from './packs/pack.builder';
import { PaidStatus } from './payment/paid-status';
import { PaymentItemType, paymentRequestKeys, type PreparePaymentItem } from './payment/payment-item-type';
import { ResourceBookingBuilder } from './resources/resource-booking.builder';
import { ActivitySessionAttended } from './sessions/activity-session-attended';
import { ActivitySessionOption } from './sessions/activity-session-option';
import { SessionBuilder } from './sessions/session.builder';

/**
 * Goes along with each request of send. A parameter of the same name would win, because it is
 * spread later.
 */
const APP = { u: 'members-app', p: 'stand-in-only', app_version: '7' };
const CENTER = 50441501;
/**
 * The server gets only the id, while the record gets the whole object, so both must describe the
 * same discount.
 */
const HALF_PRICE = { id: 2, percentageDiscount: 50 };

let office: ChildProcess;
/**
 * Ends with a slash, which the pattern in beforeAll demands, so paths are appended without one.
 */
let site: string;

beforeAll(async () => {
  office = spawn(process.execPath, ['back-office/server.ts', '0'], { stdio: ['ignore', 'pipe', 'inherit'] });
  // The first output must contain the address; otherwise the pattern finds nothing and the setup
  // fails before any test.
  const [greeting] = await once(office.stdout!, 'data');
  site = /http:\S+\//.exec(String(greeting))![0];
  // Lets later output flow away unread, since a pipe that fills up could stall the server.
  office.stdout!.resume();
});
afterAll(() => void office.kill());
beforeEach(() => fetch(`${site}__control`, { method: 'POST', body: '{"reset": true}' }));

/**
 * A GET carries the pairs in its query, other methods carry them as a form body. Values pass
 * through String, so null would arrive as the text "null"; leave such a parameter out instead.
 */
async function send(path: string, params: object, method: string): Promise<Reply> {
  const pairs = new URLSearchParams(Object.entries({ ...APP, ...params }).map(([key, value]) => [key, String(value)]));
  const address = `${site}api/${path}`;
  return (
    await fetch(method === 'GET' ? `${address}?${pairs}` : address, method === 'GET' ? {} : { method, body: pairs })
  ).json();
}

/** Signs in at the stand-in. Gives what the member's app reads, asks and pays there. */
async function signIn(username: string) {
  const { data } = await send('users/checkUser.php', { username, password: `${username}-2027` }, 'POST');
  const idUser: number = data.user.id_user;
  const ids = { id_application: CENTER, id_user: idUser, action_by: idUser };
  // The parameters come last and may therefore replace an id or the token. The reply is returned
  // whole: callers look at its error or data themselves.
  const ask = (path: string, params = {}, method = 'POST') => send(path, { ...ids, token: data.token, ...params }, method);
  // Takes the items as the payment service's prepare method does, so that the payment test can put
  // it in that method's place.
  const pageFor = (items: readonly PreparePaymentItem[]): string => {
    const params = { id_application: CENTER, id_user: idUser, ...paymentRequestKeys(items) };
    // Each pair brings its own ampersand, so the query starts with "?&".
    return `${site}payments/preparePayments.php?${Object.entries(params)
      .map(([key, value]) => `&${key}=${value}`)
      .join('')}`;
  };
  /** What the payment page takes. */
  const total = async (page: string): Promise<number> =>
    Number(/class="total">.*?([\d,]+)/.exec(await (await fetch(page)).text())?.[1].replace(',', '.'));
  // Must run before the first inject of a test, because TestBed can't be configured once it has
  // created something. The translator gives back the key itself, and the session knows nothing but
  // the member's id.
  TestBed.configureTestingModule({
    providers: [
      { provide: ApplicationService, useValue: { getApplicationData: () => of(null) } },
      { provide: CenterPlaces, useValue: { getResources: () => of([]) } },
      {
        provide: LoggedSessionService,
        useValue: { getMyIds: () => ({ idUser }), getMyDetails: () => UserDetails.of({ idUser }) },
      },
      { provide: TranslateService, useValue: { instant: (key: string) => key } },
    ],
  });
  // The server's user_attending flag decides which record is built. The tests tell the two apart
  // with instanceof.
  const readClass = async (id: number) => {
    const row = (await ask('activities/getUserActivityCalendar.php', { id_activity_calendar: id }))['data'].activity_calendar;
    const builder = TestBed.inject(SessionBuilder);
    return row.user_info.user_attending
      ? builder.buildActivitySessionAttendedFromApi(row, [])
      : builder.buildActivitySessionOptionFromApi(row, []);
  };
  const readClasses = async (): Promise<number[]> => {
    // Today and the day two weeks later. setDate carries over the end of a month: the 25th of
    // January plus 14 is day 39, which becomes the 8th of February. Months count from 0, hence the
    // 1 added.
    const days = [0, 14].map((day) => {
      const date = new Date();
      date.setDate(date.getDate() + day);
      return `${date.getDate()}-${date.getMonth() + 1}-${date.getFullYear()}`;
    });
    const reply = await ask('activities/getActivitiesCalendar.php', { start_timestamp: days[0], end_timestamp: days[1] });
    return reply['data'].activities_calendar.map((entry: Reply) => entry['id_activity_calendar']);
  };
  return { ask, pageFor, total, readClass, readClasses };
}

describe('the records say what the servers do', () => {
  it.each(['emma', 'marta', 'hugo', 'leo', 'sara'])('when %s books every class there is', async (username) => {
    const { ask, readClass, readClasses } = await signIn(username);
    let joined = 0;
    let discount: typeof HALF_PRICE | null = HALF_PRICE;
    // One class after the other, and each read afresh, because a booking just made can change what
    // the next class allows.
    for (const id of await readClasses()) {
      const option = await readClass(id);
      if (!(option instanceof ActivitySessionOption)) continue;
      // Asked before guests are added and before anything is sent, so both are predictions.
      const [joins, waits] = [option.canJoin(), option.canJoinToWaitingList()];
      // Tries three guests, but the request uses option.nGuests, so the record's own count is what
      // gets tested.
      for (let guest = 0; joins && guest < 3; guest++) option.addGuest();
      const hasDiscount = discount !== null && option.nGuests > 0 && option.canInsertDiscount(true);
      if (hasDiscount) option.applyDiscount(discount!);
      // Each form field is answered with its first offered value, or with "x" when it offers none.
      const params = {
        id_activity_calendar: id,
        n_guests: option.nGuests,
        ...(hasDiscount && { disCode: HALF_PRICE.id }),
        ...Object.fromEntries(option.formFields.map(({ name, values }) => [`form_data[${name}]`, values[0]?.valueText ?? 'x'])),
      };
      const hasJoined = !(await ask('activities/bookActivityCalendar.php', params))['error'];
      // The waiting list is tried only after a refused booking. A class that was joined thus gives
      // false here, and the record must not offer both ways at once.
      const hasWaited = !hasJoined && !(await ask('activities/bookWaitingActivityCalendar.php', params))['error'];
      // Name and id stand on both sides only to show in a failure which class it was.
      expect([option.name, id, hasJoined, hasWaited]).toEqual([option.name, id, joins, waits]);
      if (!hasJoined) continue;
      joined += 1;
      // The discount is spent with the first accepted booking that used it; later classes are
      // booked without it.
      if (hasDiscount) discount = null;
      // Read again from the server, the class must show the price that the record had worked out
      // with guests and discount.
      expect(await readClass(id)).toMatchObject({ price: option.price, nGuests: option.nGuests });
    }
    // For sara every class must be refused; each of the others must get into at least one.
    expect(joined > 0).toBe(username !== 'sara');
  });

  it('when a member leaves classes in time or late', async () => {
    const { ask, pageFor, total, readClass, readClasses } = await signIn('nuria');
    for (const id of await readClasses()) {
      const booked = await readClass(id);
      // What a bank is collecting can't be paid back, which only the server knows.
      if (!(booked instanceof ActivitySessionAttended) || booked.isPaymentProcessingSepa()) continue;
      // The item says 0, so a fee found on the page can't have come from the item's own price.
      const item = { id, price: 0, type: PaymentItemType.ACTIVITY_LATE_CANCELLATION };
      // A page without an amount gives NaN, which becomes 0 here. The page is read before the
      // member leaves, while the booking still exists.
      const fee = (await total(pageFor([item]))) || 0;
      const mayPay = booked.canCancelWithLateCancellationPayment() || booked.canCancelWithLateCancellationPaymentOrSlot();
      expect([booked.name, id, fee]).toEqual([booked.name, id, mayPay ? booked.lateCancellation!.price : 0]);
      const hasLeft = !(await ask('activities/leaveActivityCalendar.php', { id_activity_calendar: id }))['error'];
      const isOpen = !booked.hasSessionStarted(new Date());
      // The fee was only looked up, never paid, so leaving must succeed just where no late payment
      // is due and the class hasn't started.
      expect([booked.name, id, hasLeft]).toEqual([booked.name, id, isOpen && booked.canCancelWithoutLateCancellationPayment()]);
    }
  });

  it.each(['marta', 'nuria'])('when %s pays a booking in each way that it offers', async (username) => {
    const { ask, pageFor, total } = await signIn(username);
    const payments = {
      prepareBookingOnlinePayments: pageFor,
      // Instead of paying, notes the amount on the page and reports success, so that the use case
      // carries on as after a real payment.
      payOnline: async (page: string) => {
        paid.push(await total(page));
        return { success: ResponseStatus.SUCCESS };
      },
    };
    // Declared below the function that fills it, which works because payOnline runs only in the
    // loop further down.
    const paid: number[] = [];
    // Has to come before the injects below, or they could already hold the real service.
    TestBed.overrideProvider(PaymentsService, { useValue: payments });
    const builder = TestBed.inject(UpcomingBookingBuilder);
    const packBuilder = TestBed.inject(PackBuilder);
    const { id_user } = (await ask('users/getUser.php'))['data'].user;
    const bookings = [
      ...(await builder.buildActivityAndCourseBookings(
        (await ask('users/getActivities.php'))['data'].activities,
        BookingType.ACTIVITY,
      )),
      ...(await builder.buildFutureCourses((await ask('users/getCourses.php'))['data'].courses)),
      ...builder.buildUpcomingResourceBookingFromApi((await ask('users/getBookings.php'))['data'].bookings),
      ...(await packBuilder.buildUpcomingPackBookings(
        packBuilder.buildPackBookings((await ask(`packs/user/${id_user}/bookings`, {}, 'GET'))['data']),
      )),
    ];
    const asked: number[] = [];
    for (const booking of bookings) {
      // A booking without payment options is tried once as it is, through the single null.
      for (const choice of booking.paymentInfo?.paymentOptions ?? [null]) {
        const chosen = choice
          ? booking.copy({ paymentInfo: { ...booking.paymentInfo!, selectedPaymentOptions: choice } })
          : booking;
        // Awaited one by one, so that paid and asked grow in the same order and can be compared as
        // lists.
        if (await TestBed.inject(PayUpcomingBookingCase).execute([chosen])) asked.push(chosen.getBookingPrice());
      }
    }
    // Without this, two empty lists would agree and the test would prove nothing.
    expect(paid.length).toBeGreaterThan(2);
    expect(paid).toEqual(asked);
    expect(bookings.filter(({ status }) => status === PaidStatus.PROCESSING_SEPA).some((one) => one.canPayBooking())).toBe(false);
  });
});

describe('a reply with any one member missing or odd', () => {
  // Mixes kinds on purpose: whatever a member should be, several of these are of another kind.
  const ODD = [undefined, null, '', '0', 0, -1, 99, true, 'text', [], [null], {}, '0000-00-00 00:00:00'];

  /** The reply once for each of its members and each odd value. The first two entries stand for a long list. */
  function* spoil(reply: Reply, path: string[] = []): Generator<[what: string, reply: Reply]> {
    const part = path.reduce((value, name) => value[name], reply);
    if (typeof part !== 'object' || part === null) return;
    // For { name: { a: 1, b: [5, 6, 7] } } the members are name, a, b and the first two entries of
    // b. With 13 odd values each, that makes 65 replies.
    for (const name of Object.keys(part).slice(0, Array.isArray(part) ? 2 : undefined)) {
      for (const odd of ODD) {
        // A fresh copy each time keeps every other member as the server sent it, so a failure
        // points to one cause.
        const copy = structuredClone(reply);
        path.reduce((value, step) => value[step], copy)[name] = odd;
        yield [`${[...path, name].join('.')} is ${JSON.stringify(odd)}`, copy];
      }
      // Goes down the untouched reply, not the copy.
      yield* spoil(reply, [...path, name]);
    }
  }

  /** Without numbers that are none and texts that only a programmer would write. */
  function isSound(value: unknown): boolean {
    if (typeof value === 'number') return Number.isFinite(value);
    if (typeof value === 'string') return !/undefined|NaN|\[object/.test(value);
    // Other kinds, undefined among them, count as sound. A record that refers back to itself would
    // never come to an end here.
    return typeof value !== 'object' || value === null || Object.values(value).every(isSound);
  }

  // For builders of a single record. When readRecord gives nothing, that becomes the result and
  // the builder isn't called.
  const one = (build: (entry: Reply) => unknown) => (value: unknown) => {
    const entry = readRecord(value);
    return entry && build(entry);
  };
  /** What the device keeps must be readable there; a member whose record isn't is signed out. */
  const kept = (record: object) => JSON.parse(JSON.stringify(record));
  const restoreUser = (user: Reply) =>
    TestBed.inject(CacheBuilder).buildMyDetails(kept(UserDetailsBuilder.buildFromApi(user, false)));
  // Looked up at each call, because the table below is set up before signIn has configured
  // TestBed.
  const sessions = () => TestBed.inject(SessionBuilder);
  const upcoming = () => TestBed.inject(UpcomingBookingBuilder);
  const past = () => TestBed.inject(PastBookingBuilder);

  // Each row names the request, the member of its data to spoil and the builder that gets the
  // spoilt value.
  it.each<[path: string, params: object, name: string, build: (value: unknown) => unknown]>([
    [
      'application/getApplication.php',
      {},
      'application',
      one((center) => TestBed.inject(CacheBuilder).buildAppData(kept(new AppDataBuilder().buildFromApi(center)))),
    ],
    ['users/getUser.php', {}, 'user', one(restoreUser)],
    ['users/getEditableFields.php', {}, 'fields', (list) => restoreUser({ required_fields: list })],
    [
      'activities/getUserActivityCalendar.php',
      { id_activity_calendar: 526 },
      'activity_calendar',
      one((row) => sessions().buildActivitySessionOptionFromApi(row, [])),
    ],
    [
      'activities/getUserActivityCalendar.php',
      { id_activity_calendar: 548 },
      'activity_calendar',
      one((row) => sessions().buildActivitySessionAttendedFromApi(row, [])),
    ],
    [
      'activities/getUserCourse.php',
      { id_course: 82 },
      'course',
      one((course) => TestBed.inject(UserCourseBuilder).buildCourseUserAttendedFromAPI(course)),
    ],
    [
      'bookings/getBooking.php',
      { id_booking: 542 },
      'booking',
      (list) =>
        readList(list).map((booking) => TestBed.inject(ResourceBookingBuilder).buildResourceBookingAttendedFromApi(booking)),
    ],
    [
      'users/getActivities.php',
      {},
      'activities',
      (list) => upcoming().buildActivityAndCourseBookings(list, BookingType.ACTIVITY),
    ],
    ['users/getBookings.php', {}, 'bookings', (list) => upcoming().buildUpcomingResourceBookingFromApi(list)],
    [
      'users/getCourses.php',
      {},
      'courses',
      (list) => Promise.all([upcoming().buildFutureCourses(list), past().buildPastCourses(list)]),
    ],
    ['bookings/getAllTypePastBookings.php', {}, 'bookings', (list) => past().buildPastBookingsFromApi(list)],
    ['packs/packs', {}, 'packs', (list) => TestBed.inject(PackBuilder).buildPacks(list)],
  ])('%s %j gives a sound record', async (path, params, name, build) => {
    const { ask } = await signIn('nuria');
    const reply = (await ask(path, params, path.endsWith('.php') ? 'POST' : 'GET'))['data'];
    const wrong: string[] = [];
    // Wrapped under its name so that the whole member is replaced too, not just what lies inside
    // it.
    for (const [what, spoilt] of spoil({ [name]: reply[name] })) {
      // Some builders give a promise and others a plain value; await takes both.
      const record = await build(spoilt[name]);
      // An undefined result needs its own check, since isSound lets it pass. Failures are
      // gathered, so one run lists them all.
      if (record === undefined || !isSound(record)) wrong.push(what);
    }
    expect(wrong).toEqual([]);
  });
});
