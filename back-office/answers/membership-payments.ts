/*
 * Lists the payments of one membership held by the sender: its fees, its other payments, and its
 * receipts. Each route first makes sure that the membership is the sender's own, then lets
 * paidAndOpen pick the matching receipts and open payments by operation. Nothing is stored or
 * changed here.
 */
import { signedIn, type MemberCall, type Route } from '../api.ts';
import type { HeldMembership } from '../data/memberships.ts';
import { feeDay, isOpen, type Operation } from '../data/payments.ts';
import { dayText, stamp } from '../dates.ts';
import { refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';
import { comingFees, linkToReceipt } from './booking/receipts.ts';

/** The state of a payment, as the app's records number it. */
const Status = { PENDING: 0, PAID: 1, PARTLY_PAID: 4, DISABLED: 6 } as const;

/**
 * An unknown id and someone else's membership get the same 403.
 */
function heldMembership(call: MemberCall): HeldMembership {
  const held = find(call.world.heldMemberships, call.number('id_user_membership'));
  return held?.memberId === call.sender.id ? held : refuseWithStatus(403);
}

/** What was paid and what is open of a membership: its fees, or everything else. */
function paidAndOpen({ world }: MemberCall, held: HeldMembership, isWanted: (operation: Operation) => boolean) {
  // Records that belong to no membership have a null heldId and so never match.
  const ofHeld = ({ heldId, operation }: { heldId: number | null; operation: Operation }) =>
    heldId === held.id && isWanted(operation);
  // filter returns new arrays. That lets the transactions route sort the paid ones in place
  // without reordering world.receipts.
  return { paid: world.receipts.filter(ofHeld), open: world.pendingPayments.filter(isOpen).filter(ofHeld) };
}

const isFee = (operation: Operation): boolean => operation === 'MEMBERSHIP_FEE';

export const routes: Route[] = [
  signedIn('POST', 'users/getUserMembershipFees.php', (call) => {
    const held = heldMembership(call);
    const { paid, open } = paidAndOpen(call, held, isFee);
    // A fee covers 30 days counting both ends, hence the 29: one that starts on 1 March ends on 30
    // March. The end is a copy, as setDate would otherwise move the start too.
    const fee = (id: number, start: Date, amount: number, status: number) => {
      const end = new Date(start);
      end.setDate(end.getDate() + 29);
      const dates = { payment_date: dayText(start), start_date: dayText(start), end_date: dayText(end) };
      return { id_pending_payment: id, amount, status, ...dates };
    };
    // Paid fees come first, then open ones, then those still to come. An open fee shows the full
    // price as amount and the rest as amount_pending: with 20 left of 50 it is partly paid, with
    // all 50 left it is pending. Coming fees are dated by feeDay and marked disabled.
    return {
      membership_fees: [
        ...paid.map((receipt) => fee(receipt.id, receipt.at, receipt.amount, Status.PAID)),
        ...open.map(({ id, since, amount }) => ({
          ...fee(id, since, held.price, amount < held.price ? Status.PARTLY_PAID : Status.PENDING),
          amount_pending: amount,
        })),
        ...comingFees(held).map(({ id, month, amount }) => fee(id, feeDay(month), amount, Status.DISABLED)),
      ],
    };
  }),

  signedIn('POST', 'users/getMembershipOtherPayments.php', (call) => {
    // Whatever isn't a monthly fee lands here, such as the joining fee or a single payment for the
    // whole membership.
    const { paid, open } = paidAndOpen(call, heldMembership(call), (operation) => !isFee(operation));
    const payment = (id: number, date: Date, amount: number, type: Operation, status: number) => ({
      id_transaction_pending: id,
      payment_date: stamp(date),
      amount,
      status,
      type,
    });
    // Unlike with the fees, an open payment shows just the amount still due and is always marked
    // pending.
    return {
      membership_other_payments: [
        ...paid.map(({ id, at, amount, operation }) => payment(id, at, amount, operation, Status.PAID)),
        ...open.map(({ id, since, amount, operation }) => payment(id, since, amount, operation, Status.PENDING)),
      ],
    };
  }),

  signedIn('POST', 'users/getUserMembershipTransactions.php', (call) => ({
    transactions: paidAndOpen(call, heldMembership(call), () => true)
      .paid.sort((one, other) => other.at.getTime() - one.at.getTime() || other.id - one.id)
      .map(({ id, at, amount, concept }) => ({
        id_receipt: id,
        date_time: stamp(at),
        amount,
        receiptUrl: linkToReceipt(call, call.sender, id),
        concept,
      })),
  })),
];
