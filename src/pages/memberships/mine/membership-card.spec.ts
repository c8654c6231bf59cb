import { TestBed } from '@angular/core/testing';
import { DatesService } from '@app/core/time/dates.service';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import { UserMembershipSummary } from '@app/models/memberships/user-membership-summary';
import { provideCore } from '@app/testing/core';
import { expect, it } from 'vitest';
import { membershipCard } from './membership-card';

const { ACTIVE, PAUSED } = UserMembershipStatus;

it.each([
  [
    'with all its dates',
    { validUntil: '2020-12-31', nextPaymentDate: '2020-02-01' },
    'valid_since validUntil next_payment payment',
  ],
  ['without an end', {}, 'valid_since validUntil - payment'],
  [
    'paused until a day',
    { status: PAUSED, pausedDate: '2020-01-01', reactivateDate: '2020-03-01' },
    'paused_since paused_until - payment',
  ],
  ['just paused', { status: PAUSED, pausedDate: '2020-01-01' }, 'paused_since payment'],
  ['paused, nobody knows since when', { status: PAUSED }, 'payment'],
])('the card of a membership %s keeps the payment on the right', (_, fields, expected) => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const membership = UserMembershipSummary.of({ status: ACTIVE, validSince: '2020-01-01', ...fields });
  const writer = { datesService: TestBed.inject(DatesService), translate: (key: string) => key, price: String };
  const { textRows } = membershipCard(membership, writer);
  expect(textRows.map(({ title }) => title ?? '-').join(' ')).toBe(expected);
  if (!membership.validUntil && membership.status === ACTIVE) expect(textRows[1].text).toBe('unlimited');
});
