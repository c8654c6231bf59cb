import { TestBed } from '@angular/core/testing';
import { LanguageService } from '@app/core/language/language.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { provideCore } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { describe, expect, it, vi } from 'vitest';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { OldAppAccountsService } from './old-app-accounts.service';

describe('OldAppAccountsService', () => {
  it.each([
    { platform: 'android', version: '', isAnswered: true, logins: 3 },
    { platform: 'android', version: '', isAnswered: false, logins: 0 },
    { platform: 'android', version: '5.09.01', isAnswered: true, logins: 0 },
    { platform: 'web', version: '', isAnswered: true, logins: 0 },
  ] as const)(
    'on $platform after version "$version" signs in $logins accounts (servers in reach: $isAnswered)',
    async (start) => {
      const { platform, version, isAnswered, logins } = start;
      const standardLogin = vi.fn(async () => false);
      TestBed.configureTestingModule({
        providers: provideCore({ platform }, { provide: LoginAndLogoutBridgeService, useValue: { standardLogin } }),
      });
      vi.spyOn(TestBed.inject(LanguageService), 'hasTexts').mockResolvedValue(isAnswered);
      LocalStorageService.setStorageData(StorageKey.APP_VERSION, version);
      const { oldAppValues } = TestBed.inject(ScriptedDevice);
      oldAppValues.set(
        'storedAccounts',
        ['marta', 'leo', 'emma'].map((username) => ({ username, password: `${username}-1` })),
      );
      await TestBed.inject(OldAppAccountsService).migrate();
      const expected = ['marta', 'leo', 'emma'].map((usernameOrEmail) => [
        { usernameOrEmail, password: `${usernameOrEmail}-1` },
        true,
        false,
        usernameOrEmail !== 'emma',
      ]);
      expect(standardLogin.mock.calls).toEqual(expected.slice(0, logins));
      expect(oldAppValues.size).toBe(logins ? 0 : 1);
    },
  );
});
