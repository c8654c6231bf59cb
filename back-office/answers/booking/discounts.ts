/*
 * Checks discount codes and uses them up. The app can check a typed code beforehand, but that
 * reserves nothing: discountOf applies the same rules again when booking, and spendDiscount
 * records the use. Callers should spend a code only once nothing else can refuse the booking.
 */
import { signedIn, type MemberCall, type Route } from '../../api.ts';
import type { DiscountCode } from '../../data/booking/vouchers.ts';
import { refuse } from '../../reply.ts';
import { find } from '../../world.ts';

const UNKNOWN = 1;
const ENDED = 2;
const USED_BEFORE = 4;
const NO_USES_LEFT = 6;

/**
 * Null means the code holds. Each member can use a code once, even while uses are left.
 */
function errorOf(code: DiscountCode | undefined, memberId: number): number | null {
  if (!code) return UNKNOWN;
  if (code.until && code.until < new Date()) return ENDED;
  if (code.usedBy.includes(memberId)) return USED_BEFORE;
  return code.usesLeft > 0 ? null : NO_USES_LEFT;
}

/** The discount that a booking asks for, if any. One that doesn't hold refuses the booking with the error given. */
export function discountOf(call: MemberCall, error: number): DiscountCode | null {
  if (!call.has('disCode')) return null;
  const code = find(call.world.discountCodes, call.number('disCode'));
  return errorOf(code, call.sender.id) === null ? code! : refuse(error);
}

export function spendDiscount(code: DiscountCode | null, memberId: number): void {
  if (!code) return;
  code.usesLeft -= 1;
  code.usedBy.push(memberId);
}

export const routes: Route[] = [
  signedIn('POST', 'application/checkDiscountCode.php', (call) => {
    // Stored codes are compared exactly, so they have to be in capitals to be found.
    const typed = call.text('code').trim().toUpperCase();
    const code = call.world.discountCodes.find((candidate) => candidate.code === typed);
    const error = errorOf(code, call.sender.id);
    if (error !== null) refuse(error);
    return { id_discount_code: code!.id, discount: { percentage_discount: code!.percentage } };
  }),
];
