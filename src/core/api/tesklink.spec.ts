import { HTTP_INTERCEPTORS, HttpClient, HttpErrorResponse } from '@angular/common/http';
import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { GenericApps } from '@app/models/common/enumerations';
import { TOLD } from '@app/models/common/use-case-result';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DialogService } from '../feedback/dialog.service';
import { AccountsService } from '../session/accounts.service';
import { SessionEvents } from '../session/session-events.service';
import { SessionRecords } from '../session/session-records.service';
import { TokenService } from '../storage/token.service';
import { TesklinkAuthInterceptor } from './tesklink-auth.interceptor';
import { TesklinkService } from './tesklink.service';

const ADDRESS = `${environment.tesklinkUrl}secure/user/changeUsername`;
const REFRESH = `${environment.tesklinkUrl}token/refresh`;

describe('the cross-centre platform', () => {
  const edition = { ...customization };
  const standardLogout = vi.fn();
  const showErrorMessage = vi.fn();
  let http: HttpTestingController;

  beforeEach(() => {
    vi.clearAllMocks();
    Object.assign(customization, { filterApp: GenericApps.TESKPLAY });
    const interceptor = { provide: HTTP_INTERCEPTORS, useExisting: TesklinkAuthInterceptor, multi: true };
    TestBed.configureTestingModule({
      providers: provideCore({}, interceptor, { provide: DialogService, useValue: { showErrorMessage } }),
    });
    http = TestBed.inject(HttpTestingController);
    TestBed.inject(SessionEvents).standardLogout.subscribe(standardLogout);
    TestBed.inject(TokenService).setSocialTokens('old', 'refresh');
  });

  afterEach(() => void Object.assign(customization, edition));

  function call(url = ADDRESS): { answer?: unknown; failure?: unknown } {
    const result: { answer?: unknown; failure?: unknown } = {};
    TestBed.inject(HttpClient)
      .post(url, {})
      .subscribe({ next: (answer) => (result.answer = answer), error: (failure: unknown) => (result.failure = failure) });
    return result;
  }

  const refuse = { status: 401, statusText: 'refused' };
  const bearer = ({ request }: TestRequest) => request.headers.get('Authorization');

  it('adds the token to requests of the platform only, and renews it once for all of them', async () => {
    call(`${environment.apiUrl}review`);
    expect(bearer(http.expectOne(`${environment.apiUrl}review`))).toBeNull();

    const calls = [call(), call()];
    const requests = http.match(ADDRESS);
    expect(requests.map(bearer)).toEqual(['Bearer old', 'Bearer old']);
    requests.forEach((request) => request.flush({}, refuse));
    const refresh = http.expectOne(REFRESH);
    expect([bearer(refresh), refresh.request.body]).toEqual([null, { refresh_token: 'refresh' }]);
    refresh.flush({ token: 'new', refresh_token: 'next' });
    await settle();
    const repeats = http.match(ADDRESS);
    expect(repeats.map(bearer)).toEqual(['Bearer new', 'Bearer new']);
    repeats.forEach((request) => request.flush('done'));
    expect(calls.map(({ answer }) => answer)).toEqual(['done', 'done']);
    expect(standardLogout).not.toHaveBeenCalled();
  });

  it('ends the session only when the token renewal is refused, and repeats no other request', async () => {
    TestBed.inject(SessionRecords).setMySocialUsername('noa');
    const refused = call();
    http.expectOne(ADDRESS).flush({ error: 2 }, { status: 400, statusText: 'wrong' });
    expect(refused.failure).toBeInstanceOf(HttpErrorResponse);
    http.expectNone(REFRESH);

    for (const [status, logouts] of [
      [500, 0],
      [401, 1],
    ]) {
      const ended = call();
      http.expectOne(ADDRESS).flush({}, refuse);
      http.expectOne(REFRESH).flush({}, { status, statusText: 'told' });
      await settle();
      expect(ended.failure).toBeDefined();
      expect(standardLogout).toHaveBeenCalledTimes(logouts);
    }
  });

  it("separates the member's centres from the others, each with a picture", async () => {
    signIn();
    const group = { centerName: 'Two', centerAddress: null, idCenter: 2, linkedAccounts: [] };
    const credentials = { usernameOrEmail: 'marta', password: 'secret' };
    const account = StoredAccount.of({
      username: 'marta',
      credentials,
      fullName: 'Marta',
      loggedWithSocialAccount: true,
      idTesklinkUser: '9',
      socialLinkedAccountsByCenter: [group] as never,
    });
    TestBed.inject(AccountsService).setStoredAccounts([account]);
    const centers = TestBed.inject(TesklinkService).getSocialLinkedAndUnlikedAccounts();
    const request = http.expectOne(`${environment.tesklinkUrl}getApplicationsFromSocialNetwork`);
    expect(request.request.body).toEqual({ social_network: 'teskplay', site_id: 'teskplay' });
    request.flush([
      { id_application: '1', name: 'One', images: ['one.png'] },
      { id_application: '2', name: 'Two', images: [] },
    ]);
    const image = '../../../assets/images/teskplay-default-center-image.jpg';
    expect(await centers).toMatchObject({ linked: [{ idCenter: 2, image }], unlinked: [{ idCenter: 1, image: 'one.png' }] });

    TestBed.inject(TranslateService).setTranslation('en', { 'error.signUp.12': 'Known at %application_name%' });
    TestBed.inject(TranslateService).use('en');
    const binding = TestBed.inject(TesklinkService).bindNewTesklinkAccount(1, 'One');
    http.expectOne(`${environment.tesklinkUrl}user/createTeskAccountAndBind`).flush({ error: 12 });
    expect(await binding).toEqual(TOLD);
    expect(showErrorMessage).toHaveBeenCalledExactlyOnceWith('Known at One');
  });

  it('is switched off in a personalized edition', async () => {
    Object.assign(customization, { filterApp: 50441501 });
    expect(await firstValueFrom(TestBed.inject(TesklinkService).getSocialCenters())).toEqual([]);
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(1);
    http.verify();
  });
});
