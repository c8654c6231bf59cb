import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, type Sent, TOLD } from '@app/models/common/use-case-result';
import { provideCore, signIn } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { DialogService } from '../feedback/dialog.service';
import { RoutingService } from '../navigation/routing.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { sessionIdentity } from '../storage/session-identity';
import { type NewThing, UnfinishedService } from './unfinished.service';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const [DONE, CLOSED, REFUSED] = [{ success: SUCCESS }, { success: PROCESS_CANCELLED }, { success: API_ERROR, message: 'Full' }];

let mine: number[] | null;
const thing: NewThing = { kind: 'sale', list: () => of(mine && mine.map((id) => ({ id }))), describe: ({ id }) => `${id}` };

/** `late`: what an earlier try brings meanwhile. */
const make = (result: Sent, got: number[] = [], late: number[] = [], meanwhile?: () => Promise<unknown>) =>
  TestBed.inject(UnfinishedService).make(
    thing,
    async () => {
      await meanwhile?.();
      mine = mine && [...mine, ...late, ...got];
      return result;
    },
    () => CLOSED,
    (came) => came.filter(({ id }) => got.includes(Number(id))),
  );
const news = async () => (await TestBed.inject(UnfinishedService).findNews(thing))?.map(({ id }) => id);

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  mine = [1];
});

it('tells what came since the first try without an end, whatever was tried, looked at or signed out in between', async () => {
  await make(NO_ANSWER);
  mine = [1, 2];
  expect(await news()).toEqual([2]);
  await make(NO_ANSWER);
  await make(REFUSED);
  new LocalStorageService().resetLocalStorageService();
  signIn({ idUser: 4 });
  expect(await news()).toEqual([]);
  signIn();
  mine = [1, 2, 3];
  expect(await news()).toEqual([2, 3]);
});

it.each([
  ['bought', DONE],
  ['refused', REFUSED],
])('has nothing to tell once it is %s', async (_, result) => {
  await make(result, [2]);
  expect(await news()).toEqual([]);
});

it('forgets after a week, and when a later try is paid', async () => {
  await make(NO_ANSWER);
  mine = [1, 2];
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 8 * 24 * 3_600_000);
  expect(await news()).toEqual([]);
  vi.restoreAllMocks();
  await make(DONE);
  expect(await news()).toEqual([]);
});

it('remembers with a full storage', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  await make(NO_ANSWER);
  vi.restoreAllMocks();
  mine = [1, 2];
  expect(await news()).toEqual([2]);
});

it('still tells of an earlier payment after another purchase, and only of that', async () => {
  await make(NO_ANSWER);
  await make(DONE, [2]);
  expect(await news()).toEqual([]);
  mine = [1, 2, 3];
  expect(await news()).toEqual([3]);
});

it('tells what an earlier payment brought while another one was paid', async () => {
  await make(NO_ANSWER);
  await make(DONE, [3], [2]);
  expect(await news()).toEqual([2]);
});

it('still tells of a payment in another tab that was closed before this one was paid', async () => {
  let now = Date.now();
  vi.spyOn(Date, 'now').mockImplementation(() => ++now);
  await make(DONE, [2], [], () => make(NO_ANSWER));
  mine = [1, 2, 3];
  expect(await news()).toEqual([3]);
});

it('opens no payment page during maintenance, and leaves the word to its page', async () => {
  mine = null;
  vi.spyOn(TestBed.inject(RoutingService), 'isInMaintenance').mockReturnValue(true);
  const send = vi.fn();
  expect(
    await TestBed.inject(UnfinishedService).make(
      thing,
      send,
      () => CLOSED,
      () => [],
    ),
  ).toEqual(TOLD);
  expect(send).not.toHaveBeenCalled();
});

it('keeps nobody from buying because the list does not load, and then says that nobody knows', async () => {
  mine = null;
  const send = async () => {
    mine = [1, 2];
    return NO_ANSWER;
  };
  const say = vi.spyOn(TestBed.inject(DialogService), 'showMessage').mockResolvedValue();
  const result = await TestBed.inject(UnfinishedService).make(
    thing,
    send,
    () => CLOSED,
    () => [],
  );
  expect(say).toHaveBeenCalledWith('change_not_checked change_unclear', 'no_answer');
  expect(result).toMatchObject({ isTold: true, canRetry: true });
  expect(await news()).toBeUndefined();
});

it('sends nothing once the session has ended', async () => {
  const send = vi.fn();
  const list = () => {
    sessionIdentity.renew();
    return of(null);
  };
  await TestBed.inject(UnfinishedService).make(
    { ...thing, list },
    send,
    () => CLOSED,
    () => [],
  );
  expect(send).not.toHaveBeenCalled();
});
