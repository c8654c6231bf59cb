import { TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { LoginError, type LoginResult } from '@app/models/accounts/login-error';
import { provideCore } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { expect, it, vi } from 'vitest';
import { LoginService } from './login.service';
import { OldAppAccountsService } from './old-app-accounts.service';

const refused: LoginResult = { success: false, error: LoginError.NO_ERROR };
const unanswered = { ...refused, isUnanswered: true };

it.each<[string, 'android' | 'web', boolean, LoginResult, number, boolean]>([
  ['are signed in, and then removed', 'android', true, { ...refused, success: true }, 3, false],
  ['are removed when the server refuses them', 'android', true, refused, 3, false],
  ['stay when one of them gets no answer', 'android', true, unanswered, 3, true],
  ['stay while the servers are out of reach', 'android', false, refused, 0, true],
  ['are no concern of a browser', 'web', true, refused, 0, true],
])('the accounts of the previous app %s', async (_, platform, isInReach, ofTheSecond, logins, stay) => {
  const login = vi.fn().mockResolvedValue(refused);
  login.mockResolvedValueOnce(refused).mockResolvedValueOnce(ofTheSecond);
  TestBed.configureTestingModule({ providers: provideCore({ platform }, { provide: LoginService, useValue: { login } }) });
  vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(isInReach);
  // An earlier try may have ended with a sign-in, which stores the version.
  LocalStorageService.setStorageData(StorageKey.APP_VERSION, '5.09.01');
  const { oldAppValues } = TestBed.inject(ScriptedDevice);
  const names = ['marta', 'leo', 'emma'];
  oldAppValues.set(
    'storedAccounts',
    names.map((username) => ({ username, password: `${username}-1` })),
  );
  await TestBed.inject(OldAppAccountsService).migrate();
  const expected = names.map((name) => [{ usernameOrEmail: name, password: `${name}-1` }, true, false, name !== 'emma']);
  expect(login.mock.calls).toEqual(expected.slice(0, logins));
  expect(oldAppValues.has('storedAccounts')).toBe(stay);
});
