import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { UserMembership } from '@app/models/memberships/user-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { provideCore, settle, signIn } from '@app/testing/core';
import { CancelMembershipCase } from '@app/use-cases/memberships/cancel-membership.case';
import { of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { CancelUserMembershipPage } from './cancel-user-membership.page';

const { OTHER_REASON, USER_INJURY } = CancelMembershipReason;

afterEach(() => void vi.useRealTimers());

function openAppOn(day: Date): void {
  vi.setSystemTime(day);
  document.dispatchEvent(new Event('visibilitychange'));
}

it.each([
  ['2027-03-11', new Date(2027, 2, 11)],
  ['2027-03-09', new Date(2027, 2, 10)],
  ['', new Date(2027, 2, 10)],
])('a membership committed until "%s" is cancelled for that day or today, once there is a reason', async (date, lastDay) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  openAppOn(new Date(2027, 2, 10, 18));
  const getMyMembership = () => of(UserMembership.of({ idUserMembership: 4, commitmentDate: date }));
  const execute = vi.fn().mockResolvedValue({ success: ResponseStatus.API_ERROR, message: 'Refused' });
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: MembershipService, useValue: { getMyMembership } },
      { provide: CancelMembershipCase, useValue: { execute } },
    ),
  });
  signIn();
  vi.spyOn(TestBed.inject(RoutingService), 'readState').mockReturnValue({ idUserMembership: 4 });
  const fixture = TestBed.createComponent(CancelUserMembershipPage);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const cancel = async (reason: CancelMembershipReason, otherReason: string) => {
    fixture.componentInstance['form']().patchValue({ reason, otherReason });
    await fixture.whenStable();
    page.querySelector<HTMLElement>('.buttons custom-color-button:last-child ion-button')!.click();
    await settle();
    await fixture.whenStable();
  };
  await cancel(OTHER_REASON, ' ');
  expect(execute).not.toHaveBeenCalled();
  // What was typed for another reason goes along.
  await cancel(USER_INJURY, 'Moving');
  expect(execute.mock.calls).toEqual([[4, lastDay, USER_INJURY, 'Moving']]);
  expect(page.querySelector('[role=alert]')?.textContent).toContain('Refused');

  openAppOn(new Date(2027, 2, 12));
  await fixture.whenStable();
  expect(fixture.componentInstance['form']().value, 'the next morning').toMatchObject({
    cancellationDate: new Date(2027, 2, 12),
    otherReason: 'Moving',
  });
});
