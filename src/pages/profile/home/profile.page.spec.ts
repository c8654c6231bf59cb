import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { AppData } from '@app/models/center/app-data';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import type { UserProfileItems } from '@app/models/users/user-profile-items';
import { PenaltiesService } from '@app/services/penalties/penalties.service';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ProfilePage } from './profile.page';

const { ACTIVE, CANCELLED, EXPIRED, PAUSED } = UserMembershipStatus;

let items: UserProfileItems | null;
let penalties: { id: number; name: string }[] | null;
let fixture: ComponentFixture<ProfilePage>;
const page = () => fixture.nativeElement as HTMLElement;
const texts = (selector: string) => [...page().querySelectorAll(selector)].map(({ textContent }) => textContent!.trim());
const opened = { dialog: vi.fn(), memberships: vi.fn() };

function holding(...statuses: UserMembershipStatus[]): UserProfileItems {
  return {
    memberships: statuses.map((status, place) => ({ idUserMembership: place, name: `Fee ${place}`, status })),
    credits: 0,
    totalActiveTickets: 0,
    totalActivePenalties: 2,
    vouchersTotalSlots: 0,
    vouchersAvailableSlots: 0,
    showVouchersSection: true,
    showTicketsSection: false,
    showCreditSection: false,
  };
}

function expectSoon(check: () => void): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    check();
  });
}

function open(): Promise<void> {
  fixture = TestBed.createComponent(ProfilePage);
  return expectSoon(() => expect(page().querySelector('membership-section')).not.toBeNull());
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  ApplicationService.setAppData(AppData.of({ idApplication: 7 }));
  items = holding();
  penalties = [{ id: 1, name: 'Late' }];
  Object.values(opened).forEach((operation) => operation.mockReset());
  vi.spyOn(TestBed.inject(DialogService), 'open').mockImplementation(opened.dialog);
  vi.spyOn(TestBed.inject(RoutingService), 'goToMyMemberships').mockImplementation(opened.memberships);
  vi.spyOn(TestBed.inject(FeatureFlagsService), 'isFeatureDone').mockResolvedValue(true);
  vi.spyOn(TestBed.inject(UsersService), 'getMyItemsInfo').mockImplementation(() => of(items));
  vi.spyOn(TestBed.inject(PenaltiesService), 'getApplicationPenalties').mockImplementation(() => of(penalties));
});

it.each([
  ['none', [], [], ['dialog']],
  ['only past ones', [EXPIRED, CANCELLED], [], ['dialog', 'memberships']],
  ['some that run', [EXPIRED, ACTIVE, PAUSED], ['Fee 1', 'Fee 2'], ['memberships']],
])('leads a member with %s to memberships that fit', async (_, statuses, rows, ways) => {
  items = holding(...statuses);
  await open();
  expect(texts('.membership')).toEqual(rows);
  page()
    .querySelectorAll<HTMLElement>('membership-section .title button')
    .forEach((button) => button.click());
  const calls = Object.entries(opened).filter(([, { mock }]) => mock.calls.length > 0);
  expect(calls.map(([way]) => way)).toEqual(ways);
});

it('offers no membership while nobody knows what the member has', async () => {
  items = null;
  await open();
  expect(page().querySelector('[role=alert]')).not.toBeNull();
  page().querySelector<HTMLElement>('membership-section .title button')!.click();
  expect(opened.memberships).toHaveBeenCalledTimes(1);
  expect(opened.dialog).not.toHaveBeenCalled();
  expect(texts('icon-row .text')).toContain('penalties');

  items = holding(ACTIVE);
  page().querySelector<HTMLElement>('[role=alert] ion-button')!.click();
  await expectSoon(() => expect(texts('.membership')).toEqual(['Fee 0']));
  expect(page().querySelector('[role=alert]')).toBeNull();
  expect(texts('icon-row .text')).toContain('penalties (2)');
});

it('has no way to penalties at a centre without any', async () => {
  penalties = [];
  await open();
  expect(texts('icon-row .text').join()).not.toContain('penalties');
});
