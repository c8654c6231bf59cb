import { expect, it } from 'vitest';
import { PaidStatus } from '../payment/paid-status';
import { CourseListItem } from './course-list-item';
import { CourseSession } from './course-session';

it.each([
  [20, 20, false, false],
  [20, 21, true, true],
  [20, 19, true, false],
])(
  '%i places, %i taken, waiting list open %s: full but to wait for %s',
  (capacity, nInscribed, canJoinWaitingList, isOffered) => {
    expect(CourseListItem.of({ capacity, nInscribed, canJoinWaitingList }).isFullButCanJoinWaitingList()).toBe(isOffered);
  },
);

it('a course session paid by instalments never offers the deposit', () => {
  const session = CourseSession.of({ deposit: 5, totalDueToPay: 20, paidStatus: PaidStatus.PENDING });
  expect(session.canPayDeposit()).toBe(true);
  expect(CourseSession.of({ ...session, paidStatus: PaidStatus.SCHEDULED_PAYMENT }).canPayDeposit()).toBe(false);
});
