import assert from 'node:assert/strict';
import { after, afterEach, before, beforeEach, describe, it, mock } from 'node:test';
import { dayText, at } from '../../dates.ts';
import { startBackOffice, type BackOffice } from '../../server.ts';

let office: BackOffice;

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any;
type Params = Record<string, string | number>;

async function send(method: string, path: string, params: Params): Promise<Reply> {
  const all = { u: 'members-app', p: 'stand-in-only', app_version: '7', ...params };
  const body = new URLSearchParams(Object.entries(all).map(([key, value]) => [key, String(value)]));
  const address = `${office.address}api/${path}`;
  const response = method === 'POST' ? await fetch(address, { method, body }) : await fetch(`${address}?${body}`, { method });
  return response.json();
}

/** Signs in and gives the ways in which that member asks, books and pays. */
async function signIn(username: string) {
  const { data } = await send('POST', 'users/checkUser.php', { username, password: `${username}-2027` });
  const id = data.user.id_user;
  const ids = { id_application: 50441501, id_user: id, action_by: id };
  const ask = (path: string, params: Params = {}, method = 'POST') =>
    send(method, path, { ...ids, token: data.token, ...params });
  return {
    id,
    ask,
    session: async (session: number) =>
      (await ask('activities/getUserActivityCalendar.php', { id_activity_calendar: session })).data.activity_calendar,
    join: (session: number, params: Params = {}) =>
      ask('activities/bookActivityCalendar.php', { id_activity_calendar: session, n_guests: 0, ...params }),
    wait: (session: number) => ask('activities/bookWaitingActivityCalendar.php', { id_activity_calendar: session }),
    leave: (session: number) => ask('activities/leaveActivityCalendar.php', { id_activity_calendar: session }),
    credit: async (): Promise<number> => (await ask('users/getUser.php')).data.user.credit,
    voucherUses: async (): Promise<number> => (await ask('users/getUserVouchers.php')).data.user_vouchers[0].remaining_slots,
    pay: async (item: string): Promise<boolean> => {
      const address = `${office.address}payments/preparePayments.php?&id_application=50441501&id_user=${id}&${item}`;
      return ((await (await fetch(address, { method: 'POST' })).json()) as Reply).paid;
    },
  };
}

before(async () => {
  office = await startBackOffice();
});
after(() => office.close());
afterEach(() => mock.timers.reset());
beforeEach(async () => {
  await fetch(`${office.address}__control`, { method: 'POST', body: '{"reset": true}' });
});

describe('classes', () => {
  it('refuse more people than they hold, and pass a place on to who waits', async () => {
    const [marta, emma, leo, hugo] = await Promise.all(['marta', 'emma', 'leo', 'hugo'].map(signIn));
    const pilates = 549;
    for (const member of [marta, emma, leo]) assert.equal((await member.join(pilates)).status, 200);
    assert.equal((await hugo.join(pilates)).error, 6);
    assert.equal((await hugo.session(pilates)).user_info.can_join, true);
    assert.equal((await hugo.wait(pilates)).status, 200);
    assert.equal((await hugo.session(pilates)).user_info.user_waiting, true);

    // It is late, and somebody needs the place: it costs the fee.
    assert.equal((await marta.leave(pilates)).error, 3);
    const { late_cancellations, user_info: place } = await marta.session(pilates);
    assert.equal(place.user_attending, true);
    assert.equal(await marta.pay(`activity_late_cancellation[${pilates}]=${late_cancellations.price}`), true);
    assert.equal((await marta.session(pilates)).user_info.user_attending, false);
    const { user_info, n_inscribed } = await hugo.session(pilates);
    assert.deepEqual([user_info.user_attending, user_info.user_waiting, n_inscribed], [true, false, 6]);
  });

  it('give the use of a voucher back, unless they are left too late', async () => {
    const marta = await signIn('marta');
    const uses = await marta.voucherUses();
    for (const [aquagym, left] of [
      [528, uses],
      [547, uses - 1],
    ]) {
      await marta.join(aquagym);
      assert.equal(await marta.voucherUses(), uses - 1);
      assert.equal((await marta.leave(aquagym)).status, 200);
      assert.equal(await marta.voucherUses(), left);
    }
  });

  it('give money back as credit', async () => {
    const marta = await signIn('marta');
    const credit = await marta.credit();
    await marta.join(545, { n_guests: 1, disCode: 2 });
    assert.equal((await marta.session(545)).total_due_to_pay, 3.25 + 5);
    assert.equal(await marta.pay('activity[545]=8.25'), true);
    await marta.leave(545);
    assert.equal(await marta.credit(), credit + 8.25);
  });

  const refusals: [why: string, session: number, params: Params, error: number][] = [
    ['more guests than allowed', 545, { n_guests: 3 }, 25],
    ['less than no guests', 545, { n_guests: -1 }, 25],
    ['a bike that is taken', 522, { id_equipment: 5 }, 26],
    ['a discount that has ended', 545, { disCode: 3 }, 27],
    ['a form without what it must know', 526, { 'form_data[alergias]': 'no' }, 13],
    ['a place held for another', 523, {}, 37],
    ['another booking at that time', 1028, {}, 9],
    ['a class that was cancelled', 525, {}, 4],
  ];
  for (const [why, session, params, error] of refusals) {
    it(`change nothing when they refuse ${why}`, async () => {
      const marta = await signIn('marta');
      const state = async () => [(await marta.session(session)).n_inscribed, await marta.voucherUses(), await marta.credit()];
      const before = await state();
      assert.equal((await marta.join(session, params)).error, error);
      assert.deepEqual(await state(), before);
    });
  }
});

describe('courts', () => {
  const date = dayText(at(2));
  const slot = { id_category: 31, id_facility: 41, date, from: '09:30', to: '11:00', id_calendar_slot: 1 };
  const players = (...ids: number[]): Params =>
    Object.fromEntries(ids.map((id, row) => [`users_on_booking[${row}][id_user]`, id]));

  it('are booked once, shared among their players and cancelled by who booked them', async () => {
    const [marta, emma, hugo] = await Promise.all(['marta', 'emma', 'hugo'].map(signIn));
    const booked = await marta.ask('bookings/setBooking.php', {
      ...slot,
      ...players(marta.id, emma.id),
      'users_on_booking[0][n_guests]': 1,
    });
    const { id_booking } = booked.booking_data;
    const read = async () => (await marta.ask('bookings/getBooking.php', { id_booking })).data.booking[0];
    const rows = (await read()).users_on_booking;
    assert.deepEqual(
      rows.map((row: Reply) => [row.hosted_by, row.price]),
      [
        [marta.id, 10],
        [emma.id, 5],
        [marta.id, 5],
      ],
    );
    assert.equal((await hugo.ask('bookings/setBooking.php', { ...slot, ...players(hugo.id) })).error, 5);
    assert.equal((await hugo.ask('bookings/getBooking.php', { id_booking })).data.error, 2);
    const refused = await emma.ask('bookings/deleteBooking.php', { id_booking });
    assert.deepEqual([refused.error, refused.owner_full_name], [5, 'Marta Soler Vidal']);

    const credit = await marta.credit();
    assert.equal(
      await marta.pay(rows.map((row: Reply) => `bookings[${id_booking}][${row.id_user}]=${row.price}`).join('&')),
      true,
    );
    await marta.ask('bookings/deleteBooking.php', { id_booking });
    assert.deepEqual([(await read()).cancelled, await marta.credit()], [true, credit + 20]);
  });

  it('are refused to too many, too early, and to who has booked enough', async () => {
    const marta = await signIn('marta');
    const book = async (params: Params) => (await marta.ask('bookings/setBooking.php', { ...slot, ...params })).error;
    assert.equal(await book({ ...players(marta.id), 'users_on_booking[0][n_guests]': 4 }), 6);
    assert.equal(await book({ date: dayText(at(20)) }), 20);
    assert.equal(await book({}), undefined);
    assert.equal(await book({ from: '12:30', to: '14:00' }), undefined);
    assert.equal(await book({ from: '15:30', to: '17:00' }), 10);
  });

  it('are free again when one player does not pay in time, and the others get their money back', async () => {
    const marta = await signIn('marta');
    const credit = await marta.credit();
    const guest = { 'users_on_booking[0][n_guests]': 1 };
    const { booking_data } = await marta.ask('bookings/setBooking.php', { ...slot, ...players(marta.id), ...guest });
    const id = booking_data.id_booking;
    assert.equal(await marta.pay(`bookings[${id}][${marta.id}]=15`), true);
    mock.timers.enable({ apis: ['Date'], now: Date.now() + 21 * 60_000 });
    const later = await signIn('marta');
    const { cancelled, reason } = (await later.ask('bookings/getBooking.php', { id_booking: id })).data.booking[0];
    assert.deepEqual([cancelled, reason, await later.credit()], [true, 3, credit + 15]);
  });

  it('keep players who have paid', async () => {
    const marta = await signIn('marta');
    const change = (...ids: number[]) => marta.ask('bookings/modifyUsersInBooking.php', { id_booking: 500, ...players(...ids) });
    const names = async () =>
      (await marta.ask('bookings/getBooking.php', { id_booking: 500 })).data.booking[0].users_on_booking.map(
        (row: Reply) => row.id_user,
      );
    assert.equal((await change(1201, 1202)).error, 7);
    assert.deepEqual(await names(), [1201, 1202, 1203]);
    assert.equal((await change(1201, 1203, 1212)).error, undefined);
    assert.deepEqual(await names(), [1201, 1203, 1212]);
  });
});

describe('courses', () => {
  it('let in who has the code; when they are full, the others wait', async () => {
    const marta = await signIn('marta');
    const course = async (id: number) => (await marta.ask('activities/getUserCourse.php', { id_course: id })).data.course;
    const join = (id: number, params: Params = {}) => marta.ask('activities/joinCourse.php', { id_course: id, ...params });
    assert.equal((await join(75, { pre_registration_code: 'talvo-26' })).error, 9);
    assert.equal((await course(75)).is_user_attending, false);
    assert.equal((await join(75, { pre_registration_code: 'talvo-27' })).data.joined, true);
    assert.equal((await join(74)).error, 5);
    assert.equal((await marta.ask('activities/joinWaitingCourse.php', { id_course: 74 })).data.joined, true);
    assert.equal((await course(74)).waiting_list_position, 2);
  });
});

it('payments that the centre collects itself cannot be made twice', async () => {
  const nuria = await signIn('nuria');
  for (const item of [
    'activity[543]=14',
    'course[81]=80',
    'course[83]=80',
    'bookings[544][1217]=12',
    'pack_booking_deposits[542]=68',
  ]) {
    assert.equal(await nuria.pay(item), false, item);
  }
  const [voucher] = (await nuria.ask('users/getUserVouchers.php')).data.user_vouchers;
  const withVoucher = { id_activity_calendar: 543, id_voucher_user: voucher.id_voucher_user };
  assert.equal((await nuria.ask('payments/payWithVoucher.php', withVoucher)).error, 19);
  assert.equal(await nuria.pay('course[84]=80&course[84]=80'), true);
  const { course } = (await nuria.ask('activities/getUserCourse.php', { id_course: 84 })).data;
  assert.equal(course.total_paid, 80);
});

it('the shop sells no more than it has, nor more than one member may buy', async () => {
  const marta = await signIn('marta');
  const line = (kind: string, row: number, id: number, quantity: number): string =>
    `${kind}[${row}][id]=${id}&${kind}[${row}][quantity]=${quantity}`;
  const [racket, ticket] = [842, 867];
  assert.equal(await marta.pay(`${line('pos_items', 0, racket, 2)}&${line('pos_items', 1, racket, 2)}`), false);
  assert.equal(await marta.pay(line('pos_items', 0, racket, 3)), true);
  assert.equal(await marta.pay(line('pos_items', 0, racket, 1)), false);
  assert.equal(await marta.pay(line('tickets', 0, ticket, 4)), false);
  assert.equal(await marta.pay(line('tickets', 0, ticket, 3)), true);
  const conditions = await marta.ask('users/getTicketPurchaseConditionsForUser.php', { id_ticket: ticket });
  assert.equal(conditions.data.max_user_purchase, 0);
  // One line that cannot be sold refuses the whole cart.
  const [drink, soldAtCenter] = [845, 882];
  assert.equal(await marta.pay(`${line('pos_items', 0, drink, 1)}&${line('tickets', 1, soldAtCenter, 1)}`), false);
  assert.equal(await marta.pay(line('pos_items', 0, drink, 1)), true);
});

it('a payment of whatever kind appears among the receipts', async () => {
  const marta = await signIn('marta');
  const concepts = async (): Promise<string[]> =>
    (await marta.ask('users/getUserReceipts.php')).data.receipts.map(({ concept }: { concept: string }) => concept);
  for (const [item, concept] of [
    ['activity[500]=6.5', 'Yoga suave'],
    ['pos_items[0][id]=843&pos_items[0][quantity]=2', '2 × Camiseta Talvo'],
    ['pending_payment[404]=21', 'Cuota completa'],
  ]) {
    assert.equal(await marta.pay(item), true);
    assert.equal((await concepts())[0], concept);
  }
});

describe('packs', () => {
  it('take their class and their court off the market, at the price of the server', async () => {
    const [marta, emma] = await Promise.all(['marta', 'emma'].map(signIn));
    const day = 3;
    const session = (await marta.ask('packs/pack/53/activities/availability', { date: dayText(at(day)), num_guests: 3 }, 'GET'))
      .data.activities[0].activities_calendar[0];
    const pack = {
      id_pack: 53,
      date: dayText(at(day)),
      num_users: 3,
      price: 0.01,
      activities: JSON.stringify([{ id_activity_calendar: session.id_activity_calendar, num_users: 3 }]),
      facilities: JSON.stringify([{ id_facility: 43, num_users: 3, start_time: '12:00' }]),
      pos_items: '[]',
    };
    const [court] = JSON.parse(pack.facilities);
    const twice = { ...pack, facilities: JSON.stringify([court, court]) };
    assert.equal((await marta.ask('packs/booking', twice)).data.error, 24);
    const { data } = await marta.ask('packs/booking', pack);
    assert.equal((await marta.ask(`packs/booking/${data.id_booking}`, {}, 'GET')).data.amount, 3 * 7 + 12);
    assert.equal((await emma.ask('packs/booking', pack)).data.error, 6);
    assert.equal((await marta.ask('packs/booking', pack)).data.error, 24);
    assert.equal((await marta.session(session.id_activity_calendar)).guests_in_booking, 2);
    assert.equal((await marta.leave(session.id_activity_calendar)).error, 5);
  });
});
