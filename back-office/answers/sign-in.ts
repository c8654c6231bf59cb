import { checkToken, open, sessionTokens, signedIn, type Call, type Route } from '../api.ts';
import { fullName, UserType, type CrossCenterAccount, type Member } from '../data/members.ts';
import { refuse } from '../reply.ts';
import { find } from '../world.ts';
import { platformTokens } from './tesklink.ts';
import { missingFields } from './users.ts';

const WRONG_CREDENTIALS = 1;
const BLOCKED = 3;
const WRONG_PASSWORD = 1;
const PASSWORD_TOO_SHORT = 2;
const SAME_PASSWORD = 3;
const USERNAME_MISSING = 1;
const USERNAME_TAKEN = 2;

const same = (one: string, other: string): boolean => one.toLowerCase() === other.toLowerCase();

/** Two members may share an e-mail address: the password tells them apart. */
function findMembers(call: Call, name: string): Member[] {
  const centerId = call.number('id_application');
  return call.world.members.filter(
    (member) =>
      (Number.isNaN(centerId) || member.centerId === centerId) && (same(member.username, name) || same(member.fields[5], name)),
  );
}

function checkUser(call: Call) {
  const name = call.text('username');
  const password = call.text('password');
  if (!name || !password) refuse(WRONG_CREDENTIALS);
  const account = call.world.crossCenterAccounts.find(({ username, email }) => same(username, name) || same(email, name));
  if (account?.password === password) return { user: crossCenterUser(call, account) };
  const member = findMembers(call, name).find((candidate) => candidate.password === password) ?? refuse(WRONG_CREDENTIALS);
  if (member.isBlocked) refuse(BLOCKED);
  return {
    ...sessionTokens(call.world, member.id),
    user: {
      is_tesklink_user: false,
      id_type_of_user: member.type,
      id_user: member.id,
      id_application: member.centerId,
      application_name: find(call.world.centers, member.centerId)!.name,
      username: member.username,
      full_name: fullName(member),
      avatar: call.avatar(member),
      required_fields: missingFields(call, member),
      account_can_be_removed: true,
    },
  };
}

function crossCenterUser(call: Call, account: CrossCenterAccount) {
  const members = call.world.members.filter(({ id }) => account.memberIds.includes(id));
  const centers = [...new Set(members.map(({ centerId }) => centerId))];
  return {
    is_tesklink_user: true,
    id_type_of_user: UserType.MEMBER,
    id_social_user: String(account.id),
    username: account.username,
    full_name: account.fullName,
    avatar: members[0] ? call.avatar(members[0]) : '',
    ...platformTokens(call.world, account.id, 'jwt_token'),
    applications: centers.map((centerId) => {
      const users = members.filter((member) => member.centerId === centerId);
      return {
        id_application: String(centerId),
        is_blocked_from_app: users.every(({ isBlocked }) => isBlocked),
        users: users.map((member) => ({
          id_user: member.id,
          username: member.username,
          full_name: fullName(member),
          avatar: call.avatar(member),
          membership_number: member.membershipNumber,
          is_blocked_from_app: member.isBlocked,
          required_fields: missingFields(call, member),
          ...sessionTokens(call.world, member.id),
        })),
      };
    }),
  };
}

export const routes: Route[] = [
  open('POST', 'users/checkUser.php', checkUser),

  open('POST', 'authentication/renewToken.php', (call) =>
    sessionTokens(call.world, checkToken(call.world, call.text('recovery_token'), 'recovery').sub),
  ),

  signedIn('POST', 'users/saveUserLogin.php', () => ({})),

  // Answers alike whether the name is known or not, so that nobody can try names out.
  open('POST', 'users/getNewPasswordCode.php', (call) => {
    const name = call.text('username_email');
    const account = call.world.crossCenterAccounts.find(({ username }) => same(username, name));
    for (const member of findMembers(call, account?.email ?? name)) call.sendMail(member, 'password');
  }),

  signedIn('POST', 'users/changePassword.php', (call) => {
    const password = call.text('password');
    if (call.text('old_password') !== call.sender.password) refuse(WRONG_PASSWORD);
    if (password.length < 6) refuse(PASSWORD_TOO_SHORT);
    if (password === call.sender.password) refuse(SAME_PASSWORD);
    call.sender.password = password;
    call.sender.hasDefaultPassword = false;
  }),

  signedIn('POST', 'users/saveUserUsername.php', (call) => {
    const username = call.text('username').trim();
    if (!username) refuse(USERNAME_MISSING);
    if (call.world.members.some((member) => member !== call.sender && same(member.username, username))) refuse(USERNAME_TAKEN);
    call.sender.username = username;
  }),
];
