import { checkToken, sessionTokens, type Incoming, type Method, type Route } from '../api.ts';
import { newLinkedMember, type CrossCenterAccount } from '../data/members.ts';
import { json, Refusal } from '../reply.ts';
import { createToken, type TokenUse } from '../tokens.ts';
import { find, type World } from '../world.ts';
import { errorOfAccount } from './sign-up.ts';

const PASSWORD_TOO_SHORT = 1;
const WRONG_PASSWORD = 2;
const USERNAME_TAKEN = 2;
const EMAIL_TAKEN = 2;
const INVALID_EMAIL = 11;
const ALREADY_AT_CENTER = 12;

/** Under two names: the sign-in calls the token "jwt_token", the platform itself calls it "token". */
export function platformTokens(world: World, accountId: number, name: 'token' | 'jwt_token') {
  return {
    [name]: createToken('social', accountId, world.sessionSeconds),
    refresh_token: createToken('social-recovery', accountId, 60 * 86_400),
  };
}

/** The platform speaks plain JSON and tells failures by the HTTP status. */
function fail(http: number, error?: number): never {
  throw new Refusal(json(error === undefined ? {} : { error }, http));
}

function accountOfToken(world: World, token: string, use: TokenUse): CrossCenterAccount {
  try {
    return find(world.crossCenterAccounts, checkToken(world, token, use).sub) ?? fail(401);
  } catch {
    fail(401);
  }
}

type Body = Record<string, unknown>;

function parse(body: string): Body {
  try {
    const value: unknown = JSON.parse(body || '{}');
    if (value !== null && typeof value === 'object') return value as Body;
  } catch {
    // Answered like any other body that isn't a record.
  }
  fail(400);
}

function platform(
  method: Method,
  path: string,
  answer: (world: World, body: Body, incoming: Incoming, id: string) => unknown,
): Route {
  return {
    method,
    address: `tesklink/${path}`,
    respond: (incoming, pieces) => json(answer(incoming.world, parse(incoming.body), incoming, pieces['id'] ?? '')),
  };
}

/** An endpoint that needs the bearer token of a cross-centre account. */
function secured(path: string, answer: (account: CrossCenterAccount, body: Body, incoming: Incoming) => unknown): Route {
  return platform('POST', path, (world, body, incoming) =>
    answer(accountOfToken(world, incoming.authorization.replace(/^Bearer /, ''), 'social'), body, incoming),
  );
}

export const routes: Route[] = [
  platform('POST', 'token/refresh', (world, body) =>
    platformTokens(world, accountOfToken(world, String(body['refresh_token']), 'social-recovery').id, 'token'),
  ),

  secured('getApplicationsFromSocialNetwork', (_account, _body, { world, site }) =>
    world.centers.map(({ id, name, photos, address, location }) => ({
      id_application: String(id),
      name,
      images: photos.map((photo) => `${site}public/pictures/${photo}.svg`),
      address: { street: address.street, town: address.town, postal_code: address.postalCode, country: address.country },
      location,
    })),
  ),

  platform('GET', 'application/{id}', (world, _body, { site }, id) => {
    const center = find(world.centers, Number(id)) ?? fail(404);
    const { street, town, postalCode, country } = center.address;
    return {
      name: center.name,
      address: { street_line: street, town, postal_code: postalCode, country },
      contact_information: { email: center.email, web: center.web },
      social_media: { instagram: center.instagram, facebook: center.facebook },
      photo_collection: { application_photos: center.photos.map((photo) => ({ link: `${site}public/pictures/${photo}.svg` })) },
    };
  }),

  platform('POST', 'application/applicationIsInSocial', (world, body) => ({
    is_in_tesklink: find(world.centers, Number(body['tesk_application_id'])) !== undefined,
  })),

  platform('POST', 'user/createAccount', (world, body) => {
    const [username, email, name, surname] = ['username', 'email', 'name', 'surname'].map((key) => String(body[key] ?? ''));
    const { first, second } = body['plainPassword'] as Record<string, string>;
    const error = errorOfAccount(world, { username, password: first, repeated: second });
    if (error !== null) return { error };
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) return { error: INVALID_EMAIL };
    if (world.crossCenterAccounts.some((account) => account.email.toLowerCase() === email.toLowerCase()))
      return { error: EMAIL_TAKEN };
    const id = Math.max(...world.crossCenterAccounts.map((account) => account.id)) + 1;
    world.crossCenterAccounts.push({ id, username, email, password: first, fullName: `${name} ${surname}`, memberIds: [] });
    return {};
  }),

  secured('user/createTeskAccountAndBind', (account, body, { world }) => {
    const center = find(world.centers, Number(body['id_application'])) ?? fail(404);
    if (String(body['id_social_user']) !== String(account.id)) fail(403);
    const linked = world.members.filter(({ id }) => account.memberIds.includes(id));
    if (linked.some(({ centerId }) => centerId === center.id)) return { error: ALREADY_AT_CENTER };
    const member = newLinkedMember(Math.max(...world.members.map(({ id }) => id)) + 1, center.id, account);
    world.members.push(member);
    account.memberIds.push(member.id);
    return { ...sessionTokens(world, member.id), id_user: member.id, id_application: center.id, username: member.username };
  }),

  secured('secure/user/changePassword', (account, body) => {
    if (body['current_password'] !== account.password) fail(400, WRONG_PASSWORD);
    if (typeof body['new_password'] !== 'string' || body['new_password'].length < 6) fail(400, PASSWORD_TOO_SHORT);
    account.password = body['new_password'];
    return {};
  }),

  secured('secure/user/requestAccountDeletion', (account, body, { log, site, world }) => {
    if (body['username'] !== account.username) fail(403);
    const link = `${site}mailbox/delete-account?link=${createToken('link', account.id, 86_400, 'mail/deletion')}`;
    world.mails.unshift({ memberId: account.id, to: account.email, about: 'deletion', link, sentAt: new Date() });
    log(`e-mail to ${account.username}: ${site}mailbox`);
    return { emailSent: true };
  }),

  secured('secure/user/changeUsername', (account, body, { world }) => {
    const username = String(body['username'] ?? '').trim();
    const taken = world.crossCenterAccounts.some(
      (other) => other !== account && other.username.toLowerCase() === username.toLowerCase(),
    );
    if (!username || taken) return { error: USERNAME_TAKEN };
    account.username = username;
    return {};
  }),
];
