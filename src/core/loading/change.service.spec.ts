import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, NOT_DONE, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import { provideCore, toaster } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { LONGEST_WAIT } from '../api/api.service';
import { DialogService } from '../feedback/dialog.service';
import { sessionIdentity } from '../storage/session-identity';
import { ChangeService } from './change.service';

const DONE = { success: ResponseStatus.SUCCESS, message: 'Booked' };
const REFUSED = { success: ResponseStatus.API_ERROR, message: 'Full' };
const lookAgain = vi.fn();

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockImplementation(lookAgain.mockReset());
});

/** `looks`: how the thing stands at each look; null: no answer. */
function run(answer: Sent, looks: (string | null)[], seconds = 0): Promise<UseCaseResult> {
  const request = async () => {
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + seconds * 1000);
    return answer;
  };
  const found = (now: string) => ({ booked: DONE, refused: REFUSED })[now] ?? null;
  return TestBed.inject(ChangeService).run({ request, look: () => of(looks.shift() ?? null), found });
}

it.each`
  what                                 | answer       | looks                    | seconds                | again      | told
  ${'an answer'}                       | ${DONE}      | ${[]}                    | ${0}                   | ${[]}      | ${DONE}
  ${'a refusal'}                       | ${REFUSED}   | ${[]}                    | ${0}                   | ${[]}      | ${REFUSED}
  ${'the answer lost'}                 | ${NO_ANSWER} | ${['booked']}            | ${0}                   | ${[]}      | ${DONE}
  ${'the request cut'}                 | ${NO_ANSWER} | ${['free', 'free']}      | ${0}                   | ${[]}      | ${NOT_DONE}
  ${'cut while the server was at it'}  | ${NO_ANSWER} | ${['free', 'booked']}    | ${0}                   | ${[]}      | ${DONE}
  ${'the look lost too'}               | ${NO_ANSWER} | ${[null, 'booked']}      | ${0}                   | ${[true]}  | ${DONE}
  ${'nobody looks again'}              | ${NO_ANSWER} | ${[null]}                | ${0}                   | ${[false]} | ${{ ...NOT_DONE, isTold: true }}
  ${'a silent server, which was slow'} | ${NO_ANSWER} | ${['free', 'booked']}    | ${LONGEST_WAIT / 1000} | ${[true]}  | ${DONE}
  ${'a silent server, with a reason'}  | ${NO_ANSWER} | ${['refused', 'booked']} | ${LONGEST_WAIT / 1000} | ${[true]}  | ${DONE}
  ${'a silent server, which did not'}  | ${NO_ANSWER} | ${['free', 'free']}      | ${LONGEST_WAIT / 1000} | ${[true]}  | ${NOT_DONE}
`('says how it ended: $what', async ({ answer, looks, seconds, again, told }) => {
  for (const one of again) lookAgain.mockResolvedValueOnce(one);
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const result = run(answer, looks, seconds);
  await vi.runAllTimersAsync();
  expect(await result).toEqual(told);
  expect(lookAgain).toHaveBeenCalledTimes(again.length);
  expect(toaster.showErrorMessage).not.toHaveBeenCalled();
});

it('asks nothing of a member who has sent nothing', async () => {
  const result = TestBed.inject(ChangeService).run({ request: null, look: () => of(null), found: () => null });
  expect(await result).toEqual({ ...NOT_DONE, isTold: true });
  expect(lookAgain).not.toHaveBeenCalled();
});

it('tells nobody who has signed in since', async () => {
  const result = run(NO_ANSWER, ['booked']);
  sessionIdentity.renew();
  expect(await result).toEqual({ success: ResponseStatus.PROCESS_CANCELLED });
});

it.each([
  ['a refusal', REFUSED, '', false, ['Full'], []],
  ['a failure without a text', { success: ResponseStatus.API_ERROR }, '', false, [undefined], []],
  ['what the member has read', TOLD, '', false, [], []],
  ['a way back', { success: ResponseStatus.PROCESS_CANCELLED }, '', false, [], []],
  ['a success by its own text', DONE, 'done', true, [], ['Booked']],
  ['a success by the text of the page', { success: ResponseStatus.SUCCESS }, 'done', true, [], ['done']],
  ['a success that shows itself', { success: ResponseStatus.SUCCESS }, '', true, [], []],
])('tells %s', (_, result, doneKey, isDone, errors, successes) => {
  expect(TestBed.inject(ChangeService).tell(result, doneKey)).toBe(isDone);
  const textsOf = ({ mock }: typeof toaster.showErrorMessage) => mock.calls.map(([text]) => text);
  expect([toaster.showErrorMessage, toaster.showSuccessMessage].map(textsOf)).toEqual([errors, successes]);
});
