import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { ApiParams } from '@app/core/api/request-encoding';
import { DialogService } from '@app/core/feedback/dialog.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { MeasurementSystem, UserDetails } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER } from '@app/models/common/use-case-result';
import type { Reply } from '@app/models/common/reply';
import { UsersService } from '@app/services/users/users.service';
import { answer, answerLooks, provideCore, settle, signIn } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ChangeMeasurementSystemCase } from './change-measurement-system.case';
import { EditProfileCase } from './edit-profile.case';
import { SaveCommunicationPreferencesCase } from './save-communication-preferences.case';
import { SavePrivacySettingsCase } from './save-privacy-settings.case';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const { KG, LBS } = MeasurementSystem;
const stored = () => TestBed.inject(LoggedSessionService).getMyDetails(true);
const reloaded = (more: Reply = {}) => ({
  status: 200,
  data: { user: { id_user: 3, id_application: 7, username: 'marta', ...more } },
});

beforeEach(() => void TestBed.configureTestingModule({ providers: provideCore() }));

describe('a setting', () => {
  const UNIT = 'users/3/measurement-system';

  it.each<[string, Reply | null, Reply | null, ResponseStatus, MeasurementSystem]>([
    ['that the server took', { status: 200 }, reloaded({ measurement_system: 1 }), SUCCESS, LBS],
    ['that was taken before the record could not be loaded', { status: 200 }, null, SUCCESS, LBS],
    ['that was taken without an answer', null, reloaded({ measurement_system: 1 }), SUCCESS, LBS],
    ['that did not arrive', null, reloaded({ measurement_system: 0 }), API_ERROR, KG],
    ['of which nothing is known', null, null, API_ERROR, KG],
    ['that was refused', { status: 400, error: 5 }, null, API_ERROR, KG],
  ])('%s is stored as the server has it', async (_, reply, user, success, system) => {
    signIn();
    vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockResolvedValue(false);
    const changing = TestBed.inject(ChangeMeasurementSystemCase).execute(LBS);
    expect(answer(UNIT, reply, reply ? 200 : 500)['weight']).toBe('1');
    await settle();
    if (reply?.['status'] !== 400) await answerLooks(changing, 'users/getUser.php', user, user ? 200 : 500);
    expect((await changing).success).toBe(success);
    expect(stored().measurementSystem).toBe(system);
  });

  it('of a session that has ended changes nothing of the next member', async () => {
    signIn();
    const changing = TestBed.inject(ChangeMeasurementSystemCase).execute(LBS);
    await settle();
    LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    signIn({ idUser: 4, username: 'leo' });
    expect(await changing).toEqual({ success: PROCESS_CANCELLED });
    TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith('users/getUser.php'));
    expect(stored().measurementSystem).toBe(KG);
  });
});

it('sends e-mail settings by the names of the server', async () => {
  signIn();
  const preferences = { ...new UserDetails().communicationPreferences, receiveEmails: true, receiveEventEmails: true };
  const saving = TestBed.inject(SaveCommunicationPreferencesCase).execute(preferences);
  const sent = answer('users/editCommunicationSettings.php', { status: 200 });
  expect(sent).toMatchObject({
    action_by: '3',
    'settings[receive_emails]': 'true',
    'settings[receive_mail_events]': 'true',
    'settings[receive_conversation_email]': 'false',
    'settings[receive_newsletters]': 'false',
    'settings[receive_marketing_promotions]': 'false',
  });
  expect(sent).not.toHaveProperty('id_user');
  await settle();
  answer('users/getUser.php', null, 500);
  expect((await saving).success).toBe(SUCCESS);
  expect(stored().communicationPreferences).toEqual(preferences);
});

it.each([
  [true, false, { success: true }, false],
  [true, true, { success: true }, true],
  [false, false, { success: true }, true],
  [true, false, { success: false }, true],
])('a name shown before (%s) and now (%s) brings the warning in the chats back', async (before, now, reply, isWarned) => {
  const settings = { ...new UserDetails().privacySettings, showName: before };
  signIn({ privacySettings: settings });
  const usersService = TestBed.inject(UsersService);
  usersService.setPrivacyWarningShown(true);
  const saving = TestBed.inject(SavePrivacySettingsCase).execute({ ...settings, showName: now });
  expect(answer('users/saveUserPrivacySettings.php', { status: 200, ...reply })['show_name']).toBe(String(now));
  await settle();
  if (reply.success) answer('users/getUser.php', reloaded({ user_privacy_settings: { show_name: now } }));
  await saving;
  expect(usersService.getPrivacyWarningShown()).toBe(isWarned);
});

it('takes data for saved when they stand at the server as they were sent', async () => {
  const editProfile = TestBed.inject(EditProfileCase);
  const now = [
    { idField: 7, value: 600111222 },
    { idField: 13, value: 'Oliva' },
  ];
  const isSaved = (sent: ApiParams) => editProfile.found(now, sent)?.success === SUCCESS;
  expect(isSaved({ 'fields[7]': '600111222', 'fields[14]': '' })).toBe(true);
  expect(isSaved({ 'fields[7]': '600111222', 'fields[13]': 'Gandia' })).toBe(false);
  // Nothing to send: the testing backend would complain of a request.
  expect(await editProfile.execute({})).toMatchObject({ success: SUCCESS });
});

it.each<[string, Reply | null]>([
  ['saved', { status: 200 }],
  ['sent without an answer', null],
])('who signed in by e-mail is remembered by user name once another address is %s', async (_, reply) => {
  signIn();
  const credentials = { usernameOrEmail: 'marta@home.es', password: 'secret' };
  const [accounts, session] = [TestBed.inject(AccountsService), TestBed.inject(LoggedSessionService)];
  session.setMyCredentials(credentials);
  accounts.setStoredAccounts([StoredAccount.of({ username: 'marta', credentials, idUser: 3, idApplication: 7 })]);
  const saving = TestBed.inject(EditProfileCase).execute({ 'fields[5]': 'new@home.es' });
  expect(answer('users/editUser.php', reply, reply ? 200 : 500)['fields[5]']).toBe('new@home.es');
  await settle();
  expect(await saving).toMatchObject(reply ? { success: SUCCESS } : NO_ANSWER);
  const renamed = { usernameOrEmail: 'marta', password: 'secret' };
  expect(session.getMyCredentialsFromCache()).toEqual(renamed);
  expect(accounts.getStoredAccounts()[0].credentials).toEqual(renamed);
});
