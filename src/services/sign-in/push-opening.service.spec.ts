/*
 * Sends scripted pushes through PushOpeningService and checks where each one leads: a refreshed
 * conversation, the notifications centre, an error toast, a question or a change of account. The
 * sign-in itself is a mock, changeAccount, so the tests decide whether a change succeeds, fails or
 * throws. Most cases enter through the received and tapped subjects of the device, while the later
 * ones call changeToNotificationAccount directly. NotificationsManager.notificationData is static
 * state shared by the tests and is put back after each one.
 */
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { SessionEvents } from '@app/core/session/session-events.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { LoginError } from '@app/models/accounts/login-error';
import { StoredAccount } from '@app/models/accounts/stored-account';
import type { Reply } from '@app/models/common/reply';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { ChatsService } from '../chats/chats.service';
import { type ChangeAccount, PushOpeningService } from './push-opening.service';

/**
 * Found by its own idUser, 4. It has no full name, so the question falls back to the username and
 * reads leo@Talvo.
 */
const LEO = StoredAccount.of({
  username: 'leo',
  credentials: { usernameOrEmail: 'leo', password: 'leo-1' },
  idApplication: 7,
  centerName: 'Talvo',
  idUser: 4,
});
/**
 * Has no idUser of its own here, so a push reaches it through the account linked in centre 12. The
 * name holds `$&`, which String.replace would expand if it were passed as a plain replacement
 * text.
 */
const NOA = StoredAccount.of({
  username: 'noa',
  credentials: { usernameOrEmail: 'noa', password: 'noa-1' },
  fullName: 'Noa $& Serra',
  loggedWithSocialAccount: true,
  idTesklinkUser: '90',
  socialLinkedAccountsByCenter: [
    { idCenter: 12, centerName: 'Two', centerAddress: { street: '', town: '', postalCode: '', country: '' }, linkedAccounts: [] },
  ],
});
/**
 * The cast allows a partial object: the search for an account reads no more than idUser from a
 * linked one.
 */
const linkedAccount = { idUser: 6 } as StoredAccount['socialLinkedAccountsByCenter'][number]['linkedAccounts'][number];
NOA.socialLinkedAccountsByCenter[0].linkedAccounts.push(linkedAccount);

describe('a push', () => {
  const isConfirmed = vi.fn(async () => true);
  const changeAccount = vi.fn<ChangeAccount>();
  const openedConversations: number[] = [];
  // The subject is static and this subscription is made once for the whole block, so start empties
  // the array instead of subscribing again.
  ChatsService.updateConversationSubject.subscribe((id) => openedConversations.push(id));

  // Signs a member in, stores both accounts and then listens, so that a push sent through the
  // returned subjects finds everything in place. The mocks are cleared first because they are
  // shared by all tests of the block.
  async function start(platform: 'android' | 'ios' = 'android') {
    openedConversations.length = 0;
    changeAccount.mockReset().mockResolvedValue({ success: true, error: LoginError.NO_ERROR });
    isConfirmed.mockClear();
    TestBed.configureTestingModule({
      providers: provideCore({ platform }, { provide: DialogService, useValue: { showConfirmationMessage: isConfirmed } }),
    });
    signIn();
    TestBed.inject(AccountsService).setStoredAccounts([LEO, NOA]);
    const openCenter = vi.spyOn(TestBed.inject(RoutingService), 'goToNotificationsCenter').mockReturnValue();
    await TestBed.inject(PushOpeningService).listen(changeAccount);
    const { pushReceived, pushTapped } = TestBed.inject(ScriptedDevice);
    return { openCenter, pushReceived, pushTapped };
  }

  afterEach(() => {
    // Static data outlives the TestBed, so a user named by one test would otherwise still be there
    // in the next.
    NotificationsManager.notificationData = { idUser: null, idApplication: null, otherUserNotification: false };
    vi.restoreAllMocks();
  });

  // The user id is text on purpose. The service converts it with Number, so '3' has to match the
  // signed-in member's numeric id.
  const message = { type: 'conversation', id_conversation: 9, id_user: '3', id_application: 7 };

  // An outcome that a row leaves out is expected not to happen. The row for user 8 in the
  // foreground names none, so it expects no conversation, no notifications centre and no toast.
  it.each<{ name: string; params: unknown; tapped: boolean; conversation?: number; center?: boolean; toast?: boolean }>([
    { name: 'refreshes an open conversation', params: message, tapped: false, conversation: 9 },
    { name: 'is read as text too', params: JSON.stringify(message), tapped: false, conversation: 9 },
    { name: 'opens the notifications when tapped', params: message, tapped: true, center: true },
    { name: 'of another kind does nothing in the foreground', params: { ...message, type: 'wod' }, tapped: false },
    { name: 'for an unknown user does nothing in the foreground', params: { ...message, id_user: 8 }, tapped: false },
    {
      name: 'for an unknown user opens the notifications when tapped',
      params: { ...message, id_user: 8 },
      tapped: true,
      center: true,
    },
    { name: 'without a user is an error', params: { ...message, id_user: 0 }, tapped: true, toast: true },
    { name: 'that cannot be read is an error', params: '{', tapped: true, toast: true },
    { name: 'without parameters is an error', params: undefined, tapped: true, toast: true },
  ])('$name', async ({ params, tapped, conversation, center, toast }) => {
    const { openCenter, pushReceived, pushTapped } = await start();
    // Android reads extra_params. The text under the other key is not valid JSON, so reading the
    // wrong key would show the error toast.
    (tapped ? pushTapped : pushReceived).next({ data: { extra_params: params, 'zovo-extra_params': 'other' } });
    // The listener does not hand out its promise, and ChatsService is loaded with a dynamic
    // import. Both have to finish before the outcome is checked.
    await vi.dynamicImportSettled();
    await settle();
    expect(openedConversations).toEqual(conversation ? [conversation] : []);
    expect(openCenter).toHaveBeenCalledTimes(center ? 1 : 0);
    expect(toaster.showErrorMessage).toHaveBeenCalledTimes(toast ? 1 : 0);
    expect(changeAccount).not.toHaveBeenCalled();
  });

  // User 4 is matched by LEO's own id, user 6 by the linked account in centre 12. The second
  // question therefore names that centre, Two, and shows the ampersand escaped.
  it.each<{ name: string; params: Reply; account: StoredAccount; question: string }>([
    { name: 'account', params: { id_user: 4, id_application: 7 }, account: LEO, question: 'leo@Talvo' },
    { name: 'linked account', params: { id_user: 6, id_application: 12 }, account: NOA, question: 'Noa $&amp; Serra@Two' },
  ])('for another $name changes to it, after a question in the foreground', async ({ params, account, question }) => {
    const { pushReceived, pushTapped } = await start('ios');
    const data = { 'zovo-extra_params': params };
    // The check sits inside the mock because the service clears the notification data as soon as
    // the change settles.
    changeAccount.mockImplementationOnce(async () => {
      expect(NotificationsManager.notificationData).toMatchObject({ idUser: params['id_user'], otherUserNotification: true });
      return { success: true, error: LoginError.NO_ERROR };
    });
    pushTapped.next({ data });
    await settle();
    expect(changeAccount).toHaveBeenCalledExactlyOnceWith(account.credentials, params['id_user']);
    expect(isConfirmed).not.toHaveBeenCalled();

    const { TranslateService } = await import('@ngx-translate/core');
    // This text consists of the two parameters alone, so the question shows exactly which name and
    // centre were chosen.
    TestBed.inject(TranslateService).setTranslation('en', { confirmAccountChange: '%fullName%@%sportClub%' });
    TestBed.inject(TranslateService).use('en');
    // Refuses the first question; the second gets the default, true. The calls of changeAccount
    // therefore go from 1 after the tap to 1 after the refusal and 2 after the consent.
    isConfirmed.mockResolvedValueOnce(false);
    pushReceived.next({ data });
    await settle();
    expect(isConfirmed).toHaveBeenCalledExactlyOnceWith(`notification_received. ${question}`, '', 'change_account');
    expect(changeAccount).toHaveBeenCalledOnce();
    pushReceived.next({ data });
    await settle();
    expect(changeAccount).toHaveBeenCalledTimes(2);
  });

  it.each([true, false])('tapped while nobody is signed in enters with the remembered account: %s', async (success) => {
    const { pushTapped } = await start();
    // Leaves no member signed in, while the stored accounts are still found: the change below is
    // expected with LEO's credentials.
    TestBed.inject(LocalStorageService).resetLocalStorageService(false);
    const { fullLogout, otherAccountNeeded } = TestBed.inject(SessionEvents);
    const [onLogout, onOtherNeeded] = [vi.fn(), vi.fn()];
    fullLogout.subscribe(onLogout);
    otherAccountNeeded.subscribe(onOtherNeeded);
    // A failure with NO_ERROR and no member is what leads to otherAccountNeeded. With success true
    // that branch is skipped.
    changeAccount.mockResolvedValueOnce({ success, error: LoginError.NO_ERROR });
    pushTapped.next({ data: { extra_params: { id_user: 4, id_application: 7 } } });
    await settle();
    expect(changeAccount).toHaveBeenCalledExactlyOnceWith(LEO.credentials, 4);
    expect(onLogout).not.toHaveBeenCalled();
    expect(onOtherNeeded).toHaveBeenCalledTimes(success ? 0 : 1);
  });

  it('that fails leaves a cross-centre member at the choice of centre', async () => {
    await start();
    TestBed.inject(LocalStorageService).resetLocalStorageService(false);
    // Without a member the service asks this before it falls back to otherAccountNeeded, hence one
    // call of choose and none of the other.
    vi.spyOn(TestBed.inject(LoggedSessionService), 'isChoosingCenter').mockReturnValue(true);
    const choose = vi.spyOn(TestBed.inject(RoutingService), 'goToSelectSocialCenter').mockReturnValue();
    const onOtherNeeded = vi.fn();
    TestBed.inject(SessionEvents).otherAccountNeeded.subscribe(onOtherNeeded);
    changeAccount.mockResolvedValueOnce({ success: false, error: LoginError.NO_ERROR });
    await TestBed.inject(PushOpeningService).changeToNotificationAccount(4, 7, false);
    expect([choose.mock.calls.length, onOtherNeeded.mock.calls.length]).toEqual([1, 0]);
  });

  // `told` counts the emissions of loginError and `reloads` those of the dashboard.
  // STANDARD_LOGOUT is passed on without a reload, NO_ERROR without success also reloads, and a
  // rejection skips both.
  it.each([
    { name: 'is refused', result: async () => ({ success: false, error: LoginError.STANDARD_LOGOUT }), told: 1 },
    { name: 'ends where it began', result: async () => ({ success: false, error: LoginError.NO_ERROR }), told: 1, reloads: 1 },
    { name: 'breaks', result: () => Promise.reject(new Error('broken')), told: 0 },
  ])('resets the notification data when the change $name', async ({ result, told, reloads = 0 }) => {
    await start();
    const reload = vi.fn();
    TestBed.inject(RoutingService).reloadDashboardDataSubject.subscribe(reload);
    // Notes the named user at the moment of each emission. It has to be null by then, so the data
    // must be reset before loginError is emitted.
    const openedFor: (number | null)[] = [];
    TestBed.inject(SessionEvents).loginError.subscribe(() => openedFor.push(NotificationsManager.notificationData.idUser));
    changeAccount.mockImplementationOnce(result);
    await TestBed.inject(PushOpeningService)
      .changeToNotificationAccount(4, 7, false)
      .catch(() => undefined);
    expect(NotificationsManager.notificationData).toEqual({ idUser: null, idApplication: null, otherUserNotification: true });
    expect(openedFor).toEqual(Array(told).fill(null));
    expect(reload).toHaveBeenCalledTimes(reloads);
  });
});
