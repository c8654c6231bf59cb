/*
 * Checks that online cancellation depends on the membership's profile alone, while being over
 * depends on its status alone.
 */
import { describe, expect, it } from 'vitest';
import { UserMembershipStatus as Status } from './user-membership';
import { UserMembershipBuilder } from './user-membership.builder';

describe('a membership that the member holds', () => {
  // The cancelled row still expects `cancel` to be true, because `canBeCanceled` doesn't look at
  // the status. A null and a missing profile both mean no.
  it.each`
    status                 | profile                    | cancel   | over
    ${Status.ACTIVE}       | ${{ online_cancel: true }} | ${true}  | ${false}
    ${Status.PAUSED}       | ${{ online_cancel: '0' }}  | ${false} | ${false}
    ${Status.SEPA_PENDING} | ${null}                    | ${false} | ${false}
    ${Status.EXPIRED}      | ${undefined}               | ${false} | ${true}
    ${Status.CANCELLED}    | ${{ online_cancel: true }} | ${true}  | ${true}
  `('state $status, profile $profile: can be cancelled online $cancel, is over $over', ({ status, profile, cancel, over }) => {
    // The status goes in as text to show that the builder turns it into a number.
    const membership = new UserMembershipBuilder().buildUserMembership({ status: String(status), membership_profile: profile });
    expect([membership.canBeCanceled(), membership.isExpiredOrCancelled()]).toEqual([cancel, over]);
  });
});
