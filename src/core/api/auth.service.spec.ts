import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@app/environments/environment';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, NO_ANSWER, TOLD } from '@app/models/common/use-case-result';
import { answer, provideCore, signIn, toaster } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { LoaderService } from '../feedback/loader.service';
import { LONGEST_WAIT } from './api.service';
import { asAuthor, AuthService } from './auth.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  TestBed.inject(TranslateService).setTranslation('en', { 'error.book.6': 'Full' });
  TestBed.inject(TranslateService).use('en');
  signIn();
});

it("reads the member's ids when the request is sent, also for its address", () => {
  const bookings = TestBed.inject(AuthService).callAsMember(({ idUser }) => `${environment.apiUrl}bookings/${idUser}`, asAuthor);
  signIn({ idUser: 4, username: 'leo' });
  bookings.subscribe();
  expect(answer('bookings/4', {})).toMatchObject({ id_application: '7', id_user: '4', action_by: '4' });
});

const refused = (message: string, code: number | string) => ({ success: ResponseStatus.API_ERROR, message, code });
it.each([
  ['done', { status: 200, booked: true }, DONE],
  ['refused', { status: 400, error: 6 }, refused('Full', 6)],
  ['refused for a reason without a text', { status: 400, data: { error: 5 } }, refused('error.8', 5)],
  ['not done, without a reason', { status: 200 }, refused('error.8', 'unknown')],
  ['refused with a warning', { status: 200, error: 7014 }, { ...TOLD, code: 7014 }],
  ['met by the maintenance page', { status: 503 }, TOLD],
  ['not answered', null, NO_ANSWER],
])('says how a change ended, without a toast: %s', async (_, reply, result) => {
  const read = ({ booked }: Record<string, unknown>) => (booked ? DONE : null);
  const sending = TestBed.inject(AuthService).send(`${environment.apiUrl}book`, {}, { errors: 'error.book.', read });
  answer('book', reply, reply ? 200 : 500);
  expect(await sending).toEqual(result);
  expect(toaster.showErrorMessage).not.toHaveBeenCalled();
});

it.each([
  ['a refusal', 400, { error: 6 }, refused('Full', 6)],
  ['a failure, after which it may be done', 500, { error: 'Internal Server Error' }, NO_ANSWER],
])('tells by the HTTP status what the cross-centre platform says: %s', async (_, status, body, result) => {
  const url = `${environment.tesklinkUrl}rename`;
  const sending = TestBed.inject(AuthService).send(url, {}, { errors: 'error.book.' });
  TestBed.inject(HttpTestingController).expectOne(url).flush(body, { status, statusText: 'Failed' });
  expect(await sending).toEqual(result);
});

it('waits for the cross-centre platform as for the centre: under the overlay, and not for ever', async () => {
  vi.useFakeTimers();
  const loader = TestBed.inject(LoaderService);
  const [show, hide] = [vi.spyOn(loader, 'incrementCounter'), vi.spyOn(loader, 'decrementCounter')];
  const url = `${environment.tesklinkUrl}rename`;
  const sending = TestBed.inject(AuthService).send(url, { username: 'ana' });
  expect(TestBed.inject(HttpTestingController).expectOne(url).request.body).toEqual({ username: 'ana' });
  expect([show.mock.calls.length, hide.mock.calls.length]).toEqual([1, 0]);
  await vi.advanceTimersByTimeAsync(LONGEST_WAIT);
  expect(await sending).toEqual(NO_ANSWER);
  expect(hide).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

it('gives a photo more time than a question', async () => {
  vi.useFakeTimers();
  const sending = TestBed.inject(AuthService).send(`${environment.apiUrl}photo`, { picture: 'x'.repeat(100_000) });
  await vi.advanceTimersByTimeAsync(2 * LONGEST_WAIT);
  answer('photo', { status: 200 });
  expect(await sending).toEqual(DONE);
  vi.useRealTimers();
});
