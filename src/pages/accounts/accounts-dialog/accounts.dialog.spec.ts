import { TestBed } from '@angular/core/testing';
import { MatDialog } from '@angular/material/dialog';
import { AccountsService } from '@app/core/session/accounts.service';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { provideCore } from '@app/testing/core';
import { ChangeAccountCase } from '@app/use-cases/accounts/change-account.case';
import { expect, it, vi } from 'vitest';
import { AccountsDialog } from './accounts.dialog';

it('lists the remembered accounts by full name and hands on the tapped one', async () => {
  const steps: string[] = [];
  const doubles = [
    { provide: MatDialog, useValue: { closeAll: () => steps.push('closed') } },
    { provide: ChangeAccountCase, useValue: { execute: ({ username }: StoredAccount) => steps.push(username) } },
  ];
  TestBed.configureTestingModule({ providers: provideCore({}, ...doubles) });
  const accounts = ['ana', 'Zoe', ''].map((fullName, id) =>
    StoredAccount.of({
      username: `user${id}`,
      credentials: { usernameOrEmail: 'x', password: 'y' },
      idApplication: 7,
      idUser: id,
      fullName,
    }),
  );
  vi.spyOn(TestBed.inject(AccountsService), 'getStoredAccounts').mockReturnValue(accounts);
  const fixture = TestBed.createComponent(AccountsDialog);
  await fixture.whenStable();
  const rows = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('li button')];
  expect(rows.map(({ textContent }) => textContent)).toEqual([' - user2', 'Zoe - user1', 'ana - user0']);
  rows[1].click();
  expect(steps).toEqual(['closed', 'user1']);
});
