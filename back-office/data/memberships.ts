import { at } from '../dates.ts';

/** A membership that a member holds. */
export interface HeldMembership {
  id: number;
  memberId: number;
  membershipId: number;
  name: string;
  /** As the app's records number it: 1 is active. */
  status: number;
  renewsAt: Date | null;
  commitmentEndsAt: Date | null;
  canCancelOnline: boolean;
}

export function createHeldMemberships(): HeldMembership[] {
  const held = (id: number, memberId: number, given: Partial<HeldMembership> = {}): HeldMembership => ({
    id,
    memberId,
    membershipId: 861,
    name: 'Cuota completa',
    status: 1,
    renewsAt: at(200),
    commitmentEndsAt: null,
    canCancelOnline: true,
    ...given,
  });
  return [held(301, 1201), held(302, 1203), held(303, 1212, { renewsAt: at(6) }), held(304, 1211)];
}
