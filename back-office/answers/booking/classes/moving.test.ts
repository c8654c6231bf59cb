/*
 * Signs a member in over HTTP and moves a booking between classes, asking after each try which
 * classes the member is in. The steps build on each other: the refused move must leave the booking
 * where it was, or the accepted one has nothing to move.
 */
import assert from 'node:assert/strict';
import { after, before, it } from 'node:test';
import { startBackOffice, type BackOffice } from '../../../server.ts';

const YOGA = 500;
const FULL_YOGA = 520;
const PILATES_IN_WATER = 528;

let office: BackOffice;
before(async () => {
  office = await startBackOffice();
});
after(() => office.close());

it('a booking moves to another class with room, or stays where it is', async () => {
  const send = async (method: string, path: string, params: Record<string, string | number>) => {
    // Spread last, so a request's own values win over the defaults of the same name.
    const pairs = Object.entries({ u: 'members-app', p: 'stand-in-only', app_version: '7', ...params });
    const body = new URLSearchParams(pairs.map(([key, value]) => [key, String(value)]));
    return (await fetch(`${office.address}api/${path}`, { method, body })).json();
  };
  const { data } = await send('POST', 'users/checkUser.php', { username: 'marta', password: 'marta-2027' });
  const ids = { id_application: 50441501, id_user: data.user.id_user, token: data.token };
  const move = (to: number) => send('PUT', `activities/activity-calendars/${YOGA}/move`, { ...ids, new_activity_calendar: to });
  const isIn = async (session: number): Promise<boolean> =>
    (await send('POST', 'activities/getUserActivityCalendar.php', { ...ids, id_activity_calendar: session })).data
      .activity_calendar.user_info.user_attending;

  assert.equal((await move(FULL_YOGA)).error, 6);
  assert.deepEqual([await isIn(YOGA), await isIn(FULL_YOGA)], [true, false]);
  assert.equal((await move(PILATES_IN_WATER)).status, 200);
  assert.deepEqual([await isIn(YOGA), await isIn(PILATES_IN_WATER)], [false, true]);
  // The path still names the class the member has just left, so there is no place to give up and
  // the answer is 4.
  assert.equal((await move(PILATES_IN_WATER)).error, 4);
});
