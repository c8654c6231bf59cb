import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@app/environments/environment';
import { settle } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ToasterService } from '../feedback/toaster.service';
import { entryPointSession } from '../storage/entry-point-session';
import { LocalStorageService } from '../storage/local-storage.service';
import { TokenService } from '../storage/token.service';
import { ApiMethod, ApiResultMarker } from './api.enumerations';
import { ApiService, type ApiResult } from './api.service';

const URL = `${environment.apiUrl}users/getBookings.php`;
const RENEW_URL = `${environment.apiUrl}authentication/renewToken.php`;
const CREDENTIALS = 'u=members-app&p=stand-in-only&app_version=7';

describe('ApiService', () => {
  const toaster = { showErrorMessage: vi.fn(), showMessageWithButton: vi.fn() };
  let api: ApiService;
  let http: HttpTestingController;
  let tokens: TokenService;

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), { provide: ToasterService, useValue: toaster }],
    });
    api = TestBed.inject(ApiService);
    http = TestBed.inject(HttpTestingController);
    tokens = TestBed.inject(TokenService);
    tokens.setSportTokens('old', '"recovery"');
  });

  function call(params = {}, url = URL): { result?: ApiResult } {
    const answer: { result?: ApiResult } = {};
    api.callApiTokenized(url, ApiMethod.POST, params).subscribe((result) => (answer.result = result));
    return answer;
  }

  const next = async () => {
    call();
    await settle();
    return http.expectOne(URL);
  };
  const tokenOf = (request: TestRequest) => /token=([^&]*)/.exec(request.request.body)?.[1];

  it('encodes parameters', () => {
    api
      .callApi(URL, ApiMethod.POST, { text: 'a+b c@d', 'fields[]': ['x', 'y'], none: null, missing: undefined, yes: true })
      .subscribe();
    expect(http.expectOne(URL).request.body).toBe(`${CREDENTIALS}&text=a%2Bb%20c%40d&fields%5B%5D=x&fields%5B%5D=y&yes=true`);

    api.callApi(URL, ApiMethod.GET).subscribe();
    http.expectOne(URL);
    api.callApi(URL, ApiMethod.GET, { id: 5 }).subscribe();
    http.expectOne(`${URL}?${CREDENTIALS}&id=5`);
  });

  it('lets a request outlive the app that closes, but for one that is too large for that', () => {
    const outlives = (params = {}) => {
      call(params);
      return http.expectOne(URL).request.keepalive;
    };
    expect(outlives()).toBe(false);
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
    expect([outlives(), outlives({ picture: 'x'.repeat(70_000) })]).toEqual([true, false]);
  });

  it('sends no request without a member id', () => {
    expect(call({ action_by: -1 }).result).toBeNull();
    http.expectNone(URL);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it.each<{ name: string; status: number; body: object | string | null; result: ApiResult; toasts: number }>([
    { name: 'a refusal', status: 200, body: { status: 400, error: 5 }, result: { status: 400, error: 5 }, toasts: 0 },
    { name: 'an odd status', status: 200, body: { status: 404 }, result: null, toasts: 1 },
    { name: 'an empty body', status: 200, body: null, result: null, toasts: 1 },
    { name: 'a list', status: 200, body: [], result: null, toasts: 1 },
    { name: 'a known refusal', status: 403, body: { error: '16003' }, result: { error: '16003' }, toasts: 0 },
    { name: 'an unknown refusal', status: 403, body: { error: 12 }, result: null, toasts: 1 },
    { name: 'a refusal without body', status: 403, body: null, result: null, toasts: 1 },
    { name: 'a failure', status: 500, body: 'down', result: null, toasts: 1 },
    { name: 'maintenance', status: 503, body: null, result: ApiResultMarker.SERVER_IN_MAINTENANCE, toasts: 0 },
    {
      name: 'maintenance as a reply',
      status: 200,
      body: { status: 503 },
      result: ApiResultMarker.SERVER_IN_MAINTENANCE,
      toasts: 0,
    },
    { name: 'a refused token', status: 200, body: { status: 451 }, result: ApiResultMarker.INVALID_TOKEN, toasts: 0 },
  ])('returns the right result for $name', ({ status, body, result, toasts }) => {
    const answer = call();
    http.expectOne(URL).flush(body, { status, statusText: 'told' });
    expect(answer.result).toEqual(result);
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(toasts);
  });

  it.each([
    [200, { status: 404, data: {} }],
    [404, null],
  ])('passes on a status that the caller expects, with HTTP status %i', (status, body) => {
    let result: ApiResult = null;
    api.callApi(URL, ApiMethod.GET, {}, { expected: 404 }).subscribe((reply) => (result = reply));
    http.expectOne(URL).flush(body, { status, statusText: 'told' });
    expect(result).toMatchObject({ status: 404 });
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it('shows no toast when a discount code cannot be checked', () => {
    const url = `${environment.apiUrl}application/checkDiscountCode.php`;
    const answer = call({}, url);
    http.expectOne(url).flush(null, { status: 450, statusText: 'told' });
    expect(answer.result).toBeNull();
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
    http.expectNone(RENEW_URL);
  });

  it('shows a toast with a button when the server needs an action first', () => {
    const answer = call();
    http.expectOne(URL).flush({ status: 200, error: 7014 });
    expect(answer.result).toBeNull();
    expect(toaster.showMessageWithButton).toHaveBeenCalledWith('error.7014', 'okay', 'warning-toast');
  });

  it('renews an expired token once for all calls, and repeats each of them once', async () => {
    const calls = [call({ id: 1 }), call({ id: 2 }), call({ id: 3 })];
    const [first, second, third] = http.match(URL);
    first.flush({ status: 450 });
    await settle();
    http.expectNone(RENEW_URL);

    third.flush({ status: 200, data: 'booked' });
    expect(calls[2].result, 'a good reply is not repeated').toEqual({ status: 200, data: 'booked' });
    second.flush(null, { status: 450, statusText: 'expired' });
    const late = call({ id: 4 });
    await settle();
    http.expectNone(URL);

    const renewal = http.expectOne(RENEW_URL);
    expect(renewal.request.body).toBe(`${CREDENTIALS}&recovery_token=recovery`);
    renewal.flush({ status: 200, data: { token: 'new', recovery_token: 'next' } });
    await settle();
    const repeats = http.match(URL);
    expect(repeats.map(tokenOf)).toEqual(['new', 'new', 'new']);
    repeats.forEach((request) => request.flush({ status: 200 }));
    expect([calls[0], calls[1], late].map(({ result }) => result)).toEqual(Array(3).fill({ status: 200 }));
    expect(tokens.getRecoveryTokenFromCache()).toBe('next');
  });

  it.each([{ status: 450 }, { status: 451 }])('does not repeat a call a second time: %o', async (refusal) => {
    const answer = call();
    http.expectOne(URL).flush({ status: 450 });
    await settle();
    http.expectOne(RENEW_URL).flush({ status: 200, data: { token: 'new' } });
    await settle();
    http.expectOne(URL).flush(refusal);
    expect(answer.result).toBe(ApiResultMarker.INVALID_TOKEN);
    http.expectNone(URL);
  });

  it.each<[number, object | string | null, ApiResult]>([
    [0, null, null],
    [500, null, null],
    [200, '<html>', null],
    [200, { status: 200, data: {} }, null],
    [400, null, ApiResultMarker.INVALID_TOKEN],
    [200, { status: 451 }, ApiResultMarker.INVALID_TOKEN],
  ])('reports an invalid token only when the renewal is refused, not when it fails: %i %o', async (status, body, result) => {
    const answer = call();
    http.expectOne(URL).flush({ status: 450 });
    await settle();
    const renewal = http.expectOne(RENEW_URL);
    if (status) renewal.flush(body, { status, statusText: 'told' });
    else renewal.error(new ProgressEvent('error'));
    await settle();
    expect(answer.result).toBe(result);
    call();
    http.expectOne(URL).flush({ status: 450 });
    await settle();
    http.expectOne(RENEW_URL);
  });

  it('keeps the session of a public page apart from that of the member', () => {
    history.replaceState(null, '', '/7/user-express-signup');
    const ids = { idUser: 90, idApplication: 7, idLanguage: 2 };
    const refusals = vi.fn();
    const subscription = entryPointSession.refused.subscribe(refusals);
    entryPointSession.start({ ...ids, token: 'first' });
    const late = call();
    const [lateRequest] = http.match(URL);
    entryPointSession.start({ ...ids, token: 'second' });
    const answer = call();
    const request = http.expectOne(({ body }) => body.endsWith('token=second'));
    expect(tokenOf(lateRequest)).toBe('first');
    lateRequest.flush({ status: 450 });
    expect(refusals).not.toHaveBeenCalled();
    request.flush({ status: 450 });
    expect(refusals).toHaveBeenCalledTimes(1);
    expect([late.result, answer.result, entryPointSession.get()]).toEqual([null, null, null]);
    http.expectNone(RENEW_URL);
    expect(tokens.getSportTokenFromCache()).toBe('old');
    subscription.unsubscribe();
    history.replaceState(null, '', '/');
  });

  it('sends later calls after a failed renewal, also when its caller has unsubscribed', async () => {
    api.callApiTokenized(URL, ApiMethod.POST).subscribe();
    const leaving = api.callApiTokenized(URL, ApiMethod.POST).subscribe();
    const [first, second] = http.match(URL);
    second.flush({ status: 450 });
    leaving.unsubscribe();
    first.flush({ status: 200 });
    await settle();
    http.expectOne(RENEW_URL).flush(null, { status: 503, statusText: 'maintenance' });
    await settle();

    const answer = call();
    http.expectOne(URL).flush({ status: 200, data: 1 });
    expect(answer.result).toEqual({ status: 200, data: 1 });
  });

  it('never repeats a request that the server may have processed', async () => {
    const [expired, lost] = [call({ id: 1 }), call({ id: 2 })];
    const [first, second] = http.match(URL);
    first.flush({ status: 450 });
    second.error(new ProgressEvent('error'));
    expect(lost.result).toBeNull();
    await settle();
    http.expectOne(RENEW_URL).flush({ status: 200, data: { token: 'new' } });
    await settle();
    http.expectOne(({ body }) => body.includes('id=1')).flush({ status: 200 });
    expect(expired.result).toEqual({ status: 200 });
    http.verify();
  });

  it('cancels the requests and the token renewal of a session that ends', async () => {
    const calls = [call({ id: 1 }), call({ id: 2 })];
    const [first, second] = http.match(URL);
    LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    expect(calls.map(({ result }) => result)).toEqual([null, null]);
    expect([first.cancelled, second.cancelled]).toEqual([true, true]);

    tokens.setSportTokens('of marta', 'recovery');
    const late = call();
    http.expectOne(URL).flush({ status: 450 });
    await settle();
    const renewal = http.expectOne(RENEW_URL);
    LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    tokens.setSportTokens('of leo', 'recovery');
    expect([late.result, renewal.cancelled]).toEqual([null, true]);
    await settle();
    expect(tokenOf(await next())).toBe('of%20leo');
  });

  it('uses the tokens that another tab has renewed', async () => {
    const answer = call();
    http.expectOne(URL).flush({ status: 450 });
    await settle();
    tokens.setSportTokens('of the other tab', 'used');
    http.expectOne(RENEW_URL).flush({ status: 451 });
    await settle();
    http.expectOne(URL).flush({ status: 200 });
    expect(answer.result).toEqual({ status: 200 });
  });

  it('encodes a parameter with half a surrogate pair', async () => {
    call({ text: 'ok \ud83d' });
    http.expectOne(({ body }) => body.includes('text=ok%20%EF%BF%BD')).flush({ status: 450 });
    await settle();
    http.expectOne(RENEW_URL);
  });

  it('repeats a call when the token was renewed in the meantime', () => {
    const answer = call();
    tokens.setSportTokens('new');
    http.expectOne(URL).flush({ status: 451 });
    const repeat = http.expectOne(URL);
    expect(tokenOf(repeat)).toBe('new');
    repeat.flush({ status: 200 });
    expect(answer.result).toEqual({ status: 200 });
  });
});
