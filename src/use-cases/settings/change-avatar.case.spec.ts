import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AccountsService } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { answer, provideCore, settle, signIn, toaster } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { beforeEach, expect, it } from 'vitest';
import { ChangeAvatarCase } from './change-avatar.case';

const avatar = () => TestBed.inject(LoggedSessionService).getMyDetails().avatar;

async function choose(photo: string | null): Promise<{ end: Promise<void> }> {
  TestBed.inject(ScriptedDevice).photo = photo;
  const end = TestBed.inject(ChangeAvatarCase).execute();
  await settle();
  return { end };
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn({ avatar: 'old' });
  TestBed.inject(AccountsService).setStoredAccounts([StoredAccount.of({ username: 'marta', avatar: 'old' })]);
});

it.each([
  ['is saved', { status: 200 }, 200],
  ['may be saved, as no answer came', null, 500],
])('a photo that %s shows everywhere', async (_, reply, status) => {
  const { end } = await choose('data:image/jpeg;base64,AAAA');
  expect(answer('users/saveUserAvatar.php', reply, status)).toMatchObject({ id_user: '3', avatar: 'AAAA' });
  await settle();
  const user = { id_user: 3, id_application: 7, username: 'marta', full_name: 'Marta', avatar: 'new' };
  answer('users/getUser.php', { status: 200, data: { user } });
  await end;
  expect(avatar()).toBe('new');
  expect(TestBed.inject(AccountsService).getStoredAccounts()[0]).toMatchObject({ avatar: 'new', fullName: 'Marta' });
});

it('says that a photo can be sent again when nothing shows whether it arrived', async () => {
  const { end } = await choose('data:image/jpeg;base64,AAAA');
  answer('users/saveUserAvatar.php', null, 500);
  await settle();
  answer('users/getUser.php', null, 500);
  await end;
  expect(toaster.showInfoMessage.mock.calls).toEqual([['repeat_is_safe']]);
  expect(toaster.showErrorMessage).not.toHaveBeenCalled();
});

it('tells why the server refuses a photo', async () => {
  const { end } = await choose('data:image/jpeg;base64,AAAA');
  answer('users/saveUserAvatar.php', { status: 400, error: 6014 });
  await end;
  expect(toaster.showErrorMessage.mock.calls).toEqual([['error.8', false]]);
  expect(avatar()).toBe('old');
});

it.each([
  [null, 0],
  ['data:,', 1],
])('sends nothing for the picture %s', async (photo, messages) => {
  await (
    await choose(photo)
  ).end;
  expect(toaster.showErrorMessage).toHaveBeenCalledTimes(messages);
  TestBed.inject(HttpTestingController).verify();
});
