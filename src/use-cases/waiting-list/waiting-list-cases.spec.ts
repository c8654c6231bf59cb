import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import { answer, provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { NO_STANDING } from '@app/models/sessions/activity-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import type { UserSession } from '@app/services/activities/sessions.service';
import { MoveActivityCase } from './move-activity.case';
import { PayWithVoucherCase } from './pay-with-voucher.case';
import { SkipWaitingListCase } from './skip-waiting-list.case';

const { API_ERROR, SUCCESS } = ResponseStatus;
type Found = SkipWaitingListCase['found'];
const offered = (waiting: boolean) => ActivitySessionOption.of({ userInfo: { ...NO_STANDING, canJoin: true, waiting } });

it.each<[string, UserSession | false, boolean[]]>([
  ['is still offered', offered(true), [false, false, false]],
  ['is offered to the next one', offered(false), [true, false, false]],
  ['is taken, not paid', ActivitySessionAttended.of({ totalDueToPay: 8 }), [false, true, false]],
  ['is taken and paid', ActivitySessionAttended.of({}), [false, true, true]],
  ['is in a class that is gone', false, [false, false, false]],
])('tells by a place that %s what a lost answer would have said', (_, now, done) => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const cases = [SkipWaitingListCase, MoveActivityCase, PayWithVoucherCase].map((one) => TestBed.inject<{ found: Found }>(one));
  expect(cases.map((one) => one.found(now))).toEqual(done.map((isDone) => (isDone ? { success: SUCCESS } : null)));
});

describe.each([
  {
    name: 'giving a place away',
    run: () => TestBed.inject(SkipWaitingListCase).execute(12),
    path: 'activities/activity-calendars/12/waiting-lists/skip',
    sent: {},
  },
  {
    name: 'changing to another session',
    run: () => TestBed.inject(MoveActivityCase).execute(12, 15),
    path: 'activities/activity-calendars/12/move',
    sent: { new_activity_calendar: '15' },
  },
  {
    name: 'paying with a voucher',
    run: () => TestBed.inject(PayWithVoucherCase).execute(12, 861),
    path: 'payments/payWithVoucher.php',
    sent: { action_by: '3', id_activity_calendar: '12', id_voucher_user: '861', type_of_payment: 'all' },
  },
])('$name', ({ run, path, sent }) => {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    TestBed.inject(TranslateService).setTranslation('en', { 'error.6': 'Full' });
    TestBed.inject(TranslateService).use('en');
    signIn();
  });

  it.each([
    [{ status: 200 }, { success: SUCCESS }],
    [
      { status: 400, error: 6 },
      { success: API_ERROR, message: 'Full' },
    ],
    [null, NO_ANSWER],
  ])('with the answer %j', async (reply, expected) => {
    const result = run();
    expect(answer(path, reply, reply ? 200 : 500)).toMatchObject(sent);
    expect(await result).toMatchObject(expected);
  });
});
