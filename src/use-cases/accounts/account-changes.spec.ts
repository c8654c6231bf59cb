import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import type { Reply } from '@app/models/common/reply';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ChangePasswordCase } from './change-password.case';
import { ChangeUsernameCase } from './change-username.case';
import { SendEmailConfirmationCase } from './send-email-confirmation.case';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const texts = {
  'error.8': 'General error',
  'error.changePassword.1': 'Wrong password',
  'error_codes.change_social_password.2': 'Wrong platform password',
  'error.saveUsername.2': 'Name taken',
};

function account(username: string, usernameOrEmail = username): StoredAccount {
  return StoredAccount.of({
    username,
    credentials: { usernameOrEmail, password: 'secret' },
    idApplication: 7,
    centerName: 'Centre',
    idUser: 3,
    fullName: username,
  });
}

/** What the device remembers: the session's credentials, then each account with its own. */
function remembered() {
  const accounts = TestBed.inject(AccountsService).getStoredAccounts();
  return [
    TestBed.inject(LoggedSessionService).getMyCredentialsFromCache(),
    ...accounts.map(({ username, credentials }) => ({ username, ...credentials })),
  ];
}

function answerPlatform(path: string, reply: Reply | null, status = 200): unknown {
  const request = TestBed.inject(HttpTestingController).expectOne(environment.tesklinkUrl + path);
  request.flush(reply, { status, statusText: 'answered' });
  return request.request.body;
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  TestBed.inject(TranslateService).setTranslation('en', texts);
  TestBed.inject(TranslateService).use('en');
});

describe('a new password', () => {
  const change = (newPassword: string, repeat = newPassword) =>
    TestBed.inject(ChangePasswordCase).execute(newPassword, 'secret', repeat);

  beforeEach(() => TestBed.inject(AccountsService).setStoredAccounts([account('leo'), account('marta', 'marta@home.es')]));

  it.each([
    ['secret1', 'secret2', 'error.signUp.8', 'repeatPassword'],
    ['short', 'short', 'mmobile.signUpError.4', 'newPassword'],
  ])('is not sent as %s and %s', async (newPassword, repeat, message, refusedField) => {
    signIn();
    expect(await change(newPassword, repeat)).toEqual({ success: PROCESS_CANCELLED, message, refusedField });
    TestBed.inject(HttpTestingController).verify();
  });

  it('counts for the next sign-in too, under the user name', async () => {
    signIn();
    const biometrics = TestBed.inject(BiometricsService);
    await biometrics.saveCredentials({ usernameOrEmail: 'marta', password: 'secret' });
    const changing = change('secret2');
    expect(answer('users/changePassword.php', { status: 200 })).toMatchObject({ password: 'secret2', old_password: 'secret' });
    expect(await changing).toEqual({ success: SUCCESS, message: 'ok.17' });
    const credentials = { usernameOrEmail: 'marta', password: 'secret2' };
    expect(remembered()).toEqual([
      credentials,
      { username: 'leo', usernameOrEmail: 'leo', password: 'secret' },
      { username: 'marta', ...credentials },
    ]);
    await settle();
    expect(await biometrics.getSavedCredentials()).toEqual(credentials);
  });

  it.each([
    [
      'a wrong current one',
      { status: 400, error: 1 },
      { success: API_ERROR, message: 'Wrong password', refusedField: 'currentPassword' },
    ],
    ['an error without a text', { status: 400, error: 99 }, { success: API_ERROR, message: 'General error' }],
  ])('is forgotten after %s', async (_, reply, expected) => {
    signIn();
    const before = remembered();
    const changing = change('secret2');
    answer('users/changePassword.php', reply);
    expect(await changing).toMatchObject(expected);
    expect(remembered()).toEqual(before);
  });

  it.each([
    ['counts when it signs the member in', { status: 200, data: { user: { id_type_of_user: 4 } } }, 200, true, 'secret2'],
    ['is forgotten when it does not', { status: 400, error: 1 }, 200, false, 'secret'],
    ['is not known when nobody answers this either', null, 500, null, 'secret'],
  ])('%s, after a change without an answer', async (_, check, status, canSignIn, password) => {
    signIn();
    const changing = change('secret2');
    answer('users/changePassword.php', null, 500);
    expect(await changing).toEqual(NO_ANSWER);
    const changePassword = TestBed.inject(ChangePasswordCase);
    const looking = changePassword.look('secret2');
    expect(answer('users/checkUser.php', check, status)).toMatchObject({ username: 'marta', password: 'secret2' });
    expect(await looking).toBe(canSignIn);
    expect(changePassword.found(canSignIn === true, 'secret2')).toEqual(
      canSignIn ? { success: SUCCESS, message: 'ok.17' } : null,
    );
    expect(TestBed.inject(LoggedSessionService).getMyCredentialsFromCache()?.password).toBe(password);
  });

  it('goes to the platform for a cross-centre member, where the edition has it', async () => {
    signIn({ isTesklinkUser: true });
    expect(await change('secret2')).toEqual({ success: PROCESS_CANCELLED });

    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(false);
    const refused = change('secret2');
    const sent = answerPlatform('secure/user/changePassword', { error: 2 }, 400);
    expect(sent).toEqual({ current_password: 'secret', new_password: 'secret2' });
    expect(await refused).toMatchObject({ message: 'Wrong platform password', refusedField: 'currentPassword' });

    const accepted = change('secret2');
    answerPlatform('secure/user/changePassword', null);
    expect((await accepted).success).toBe(SUCCESS);
  });
});

it('signs in with the user name once the e-mail address of the credentials has changed', async () => {
  signIn({ email: 'marta@home.es' });
  TestBed.inject(LoggedSessionService).setMyCredentials({ usernameOrEmail: 'marta@home.es', password: 'secret' });
  TestBed.inject(AccountsService).setStoredAccounts([account('marta', 'marta@home.es')]);
  const sending = TestBed.inject(SendEmailConfirmationCase).execute('marta@work.es');
  expect(answer('users/editUser.php', { status: 200 })).toMatchObject({ 'fields[5]': 'marta@work.es' });
  await settle();
  answer('users/sendEmailConfirmation.php', { status: 200, success: true });
  expect((await sending).success).toBe(SUCCESS);
  const credentials = { usernameOrEmail: 'marta', password: 'secret' };
  expect(remembered()).toEqual([credentials, { username: 'marta', ...credentials }]);
});

describe('a new user name', () => {
  const change = (username: string) => TestBed.inject(ChangeUsernameCase).execute(username);
  const reloaded = { status: 200, data: { user: { id_user: 3, id_application: 7, username: 'ana' } } };

  it.each([
    ['a user name', 'Marta', 'ana'],
    ['an e-mail address', 'marta@home.es', 'marta@home.es'],
  ])('renames the account on a device that signed in with %s', async (_, signedInWith, expected) => {
    signIn();
    const credentials = { usernameOrEmail: signedInWith, password: 'secret' };
    TestBed.inject(LoggedSessionService).setMyCredentials(credentials);
    await TestBed.inject(BiometricsService).saveCredentials(credentials);
    TestBed.inject(AccountsService).setStoredAccounts([account('Marta', signedInWith), account('leo')]);

    const changing = change(' ana ');
    expect(answer('users/saveUserUsername.php', { status: 200 })).toMatchObject({ id_user: '3', username: 'ana' });
    await settle();
    answer('users/getUser.php', reloaded);
    expect(await changing).toEqual({ success: SUCCESS, message: 'success.changeUsername.1' });
    expect(remembered()).toEqual([
      { usernameOrEmail: expected, password: 'secret' },
      { username: 'leo', usernameOrEmail: 'leo', password: 'secret' },
      { username: 'ana', usernameOrEmail: expected, password: 'secret' },
    ]);
    expect((await TestBed.inject(BiometricsService).getSavedCredentials())?.usernameOrEmail).toBe(expected);
  });

  it('changes nothing on the device when it is taken or the member cannot be loaded again', async () => {
    signIn();
    TestBed.inject(AccountsService).setStoredAccounts([account('marta')]);
    const before = remembered();
    const taken = change('leo');
    answer('users/saveUserUsername.php', { status: 400, error: 2 });
    expect(await taken).toMatchObject({ success: API_ERROR, message: 'Name taken', refusedField: 'username' });

    const notReloaded = change('ana');
    answer('users/saveUserUsername.php', { status: 200 });
    await settle();
    answer('users/getUser.php', null, 500);
    expect(await notReloaded).toEqual(NO_ANSWER);
    expect(remembered()).toEqual(before);
  });

  it('is there after a lost answer when the member has it now', async () => {
    signIn();
    const changeUsername = TestBed.inject(ChangeUsernameCase);
    for (const [name, reply, status, hasName] of [
      ['ana', reloaded, 200, true],
      ['eva', reloaded, 200, false],
      ['ana', null, 500, null],
    ] as const) {
      const looking = changeUsername.look(name);
      answer('users/getUser.php', reply, status);
      expect(await looking).toBe(hasName);
    }
  });

  it('renames the cross-centre account, not its member at the centre', async () => {
    signIn({ isTesklinkUser: true, username: 'marta.7' });
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(false);
    vi.spyOn(TestBed.inject(TesklinkService), 'refreshTesklinkToken').mockReturnValue(of(true));
    const session = TestBed.inject(LoggedSessionService);
    session.setMySocialUsername('marta');
    TestBed.inject(AccountsService).setStoredAccounts([account('marta')]);

    const changing = change('ana');
    expect(answerPlatform('secure/user/changeUsername', {})).toEqual({ username: 'ana' });
    expect((await changing).success).toBe(SUCCESS);
    expect(session.getMyParentAccountUsername()).toBe('ana');
    expect(session.getMyDetails().username).toBe('marta.7');
    expect(TestBed.inject(AccountsService).getMyCurrentStoredAccount()?.username).toBe('ana');
  });
});
