/*
 * Runs migrate against a scripted device that holds three accounts of the previous app, and checks
 * which of them are left in its storage afterwards. LoginService is replaced by a function, so
 * each case decides what a login answers. The table covers answers, refusals, silence, unreachable
 * servers and the browser. The last test covers a login whose promise never settles.
 */
import { TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { StorageKey } from '@app/core/storage/storage-key';
import type { Credentials } from '@app/models/accounts/credentials';
import { LoginError, type LoginResult } from '@app/models/accounts/login-error';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { provideCore } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { expect, it, vi } from 'vitest';
import { LoginService } from './login.service';
import { OldAppAccountsService } from './old-app-accounts.service';

/**
 * Without isUnanswered this counts as an answer, so migrate removes the account although the login
 * failed.
 */
const refused: LoginResult = { success: false, error: LoginError.NO_ERROR };
const unanswered = { ...refused, isUnanswered: true };
const NAMES = ['marta', 'leo', 'emma'];
const credentialsOf = (name: string) => ({ usernameOrEmail: name, password: `${name}-1` });

/**
 * Returns a function that reads the names still in the old storage when it is called. It gives
 * undefined once the key itself is gone.
 */
function start(login: unknown, platform: 'android' | 'web' = 'android') {
  TestBed.configureTestingModule({ providers: provideCore({ platform }, { provide: LoginService, useValue: { login } }) });
  const { oldAppValues } = TestBed.inject(ScriptedDevice);
  oldAppValues.set(
    'storedAccounts',
    NAMES.map((username) => ({ username, password: `${username}-1` })),
  );
  return () => (oldAppValues.get('storedAccounts') as { username: string }[] | undefined)?.map(({ username }) => username);
}

// The fourth column is the answer to the second login, leo's. The last two are the number of
// logins and the names left.
it.each<[string, 'android' | 'web', boolean, LoginResult, number, string[] | undefined]>([
  ['are signed in, and then removed', 'android', true, { ...refused, success: true }, 3, undefined],
  ['are removed when the server refuses them', 'android', true, refused, 3, undefined],
  ['stay only where no answer came', 'android', true, unanswered, 3, ['leo']],
  ['stay while the servers are out of reach', 'android', false, refused, 0, NAMES],
  ['are no concern of a browser', 'web', true, refused, 0, NAMES],
])('the accounts of the previous app %s', async (_, platform, isInReach, ofTheSecond, logins, left) => {
  const login = vi.fn().mockResolvedValue(refused);
  // The queued answers go to marta and leo in this order. Emma gets the default from the line
  // above.
  login.mockResolvedValueOnce(refused).mockResolvedValueOnce(ofTheSecond);
  const leftNames = start(login, platform);
  vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(isInReach);
  // An earlier try may have ended with a sign-in, which stores the version.
  LocalStorageService.setStorageData(StorageKey.APP_VERSION, '5.09.01');
  await TestBed.inject(OldAppAccountsService).migrate();
  // The last argument is false for emma alone, the last account. With 0 logins the slice is empty,
  // so no call may have happened.
  const expected = NAMES.map((name) => [credentialsOf(name), true, false, name !== 'emma']);
  expect(login.mock.calls).toEqual(expected.slice(0, logins));
  expect(leftNames()).toEqual(left);
});

it('an account of the previous app is taken over as soon as it is signed in, before its notices are closed', async () => {
  const leftNames = start(async ({ usernameOrEmail: username, password }: Credentials) => {
    if (username !== 'emma') return unanswered;
    // Lets migrate run on to isStored, which subscribes to the end of the session, before renew is
    // called.
    await null;
    sessionIdentity.renew();
    const account = StoredAccount.of({ username, credentials: { usernameOrEmail: username, password } });
    TestBed.inject(AccountsService).addNewStoredAccount(account);
    // Stays pending like a login whose notices are open. Migrate gets past it since isStored
    // already finds the new account.
    return new Promise(() => undefined);
  });
  vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(true);
  await TestBed.inject(OldAppAccountsService).migrate();
  expect(leftNames()).toEqual(['marta', 'leo']);
});
