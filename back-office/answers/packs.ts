import { signedIn, type Route } from '../api.ts';
import { isHeld, paidStatus } from '../data/debts.ts';
import type { PackBooking } from '../data/packs.ts';
import { dayText, timeText } from '../dates.ts';

const TOTAL = 0;
const PER_USER = 1;

const times = ({ start, end }: { start: Date; end: Date }) => ({ start_time: timeText(start), end_time: timeText(end) });

function packBookingReply(booking: PackBooking) {
  return {
    id: booking.id,
    id_pack: booking.packId,
    name: booking.name,
    paid_status: paidStatus(booking.debt),
    date: dayText(booking.start),
    ...times(booking),
    num_users: booking.users,
    amount: booking.debt.price,
    amount_paid: booking.debt.paid,
    deleted: booking.cancelledAt !== null,
    items: {
      activities: booking.activities.map((activity) => ({
        id_activity_calendar: activity.sessionId,
        activity_name: activity.name,
        ...times(activity),
        num_users: booking.users,
        price_type: TOTAL,
      })),
      bookings: booking.resources.map((resource) => ({
        id: resource.bookingId,
        facility_name: resource.name,
        ...times(resource),
        num_users: booking.users,
        price_type: TOTAL,
      })),
      pos_items: booking.items.map(({ id, name, price, quantity }) => ({
        id_item: id,
        name,
        amount: price,
        price_type: PER_USER,
        quantity,
        image: '',
      })),
    },
  };
}

export const routes: Route[] = [
  signedIn('GET', 'packs/categories', (call) => ({
    categories: call.world.packCategories
      .filter(({ centerId }) => centerId === call.sender.centerId)
      .map(({ id, name }) => ({ id, name })),
  })),

  // The list itself is the data.
  signedIn('GET', 'packs/user/{idUser}/bookings', (call) =>
    call.world.packBookings
      .filter(({ memberId, cancelledAt, debt }) => memberId === call.sender.id && cancelledAt === null && isHeld(debt))
      .map(packBookingReply),
  ),
];
