import { signedIn, type Route } from '../api.ts';
import { dueOf, type Penalty } from '../data/penalties.ts';
import { dayText } from '../dates.ts';
import { find } from '../world.ts';

/** As the app's records number them. */
const PaidStatus = { NOT_APPLICABLE: 0, PAID: 1, PENDING: 2, PARTIALLY_PAID: 5 } as const;

function paidStatus(penalty: Penalty): number {
  if (penalty.fee === 0) return PaidStatus.NOT_APPLICABLE;
  if (dueOf(penalty) === 0) return PaidStatus.PAID;
  return penalty.paid > 0 ? PaidStatus.PARTIALLY_PAID : PaidStatus.PENDING;
}

export const routes: Route[] = [
  // The list is the reply's data itself.
  signedIn('POST', 'application/getPenalties.php', ({ world, sender }) =>
    world.penaltyKinds
      .filter(({ centerId }) => centerId === sender.centerId)
      .map(({ id, name }) => ({ id_penalty: id, name_penalty: name })),
  ),

  signedIn('GET', 'users/{idUser}/penalties', ({ world, sender }) => ({
    penalties: world.penalties
      .filter(({ memberId }) => memberId === sender.id)
      .map((penalty) => ({
        id_user_penalty: penalty.id,
        name_penalty: find(world.penaltyKinds, penalty.kindId)!.name,
        block_access: penalty.accessRestricted,
        block_bookings: penalty.bookingRestricted,
        block_bookings_meanwhile: penalty.bookingRestrictedMeanwhile,
        delete_bookings: penalty.deletesBookings,
        penalty_since: dayText(penalty.start),
        penalty_until: penalty.end && dayText(penalty.end),
        extra_fee: penalty.fee,
        total_due_to_pay: dueOf(penalty),
        payment_status: paidStatus(penalty),
      })),
  })),
];
