import { TestBed } from '@angular/core/testing';
import { ScannerService } from '@app/core/device/scanner.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData, ConversationPermission } from '@app/models/center/app-data';
import type { ChatUser } from '@app/models/chats/chat';
import type { FoundUser } from '@app/models/users/found-user';
import { UserType } from '@app/models/users/user-type';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, signIn, toaster, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { NewChatPage } from './new-chat.page';
import { UserCardComponent } from './user-card.component';

const found = (idUser: number, userType: UserType, canBeAdded = true): FoundUser => ({
  idUser,
  userType,
  canBeAdded,
  fullName: `Ana ${idUser}`,
  username: '',
  avatar: '',
});
const people = [
  found(1, UserType.SUPER_ADMIN),
  found(2, UserType.ADMIN),
  found(4, UserType.EMPLOYEE, false),
  found(5, UserType.MEMBER),
];

beforeEach(() => {
  const getUser = (id: number) => of(people.find(({ idUser }) => idUser === id) ?? null);
  const usersService = { findUsers: () => of(people), getUser };
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: UsersService, useValue: usersService }) });
  signIn({ fullName: 'Marta' });
});

async function open(createConversations: ConversationPermission) {
  vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(AppData.of({ createConversations })));
  const page = TestBed.createComponent(NewChatPage).componentInstance as unknown as {
    addedUsers: () => ChatUser[];
    center: { value: () => unknown };
    filterText: { set: (text: string) => void };
    results: () => { user: FoundUser; isAdded: boolean }[];
    scan: () => Promise<void>;
    toggle: (user: FoundUser) => void;
  };
  await until(() => expect(page.center.value()).toBeDefined());
  return page;
}

it('adds and removes those who are found, the member first', async () => {
  const page = await open(ConversationPermission.ALLOWED);
  page.filterText.set('ana');
  await until(() => expect(page.results()).toHaveLength(4));
  for (const index of [3, 1, 2]) page.toggle(people[index]!);
  expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith('cannot_add_user');
  expect(page.addedUsers().map(({ idUser }) => idUser)).toEqual([3, 5, 2]);
  page.toggle(people[3]!);
  expect(page.results().filter(({ isAdded }) => isAdded)).toMatchObject([{ user: { idUser: 2 } }]);
});

it.each([
  [{ userId: 5 }, 'only_admins_and_employees'],
  [{ userId: 4 }, 'cannot_add_user'],
  [{ userId: 2 }, 'user_already_added'],
  [{}, 'invalid_qr_code'],
])('where members write only to the staff, scanning %o says %s', async (payload, problem) => {
  const page = await open(ConversationPermission.ONLY_WITH_ADMINS_OR_EMPLOYEES);
  page.filterText.set('ana');
  await until(() => expect(page.results().map(({ user }) => user.idUser)).toEqual([2, 4]));
  page.toggle(people[1]!);
  vi.spyOn(TestBed.inject(ScannerService), 'startScanAndDecodeToken').mockResolvedValue(payload);
  await page.scan();
  expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith(problem);
  expect(page.addedUsers()).toHaveLength(2);
});

it.each([
  ['José Pérez', 'pér', 'Pér'],
  ['José Pérez', 'jose', ''],
  ['<b>Ana</b>', 'ana', 'Ana'],
])('writes the name %s as it is, and of "%s" colours "%s"', async (fullName, highlightText, coloured) => {
  const fixture = TestBed.createComponent(UserCardComponent);
  fixture.componentRef.setInput('user', { idUser: 5, fullName, avatar: '' });
  fixture.componentRef.setInput('highlightText', highlightText);
  await fixture.whenStable();
  const name: HTMLElement = fixture.nativeElement.querySelector('p');
  expect([name.textContent?.trim(), name.querySelector('mark')?.textContent]).toEqual([fullName, coloured]);
});
