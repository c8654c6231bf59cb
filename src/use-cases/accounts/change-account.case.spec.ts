import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { SocialCenterAccounts } from '@app/models/accounts/login-account';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { LoginService } from '@app/services/sign-in/login.service';
import { provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ChangeAccountCase } from './change-account.case';

const credentials = { usernameOrEmail: 'x', password: 'secret' };
const marta = StoredAccount.of({
  username: 'marta',
  credentials,
  idApplication: 7,
  centerName: 'Talvo',
  idUser: 3,
  fullName: 'Marta Soler',
});
const leo = StoredAccount.of({ username: 'leo', credentials, idApplication: 8, centerName: 'Box <Norte>', idUser: 4 });
const noa = (linked: number) => {
  const groups = Array.from({ length: linked }, () => ({ linkedAccounts: [{}] })) as unknown as SocialCenterAccounts[];
  return StoredAccount.of({
    username: 'noa',
    credentials,
    fullName: 'Noa $& Pla',
    loggedWithSocialAccount: true,
    idTesklinkUser: '9001',
    socialLinkedAccountsByCenter: groups,
  });
};

describe('changing to another account', () => {
  const ask = vi.fn();
  const login = vi.fn();
  const renew = vi.fn();

  beforeEach(() => {
    ask.mockReset().mockResolvedValue(true);
    login.mockReset();
    renew.mockReset();
    const doubles = [
      { provide: DialogService, useValue: { showConfirmationMessage: ask } },
      { provide: LoginAndLogoutBridgeService, useValue: { standardLogin: login } },
      { provide: LoginService, useValue: { renewCenters: renew } },
    ];
    TestBed.configureTestingModule({ providers: provideCore({}, ...doubles) });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', {
      confirmAccountChange: '%fullName% at %sportClub%?',
      confirmSocialAccountChange: '%fullName%?',
    });
    translateService.use('en');
  });

  it.each([
    ['the same centre account', marta, marta, undefined, false],
    ['another centre account, without a full name', marta, leo, 'leo at Box &lt;Norte&gt;?', true],
    ['a cross-centre account', marta, noa(1), 'Noa $&amp; Pla?', true],
    ['the same cross-centre account with one centre', noa(1), noa(1), undefined, false],
    ['the same cross-centre account with two centres', noa(2), noa(2), undefined, true],
  ])('%s', async (_, current, target, question, signsIn) => {
    signIn({ username: current.username });
    TestBed.inject(AccountsService).setStoredAccounts([current]);
    await TestBed.inject(ChangeAccountCase).execute(target);
    expect(ask.mock.calls).toEqual(question ? [[question]] : []);
    expect(login.mock.calls).toEqual(signsIn ? [[credentials, true]] : []);
  });

  it('shows a member of many centres where they can go, and keeps the session', async () => {
    signIn({ username: 'noa' });
    TestBed.inject(AccountsService).setStoredAccounts([noa(2)]);
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(false);
    const open = vi.spyOn(TestBed.inject(RoutingService), 'goToSelectSocialCenter').mockReturnValue();
    await TestBed.inject(ChangeAccountCase).execute(noa(2));
    expect([open.mock.calls.length, renew.mock.calls.length, login.mock.calls.length]).toEqual([1, 1, 0]);
  });

  it('does nothing without consent', async () => {
    signIn();
    TestBed.inject(AccountsService).setStoredAccounts([marta]);
    ask.mockResolvedValue(false);
    await TestBed.inject(ChangeAccountCase).execute(leo);
    expect(login).not.toHaveBeenCalled();
  });
});
