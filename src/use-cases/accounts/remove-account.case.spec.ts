import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { LoginAccount } from '@app/models/accounts/login-account';
import { customization } from '@app/customization';
import type { Reply } from '@app/models/common/reply';
import { UserType } from '@app/models/users/user-type';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { answer, answerLooks, provideCore, signIn, toaster, until } from '@app/testing/core';
import { RemoveAccountCase } from './remove-account.case';

const OWN = 3;
const OTHER = 4;

describe('RemoveAccountCase', () => {
  const showResult = vi.fn(async () => undefined);
  const createModal = vi.fn(async () => ({ present: async () => undefined, onDidDismiss: async () => ({}) }));
  const endSession = vi.fn(async () => undefined);
  const goToBackPage = vi.fn(async () => undefined);
  const open = vi.fn(async () => true as boolean | undefined);
  const forget = vi.fn(async () => undefined);
  const ask = vi.fn(async () => false);
  const linkedAccounts = [OWN, OTHER].map((idUser) => LoginAccount.of({ idUser, username: `user ${idUser}` }));
  const tesklink = {
    getMyCurrentAssociatedCenterOptions: () => [{ idCenter: 7, centerName: 'Ancla', centerAddress: {}, linkedAccounts }],
    removeAssociatedSportAccount: vi.fn(),
    sendDeletionEmail: vi.fn(async () => true),
  };

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: BiometricsService, useValue: { forgetAccount: forget } },
        { provide: DialogService, useValue: { open, showConfirmationMessage: ask } },
        { provide: LoginAndLogoutBridgeService, useValue: { logOutOnDeleteAccount: endSession } },
        { provide: ModalController, useValue: { create: createModal } },
        { provide: ModalService, useValue: { createDeleteAccountModal: showResult } },
        { provide: TesklinkService, useValue: tesklink },
      ),
    });
    signIn({ idUser: OWN });
    vi.spyOn(TestBed.inject(RoutingService), 'goToBackPage').mockImplementation(goToBackPage);
  });

  const remove = (...args: Parameters<RemoveAccountCase['execute']>) => TestBed.inject(RemoveAccountCase).execute(...args);
  const reply = (body: Parameters<typeof answer>[1], status = 200) =>
    until(() => answer('users/removeAccount.php', body, status));

  it('deletes nothing that was not confirmed', async () => {
    open.mockResolvedValueOnce(undefined);
    await remove('sport_account');
    expect(showResult).not.toHaveBeenCalled();
  });

  it('ends the session of a deleted account once its result was closed', async () => {
    const done = remove('sport_account');
    expect(await reply({ success: true })).toMatchObject({ id_user: '3', 'user_ids[]': '3' });
    await done;
    expect(showResult).toHaveBeenCalledExactlyOnceWith(true);
    expect(endSession).toHaveBeenCalledOnce();
  });

  it.each([
    [{ status: 400, success: false, error: 9, data: { failed_users: [{ id_user: OWN, code: 4 }] } }, 4],
    [{ status: 400, success: false, error: 3 }, 3],
    [{ success: false }, 1],
  ])('keeps the session of an account that stays: %j', async (body, error) => {
    const done = remove('sport_account');
    await reply(body);
    await done;
    expect(showResult).toHaveBeenCalledExactlyOnceWith(false, error);
    expect(endSession).not.toHaveBeenCalled();
  });

  const REFUSED = { status: 451 };
  it.each<[string, Reply | null, Reply | null, unknown[][], number]>([
    ['refuses session and password since', REFUSED, { status: 400, error: 1 }, [[true]], 1],
    ['refuses only the session', REFUSED, { status: 200, data: { user: { id_type_of_user: UserType.USER } } }, [[false, 1]], 0],
    ['still knows it', { status: 200, data: { user: { id_user: OWN, id_application: 7 } } }, null, [[false, 1]], 0],
    ['does not answer', null, null, [], 0],
  ])('asks after a lost answer: the server %s', async (_, state, check, results, endings) => {
    const done = remove('sport_account');
    await reply(null, 500);
    const asked = [answerLooks(done, 'users/getUser.php', state, state ? 200 : 500)];
    if (check) asked.push(answerLooks(done, 'users/checkUser.php', check));
    await Promise.all(asked);
    expect(showResult.mock.calls).toEqual(results);
    expect(endSession).toHaveBeenCalledTimes(endings);
    expect(ask).toHaveBeenCalledTimes(state ? 0 : 1);
  });

  it("takes a refused session alone for the deletion of a cross-centre member's account", async () => {
    signIn({ idUser: OWN, isTesklinkUser: true });
    const done = remove('sport_account');
    await reply(null, 500);
    await answerLooks(done, 'users/getUser.php', REFUSED);
    expect(showResult.mock.calls).toEqual([[true]]);
  });

  it.each<[string, number[] | null, unknown[][], number[]]>([
    ['without the account', [OWN], [], [OTHER]],
    ['with it', [OWN, OTHER], [[false, 1]], []],
    ['which does not come', null, [], []],
  ])('looks for a linked account in the list of those that are left, %s', async (_, left, results, removed) => {
    const done = remove('unique_associated_account', OTHER);
    await reply(null, 500);
    const users = left?.map((id) => ({ id_user: id }));
    const list = {
      status: 200,
      data: { user: { is_tesklink_user: true, applications: [{ id_application: customization.filterApp, users }] } },
    };
    await answerLooks(done, 'users/checkUser.php', left && list, left ? 200 : 500);
    expect(showResult.mock.calls).toEqual(results);
    expect(tesklink.removeAssociatedSportAccount.mock.calls.flat()).toEqual(removed);
    expect(ask).toHaveBeenCalledTimes(left ? 0 : 1);
  });

  it('touches no session that began meanwhile', async () => {
    showResult.mockImplementationOnce(async () => sessionIdentity.renew() as undefined);
    const done = remove('sport_account');
    await reply({ success: true });
    await done;
    expect(endSession).not.toHaveBeenCalled();
  });

  it('deletes another linked account and goes on', async () => {
    const done = remove('unique_associated_account', OTHER);
    await reply({ success: true });
    await done;
    expect(tesklink.removeAssociatedSportAccount.mock.calls).toEqual([[OTHER]]);
    expect(toaster.showSuccessMessage).toHaveBeenCalledExactlyOnceWith('account_deleted');
    expect(endSession).not.toHaveBeenCalled();
  });

  it.each([true, false])('speaks of an e-mail only when it was sent: %s', async (isSent) => {
    tesklink.sendDeletionEmail.mockResolvedValueOnce(isSent);
    const done = remove('all_associated_accounts');
    await reply({ success: true });
    await done;
    expect(showResult).toHaveBeenCalledExactlyOnceWith(true, 0, isSent);
    expect(endSession).toHaveBeenCalledOnce();
  });

  it.each([
    [OTHER, OWN, 1, 0],
    [OWN, OTHER, 0, 1],
  ])('tells which accounts stay: %i', async (idFailed, idRemoved, endings, returns) => {
    const done = remove('all_associated_accounts');
    await reply({ success: false, data: { removed_users: [idRemoved], failed_users: [{ id_user: idFailed, code: 2 }] } });
    await done;
    const deleteAccountErrors = [{ center: 'Ancla', username: `user ${idFailed}`, error: 2 }];
    expect(createModal).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ componentProps: { deleteAccountErrors, idUsersRemoved: [idRemoved] } }),
    );
    expect(tesklink.removeAssociatedSportAccount.mock.calls).toEqual([[idRemoved]]);
    expect(tesklink.sendDeletionEmail).not.toHaveBeenCalled();
    expect(endSession).toHaveBeenCalledTimes(endings);
    expect(goToBackPage).toHaveBeenCalledTimes(returns);
    // The cross-centre account still has others.
    expect(forget).not.toHaveBeenCalled();
  });
});
