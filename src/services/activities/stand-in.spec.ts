import { TestBed } from '@angular/core/testing';
import { readRecord } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { PaymentItemType, paymentRequestKeys } from '@app/models/payment/payment-item-type';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { type BuiltReply, expectSoundRecords, signInAtStandIn, startStandIn } from '@app/testing/stand-in';
import { describe, expect, it } from 'vitest';
import { SessionBuilder } from './session.builder';

const HALF_PRICE = { id: 2, percentageDiscount: 50 };

startStandIn();

async function signIn(username: string) {
  const member = await signInAtStandIn(username);
  const readClass = async (id: number) => {
    const reply = await member.ask('activities/getUserActivityCalendar.php', { id_activity_calendar: id });
    const row = reply['data'].activity_calendar;
    const builder = TestBed.inject(SessionBuilder);
    return row.user_info.user_attending
      ? builder.buildActivitySessionAttendedFromApi(row, [])
      : builder.buildActivitySessionOptionFromApi(row, []);
  };
  const readClasses = async (): Promise<number[]> => {
    const days = [0, 14].map((day) => {
      const date = new Date();
      date.setDate(date.getDate() + day);
      return `${date.getDate()}-${date.getMonth() + 1}-${date.getFullYear()}`;
    });
    const reply = await member.ask('activities/getActivitiesCalendar.php', { start_timestamp: days[0], end_timestamp: days[1] });
    return reply['data'].activities_calendar.map((entry: Reply) => entry['id_activity_calendar']);
  };
  return { ...member, readClass, readClasses };
}

describe('the records say what the servers do', () => {
  it.each(['emma', 'marta', 'hugo', 'leo', 'sara'])('when %s books every class there is', async (username) => {
    const { ask, readClass, readClasses } = await signIn(username);
    let joined = 0;
    let discount: typeof HALF_PRICE | null = HALF_PRICE;
    for (const id of await readClasses()) {
      const option = await readClass(id);
      if (!(option instanceof ActivitySessionOption)) continue;
      const [joins, waits] = [option.canJoin(), option.canJoinToWaitingList()];
      for (let guest = 0; joins && guest < 3; guest++) option.addGuest();
      const hasDiscount = discount !== null && option.nGuests > 0 && option.canInsertDiscount(true);
      if (hasDiscount) option.applyDiscount(discount!);
      const params = {
        id_activity_calendar: id,
        n_guests: option.nGuests,
        ...(hasDiscount && { disCode: HALF_PRICE.id }),
        ...Object.fromEntries(option.formFields.map(({ name, values }) => [`form_data[${name}]`, values[0]?.valueText ?? 'x'])),
      };
      const hasJoined = !(await ask('activities/bookActivityCalendar.php', params))['error'];
      const hasWaited = !hasJoined && !(await ask('activities/bookWaitingActivityCalendar.php', params))['error'];
      expect([option.name, id, hasJoined, hasWaited]).toEqual([option.name, id, joins, waits]);
      if (!hasJoined) continue;
      joined += 1;
      if (hasDiscount) discount = null;
      expect(await readClass(id)).toMatchObject({ price: option.price, nGuests: option.nGuests });
    }
    expect(joined > 0).toBe(username !== 'sara');
  });

  it('when a member leaves classes in time or late', async () => {
    const { ask, pageFor, total, readClass, readClasses } = await signIn('nuria');
    let left = 0;
    for (const id of await readClasses()) {
      const booked = await readClass(id);
      // What a bank is collecting can't be paid back, which only the server knows.
      if (!(booked instanceof ActivitySessionAttended) || booked.isPaymentProcessingSepa()) continue;
      const price = booked.lateCancellation?.price ?? 0;
      const item = { id, price, type: PaymentItemType.ACTIVITY_LATE_CANCELLATION };
      const fee = (await total(pageFor(paymentRequestKeys([item])))) || 0;
      const mayPay = booked.canCancelWithLateCancellationPayment() || booked.canCancelWithLateCancellationPaymentOrSlot();
      expect([booked.name, id, fee]).toEqual([booked.name, id, mayPay ? booked.lateCancellation!.price : 0]);
      const hasLeft = !(await ask('activities/leaveActivityCalendar.php', { id_activity_calendar: id }))['error'];
      const isOpen = !booked.hasSessionStarted(new Date());
      expect([booked.name, id, hasLeft]).toEqual([booked.name, id, isOpen && booked.canCancelWithoutLateCancellationPayment()]);
      left += Number(hasLeft);
    }
    expect(left).toBeGreaterThan(0);
  });
});

const one = (build: (row: Reply) => unknown) => (value: unknown) => {
  const row = readRecord(value);
  return row && build(row);
};
const builder = () => TestBed.inject(SessionBuilder);

it.each<BuiltReply>([
  [
    'activities/getUserActivityCalendar.php',
    { id_activity_calendar: 526 },
    'activity_calendar',
    one((row) => builder().buildActivitySessionOptionFromApi(row, [])),
  ],
  [
    'activities/getUserActivityCalendar.php',
    { id_activity_calendar: 548 },
    'activity_calendar',
    one((row) => builder().buildActivitySessionAttendedFromApi(row, [])),
  ],
])('%s %j gives a sound record with any one member missing or odd', expectSoundRecords);
