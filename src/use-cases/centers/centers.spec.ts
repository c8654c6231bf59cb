import { TestBed } from '@angular/core/testing';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { LoginAccount, type SocialCenterAccounts } from '@app/models/accounts/login-account';
import { DONE, NO_ANSWER, TOLD } from '@app/models/common/use-case-result';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { LoginService } from '@app/services/sign-in/login.service';
import { provideCore, signIn, toaster } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AddCenterCase } from './add-center.case';
import { ChangeCenterCase } from './change-center.case';

const linked = (idUser: number, isBlockedFromApp = false) => LoginAccount.of({ idUser, isBlockedFromApp });
const center = (...linkedAccounts: LoginAccount[]): SocialCenterAccounts => ({
  idCenter: 11,
  centerName: 'Ancla',
  centerAddress: { street: '', town: '', postalCode: '', country: '' },
  linkedAccounts,
});

describe('the centres of a cross-centre member', () => {
  const dialogs = { showConfirmationMessage: vi.fn(), showErrorMessage: vi.fn() };
  const bridge = { continueLoginProcessWithSelectedSocialAccount: vi.fn() };
  const login = { renewCenters: vi.fn() };
  const platform = {
    bindNewTesklinkAccount: vi.fn(),
    getAssociatedAccountsByIdUser: vi.fn(),
    getLinkedAccountUser: vi.fn(),
    getMyCurrentAssociatedCenterOptions: vi.fn(),
  };
  const entered = () =>
    bridge.continueLoginProcessWithSelectedSocialAccount.mock.calls.map(([account]: LoginAccount[]) => account.idUser);

  beforeEach(() => {
    vi.resetAllMocks();
    const doubles = [
      { provide: DialogService, useValue: dialogs },
      { provide: LoginAndLogoutBridgeService, useValue: bridge },
      { provide: LoginService, useValue: login },
      { provide: TesklinkService, useValue: platform },
    ];
    TestBed.configureTestingModule({ providers: provideCore({}, ...doubles) });
    signIn({ idUser: 3 });
  });

  it.each([
    { name: 'another account', accounts: [linked(5)], chosen: 0, enters: [5], isRefused: false },
    { name: 'the current account', accounts: [linked(3), linked(5)], chosen: 0, enters: [], isRefused: false },
    { name: 'none of two', accounts: [linked(3), linked(5)], chosen: null, enters: [], isRefused: false },
    { name: 'a blocked one of two', accounts: [linked(3), linked(5, true)], chosen: 1, enters: [], isRefused: true },
    {
      name: 'a centre where all are blocked',
      accounts: [linked(4, true), linked(5, true)],
      chosen: 0,
      enters: [],
      isRefused: true,
    },
  ])('enters or refuses: $name', async ({ accounts, chosen, enters, isRefused }) => {
    platform.getLinkedAccountUser.mockResolvedValue(chosen === null ? null : accounts[chosen]);
    await TestBed.inject(ChangeCenterCase).execute(center(...accounts));
    expect(entered()).toEqual(enters);
    expect(dialogs.showErrorMessage.mock.calls).toEqual(isRefused ? [['blocked_user']] : []);
    expect(login.renewCenters).toHaveBeenCalledTimes(Number(isRefused));
  });

  it('enters where the centre has let the member in again', async () => {
    platform.getAssociatedAccountsByIdUser.mockReturnValue(linked(5));
    await TestBed.inject(ChangeCenterCase).execute(center(linked(5, true)));
    expect(entered()).toEqual([5]);
  });

  it.each([
    {
      name: 'opened',
      reply: { ...DONE, account: { id_user: 9, id_application: 11, token: 't' } },
      known: [[]],
      enters: [9],
      toasts: 0,
    },
    { name: 'refused', reply: TOLD, known: [[]], enters: [], toasts: 0 },
    { name: 'opened, but the answer is lost', reply: NO_ANSWER, known: [[], [center(linked(9))]], enters: [9], toasts: 0 },
    { name: 'not opened and not answered', reply: NO_ANSWER, known: [[], []], enters: [], toasts: 1 },
    { name: 'there already', reply: null, known: [[center(linked(9))]], enters: [9], toasts: 0 },
    { name: 'there already, and blocked', reply: null, known: [[center(linked(9, true))]], enters: [], toasts: 0 },
  ])('adds a centre: the account is $name', async ({ reply, known, enters, toasts }) => {
    dialogs.showConfirmationMessage.mockResolvedValue(true);
    platform.bindNewTesklinkAccount.mockResolvedValue(reply);
    platform.getMyCurrentAssociatedCenterOptions.mockReturnValue([]);
    platform.getLinkedAccountUser.mockImplementation(async ({ linkedAccounts }: SocialCenterAccounts) => linkedAccounts[0]);
    // What the device knows after each look.
    login.renewCenters.mockImplementation(async () =>
      platform.getMyCurrentAssociatedCenterOptions.mockReturnValue(known[login.renewCenters.mock.calls.length - 1]),
    );
    await TestBed.inject(AddCenterCase).execute(11, 'Ancla');
    expect(entered()).toEqual(enters);
    expect(platform.bindNewTesklinkAccount).toHaveBeenCalledTimes(Number(reply !== null));
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(toasts);
  });

  it('adds no centre for who has signed in since the question', async () => {
    dialogs.showConfirmationMessage.mockResolvedValue(true);
    login.renewCenters.mockImplementation(async () => sessionIdentity.renew());
    await TestBed.inject(AddCenterCase).execute(11, 'Ancla');
    expect(platform.bindNewTesklinkAccount).not.toHaveBeenCalled();
  });
});
