import type { MembershipProfile } from '@app/models/shop/membership-profile';

/** The ways to pay a membership that last equally long. */
export interface MembershipProfileGroup {
  /** "3M"; it wins over `validUntil`. Null in both stands for no end. */
  validFor: string | null;
  validUntil: string | null;
  profiles: MembershipProfile[];
}

const UNTIL_DATE = [10, 0];
const WITHOUT_END = [11, 0];

/**
 * Lengths first, the shortest unit and number before; then the last days, and what has no end. Inside a group whoever pays
 * most often comes first, after single payments.
 */
export function groupProfiles(
  profiles: readonly MembershipProfile[],
  unitPosition: (unit: string) => number,
): MembershipProfileGroup[] {
  const groups = new Map<string, MembershipProfileGroup>();
  for (const profile of [...profiles].sort((one, other) => one.paymentFrequency - other.paymentFrequency)) {
    const { validFor, validUntil } = profile;
    const key = validFor ?? validUntil ?? '';
    const group = groups.get(key);
    if (group) group.profiles.push(profile);
    else groups.set(key, { validFor, validUntil, profiles: [profile] });
  }
  const positionOf = ({ validFor, validUntil }: MembershipProfileGroup): number[] => {
    if (!validFor) return validUntil ? UNTIL_DATE : WITHOUT_END;
    return [unitPosition(validFor.slice(-1)), Number.parseInt(validFor, 10)];
  };
  return [...groups.values()]
    .map((group) => ({ group, position: positionOf(group) }))
    .sort(({ position: one }, { position: other }) => one[0] - other[0] || one[1] - other[1])
    .map(({ group }) => group);
}
