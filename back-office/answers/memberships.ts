import { signedIn, type Route } from '../api.ts';
import type { HeldMembership } from '../data/memberships.ts';
import { at, stamp } from '../dates.ts';

const WARNING_DAYS = 15;

const isSoon = (date: Date | null): date is Date => date !== null && date >= at(0) && date <= at(WARNING_DAYS);

const warning = ({ id, name, canCancelOnline }: HeldMembership) => ({
  id_membership: id,
  name_membership: name,
  can_cancel_online: canCancelOnline,
});

export const routes: Route[] = [
  signedIn('GET', 'users/{idUser}/memberships/autorenew', (call) => ({
    memberships_to_autorenew: call.world.heldMemberships
      .filter(({ memberId, renewsAt }) => memberId === call.sender.id && isSoon(renewsAt))
      .map((held) => ({ ...warning(held), timestamp_to_autorenew: stamp(held.renewsAt!) })),
  })),

  signedIn('GET', 'users/{idUser}/memberships/commitment/end', (call) => ({
    memberships_to_end_commitment: call.world.heldMemberships
      .filter(({ memberId, commitmentEndsAt }) => memberId === call.sender.id && isSoon(commitmentEndsAt))
      .map((held) => ({ ...warning(held), timestamp_to_end_commitment: stamp(held.commitmentEndsAt!) })),
  })),
];
