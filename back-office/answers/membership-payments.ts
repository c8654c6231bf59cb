import { signedIn, type MemberCall, type Route } from '../api.ts';
import type { HeldMembership } from '../data/memberships.ts';
import type { PendingPayment } from '../data/payments.ts';
import { at, dayText, stamp } from '../dates.ts';
import { refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';

/** The state of a payment, as the app's records number it. */
const Status = { PENDING: 0, PAID: 1, IN_REMITTANCE: 2, PARTLY_PAID: 4, DISABLED: 6 } as const;
const JOINING_FEE = 15;

function heldMembership(call: MemberCall): { held: HeldMembership; price: number } {
  const held = find(call.world.heldMemberships, call.number('id_user_membership'));
  if (held?.memberId !== call.sender.id) refuseWithStatus(403);
  return { held, price: find(call.world.purchasables, held.membershipId)!.price };
}

/** The fees of the last months and the next, by months from the current one. What is open of them can be paid. */
function fees(call: MemberCall) {
  const { held, price } = heldMembership(call);
  return [-2, -1, 0, 1].map((month) => {
    const start = at(month * 30 - 3);
    const payment = call.world.pendingPayments.find(
      ({ memberId, feeMonth }) => memberId === call.sender.id && feeMonth === month,
    );
    return {
      id_pending_payment: payment?.id ?? held.id * 10 + month + 2,
      payment_date: dayText(start),
      amount: price,
      ...(payment && payment.paidAt === null && { amount_pending: payment.amount }),
      status: feeStatus(month, price, payment),
      start_date: dayText(start),
      end_date: dayText(at((month + 1) * 30 - 4)),
    };
  });
}

function feeStatus(month: number, price: number, payment: PendingPayment | undefined): number {
  if (month > 0) return Status.DISABLED;
  if (payment && payment.paidAt === null) return payment.amount < price ? Status.PARTLY_PAID : Status.PENDING;
  return month === 0 && !payment ? Status.IN_REMITTANCE : Status.PAID;
}

export const routes: Route[] = [
  signedIn('POST', 'users/getUserMembershipFees.php', (call) => ({ membership_fees: fees(call) })),

  signedIn('POST', 'users/getMembershipOtherPayments.php', (call) => ({
    membership_other_payments: [
      {
        id_transaction_pending: heldMembership(call).held.id * 10 + 9,
        payment_date: stamp(call.sender.registered),
        amount: JOINING_FEE,
        status: Status.PAID,
        type: 'MEMBERSHIP_JOINING_FEE',
      },
    ],
  })),

  signedIn('POST', 'users/getUserMembershipTransactions.php', (call) => {
    const { held } = heldMembership(call);
    return {
      transactions: fees(call)
        .filter(({ status }) => status === Status.PAID)
        .map(({ id_pending_payment, payment_date, amount }) => ({
          id_receipt: id_pending_payment,
          date_time: `${payment_date} 09:00:00`,
          amount,
          receiptUrl: '',
          concept: held.name,
        })),
    };
  }),
];
