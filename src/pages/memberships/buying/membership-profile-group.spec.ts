import { MembershipProfile } from '@app/models/shop/membership-profile';
import { expect, it } from 'vitest';
import { groupProfiles } from './membership-profile-group';

const unitPosition = (unit: string) => 'DWMY'.indexOf(unit);
const profile = (end: string, paymentFrequency = 1) =>
  MembershipProfile.of({ [end.includes('-') ? 'validUntil' : 'validFor']: end || null, paymentFrequency });

it.each([
  [
    ['1Y', '6M', '30D', '2027-01-01', '', '2W'],
    ['30D', '2W', '6M', '1Y', '2027-01-01', ''],
  ],
  [
    ['1Y', '12M', '6M', '3M'],
    ['3M', '6M', '12M', '1Y'],
  ],
  [
    ['2028-01-01', '2027-01-01'],
    ['2028-01-01', '2027-01-01'],
  ],
])('lists the ways to pay by how long they last: %s', (ends, expected) => {
  const groups = groupProfiles(
    ends.map((end) => profile(end)),
    unitPosition,
  );
  expect(groups.map(({ validFor, validUntil }) => validFor ?? validUntil ?? '')).toEqual(expected);
});

it('lists what lasts equally long together, single payments first', () => {
  const groups = groupProfiles([profile('1Y', 12), profile('1M'), profile('1Y', 0), profile('1Y')], unitPosition);
  expect(groups.map(({ profiles }) => profiles.map(({ paymentFrequency }) => paymentFrequency))).toEqual([[1], [0, 1, 12]]);
});
