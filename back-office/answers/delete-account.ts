/*
 * Ends accounts in two ways. A signed-in member can have their own record and those linked through
 * the same cross-centre account removed, and a mailed link drops the cross-centre account itself.
 * The first way checks every id, sorts the members into those who must stay and those who can go,
 * and only then changes anything. A removed member's record isn't taken out of the world: it is
 * blocked and remembers the account it belonged to, which is what lets a repeated request succeed.
 */
import { signedIn, type Route } from '../api.ts';
import { FieldId } from '../data/fields.ts';
import { UserType, type Member } from '../data/members.ts';
import { MembershipStatus } from '../data/memberships.ts';
import { isOpen } from '../data/payments.ts';
import { isActive } from '../data/penalties.ts';
import { escape, html, page } from '../pages/page.ts';
import { refuse, refuseWithStatus, WholeReply } from '../reply.ts';
import { hasRunOut, nextSerial, readToken } from '../tokens.ts';
import { find, type World } from '../world.ts';
import { agendaOf } from './booking/members.ts';

/** Why an account stays, as the app's texts number it. */
const Reason = { UNKNOWN: 1, PAYMENTS: 2, MEMBERSHIP: 3, BOOKINGS: 4, CREDIT: 5, PENALTY: 6, STAFF: 7 } as const;

/**
 * The order of the list ranks the reasons, because the first one that holds is the answer. A
 * member with an open payment and credit left gets 2, not 5. Null means that nothing holds the
 * account back.
 */
function reasonToKeep(world: World, { id, credit, type }: Member): number | null {
  const isOwn = ({ memberId }: { memberId: number }): boolean => memberId === id;
  const reasons: [code: number, holds: boolean][] = [
    [Reason.STAFF, type !== UserType.MEMBER],
    [Reason.PAYMENTS, world.pendingPayments.some((pending) => isOwn(pending) && isOpen(pending))],
    [Reason.MEMBERSHIP, world.heldMemberships.some((held) => isOwn(held) && held.status === MembershipStatus.ACTIVE)],
    [Reason.BOOKINGS, agendaOf(world, id).length > 0],
    [Reason.CREDIT, credit > 0],
    [Reason.PENALTY, world.penalties.some((penalty) => isOwn(penalty) && isActive(penalty))],
  ];
  return reasons.find(([, holds]) => holds)?.[0] ?? null;
}

const accountOf = ({ crossCenterAccounts }: World, { id }: Member) =>
  crossCenterAccounts.find(({ memberIds }) => memberIds.includes(id));

/** Nobody signs in with it again. Its past bookings stay with the centre. */
function remove(world: World, member: Member): void {
  member.password = '';
  member.isBlocked = true;
  member.fields[FieldId.EMAIL] = '';
  world.refusedTokens.set(member.id, nextSerial());
  // Looked up before the member is taken out of memberIds, since accountOf searches exactly that
  // list.
  const account = accountOf(world, member);
  // Someone without a cross-centre account is done here. So is a member removed a second time,
  // whose formerAccountId then keeps the value from the first time.
  if (!account) return;
  account.memberIds = account.memberIds.filter((id) => id !== member.id);
  member.formerAccountId = account.id;
}

const GONE = ['Tu cuenta está eliminada. Gracias por todo.', 'Your account is deleted. Thank you for everything.'];

export const routes: Route[] = [
  signedIn('POST', 'users/removeAccount.php', (call) => {
    const { world, sender } = call;
    const account = accountOf(world, sender);
    // What is deleted already counts as deleted: the answer may have been lost.
    const isLinked = (member: Member): boolean =>
      account !== undefined && (account.memberIds.includes(member.id) || member.formerAccountId === account.id);
    // An unknown id and the id of an unrelated member are both answered with 403. As this runs
    // before any removal, one such id leaves all the others untouched too.
    const members = call.entries('user_ids').map(([, id]) => {
      const member = find(world.members, Number(id));
      return member && (member === sender || isLinked(member)) ? member : refuseWithStatus(403);
    });
    if (!members.length) refuse(Reason.UNKNOWN);
    const failed = members.flatMap((member) => {
      const code = reasonToKeep(world, member);
      return code === null ? [] : [{ id_user: member.id, code }];
    });
    // Removal can be partial. If 4 is free to go and 7 still has credit, 4 is removed and 7 is
    // listed with code 5.
    const removed = members.filter(({ id }) => !failed.some(({ id_user }) => id_user === id));
    for (const member of removed) remove(world, member);
    const data = { removed_users: removed.map(({ id }) => id), failed_users: failed };
    // One failure is enough for status 400, and error carries the code of the first failed member
    // only. The client has to read data to learn who was removed all the same.
    return new WholeReply(failed.length ? { status: 400, success: false, error: failed[0].code, data } : { data });
  }),

  /** The link in the message with which a cross-centre account ends too. */
  page('GET', 'mailbox/delete-account', ({ query, world }) => {
    const claims = readToken(query.get('link') ?? '', 'link');
    // Other links are made with the same 'link' kind of token, so the purpose in claims.to is what
    // keeps those from ending an account here.
    if (!claims || claims.to !== 'mail/deletion' || hasRunOut(claims)) refuseWithStatus(403);
    world.crossCenterAccounts = world.crossCenterAccounts.filter(({ id }) => id !== claims.sub);
    return html('es', GONE[0], `<h1>${escape(GONE[0])}</h1><p lang="en">${escape(GONE[1])}</p>`);
  }),
];
