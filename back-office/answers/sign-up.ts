import { open, sessionTokens, signedIn, type Call, type Route } from '../api.ts';
import { RIBERA, TALVO, type Center } from '../data/centers.ts';
import { isForAll, SignType } from '../data/documents.ts';
import { errorOf, FieldId, FIELDS } from '../data/fields.ts';
import { fullName, newMember, type Member } from '../data/members.ts';
import { html, page } from '../pages/page.ts';
import { refuse, refuseInData } from '../reply.ts';
import { createToken, hasRunOut, readToken } from '../tokens.ts';
import { find, type World } from '../world.ts';

const APP = 'http://localhost:4200';
const LINK = 'sign-up';

/** The codes of the texts "error.signUp.…". */
const USERNAME_TAKEN = 1;
const EMAIL_TAKEN = 2;
const MISSING = 3;
const PASSWORD_TOO_SHORT = 4;
const USERNAME_TOO_SHORT = 5;
const ID_CARD_TAKEN = 6;
const PASSWORDS_DIFFER = 8;
const INVALID_EMAIL = 11;
const KNOWN_AT_CENTER = 12;
const SHORTEST = 6;

/** A sign-up link says the same in the general texts "error.…". */
const IN_GENERAL: Record<number, number> = {
  [EMAIL_TAKEN]: 10,
  [MISSING]: 2,
  [ID_CARD_TAKEN]: 14,
  [INVALID_EMAIL]: 11,
  [KNOWN_AT_CENTER]: 10,
};
const INVALID_VALUE = 24;
const LINK_RUN_OUT = 22;
const INVALID_LINK = 23;

const ID_CARD = 16;
const REPEATED_PASSWORD = -997;

const same = (one: string, other: string): boolean => one.toLowerCase() === other.toLowerCase();

/** The error code of a user name and its password, twice; null when they can be had. */
export function errorOfAccount(
  world: World,
  { username, password, repeated }: { username: string; password: string; repeated: string },
  owner?: Member,
): number | null {
  if (username.length < SHORTEST) return USERNAME_TOO_SHORT;
  const others = [...world.members, ...world.crossCenterAccounts].filter((known) => known !== owner);
  if (others.some((known) => same(known.username, username))) return USERNAME_TAKEN;
  if (password.length < SHORTEST) return PASSWORD_TOO_SHORT;
  return password === repeated ? null : PASSWORDS_DIFFER;
}

/** The error code of what somebody tells the centre about themselves; null when it is enough. */
function errorOfAnswers(world: World, center: Center, answers: Map<number, string>): number | null {
  for (const field of FIELDS) {
    const value = answers.get(field.id) ?? '';
    const error = value === '' && !center.requiredFields.includes(field.id) ? null : errorOf(field, value);
    if (error !== null) return error;
  }
  const others = world.members.filter(({ centerId }) => centerId === center.id);
  const email = answers.get(FieldId.EMAIL);
  const namesake = email && others.find(({ fields }) => same(fields[FieldId.EMAIL], email));
  if (namesake) return namesake.isBlocked ? KNOWN_AT_CENTER : EMAIL_TAKEN;
  const card = answers.get(ID_CARD);
  return card && others.some(({ fields }) => fields[ID_CARD] === card) ? ID_CARD_TAKEN : null;
}

const answersOf = (call: Call): Map<number, string> => new Map(call.entries('fields').map(([id, value]) => [Number(id), value]));

function welcome(call: Call, center: Center, answers: Map<number, string>, account: Partial<Member>): Member {
  const { world } = call;
  const documentsToAccept = world.documents
    .filter((document) => isForAll(document, center.id) && document.signType !== SignType.NOT_NECESSARY)
    .map(({ id }) => id);
  const fields = Object.fromEntries(FIELDS.map(({ id }) => [id, answers.get(id) ?? '']));
  const id = Math.max(...world.members.map((member) => member.id)) + 1;
  const member = newMember(id, center.id, { ...account, documentsToAccept, fields });
  world.members.push(member);
  return member;
}

function createUser(call: Call): void {
  const center = call.center();
  const answers = answersOf(call);
  const [username, password] = ['username', 'password'].map((name) => call.text(name));
  const account = { username, password, repeated: answers.get(REPEATED_PASSWORD) ?? '' };
  const error = errorOfAccount(call.world, account) ?? errorOfAnswers(call.world, center, answers);
  if (error !== null) refuseInData(error);
  call.sendMail(welcome(call, center, answers, { username, password }), 'email');
}

/** Signs up with the link of a centre, which makes user name and password itself and sends them. */
function signUpByLink(call: Call) {
  const center = call.center();
  const link = readToken(call.text('signature'), 'link');
  if (link?.sub !== center.id || link.to !== LINK) refuse(INVALID_LINK);
  if (hasRunOut(link)) refuse(LINK_RUN_OUT);
  const answers = answersOf(call);
  const error = errorOfAnswers(call.world, center, answers);
  if (error !== null) refuse(IN_GENERAL[error] ?? INVALID_VALUE);
  const member = welcome(call, center, answers, {
    communication: {
      receive_emails: true,
      receive_conversation_emails: true,
      receive_event_emails: call.flag('receive_mail_events'),
      receive_marketing_promotions: call.flag('receive_marketing_promotions'),
      receive_newsletters: false,
    },
  });
  call.sendMail(member, 'password');
  return { id_user: member.id, token: sessionTokens(call.world, member.id).token };
}

export const routes: Route[] = [
  open('POST', 'users/createUser.php', createUser),
  open('POST', 'users/express', signUpByLink),

  /** A cross-centre account for a member of one centre. */
  signedIn('POST', 'users/{idUser}/social', (call) => {
    const { world, sender } = call;
    const [username, email, password, repeated] = ['username', 'email', 'plain_password[first]', 'plain_password[second]'].map(
      (name) => call.text(name),
    );
    // Both accounts may have the same user name.
    const error = errorOfAccount(world, { username, password, repeated }, sender);
    if (error !== null) refuse(error);
    if (world.crossCenterAccounts.some((account) => same(account.email, email))) refuse(EMAIL_TAKEN);
    const id = Math.max(...world.crossCenterAccounts.map((account) => account.id)) + 1;
    world.crossCenterAccounts.push({ id, username, email, password, fullName: fullName(sender), memberIds: [sender.id] });
  }),

  /** The links that centres print, send or open on a tablet at the reception. */
  page('GET', 'sign-up', ({ world }) => {
    const offers = { memberships: [861, 862], vouchers: [865], tickets: [867], pos_items: [841] };
    const rows = [
      { centerId: TALVO, what: 'with something to buy', query: offers },
      { centerId: TALVO, what: 'with one voucher', query: { vouchers: [865] } },
      { centerId: TALVO, what: 'with nothing to buy', query: {} },
      { centerId: RIBERA, what: 'with no documents either', query: {} },
    ].map(({ centerId, what, query }) => {
      const signature = createToken('link', centerId, 86_400, LINK);
      const lists = Object.entries(query).map(([name, ids]) => `&${name}=${JSON.stringify(ids)}`);
      const address = `${APP}/${centerId}/user-express-signup?signature=${signature}${lists.join('')}`;
      return `<tr><td>${find(world.centers, centerId)!.name}</td><td><a href="${address}">${what}</a></td></tr>`;
    });
    return html('en', 'Sign-up links', `<h1>Sign-up links</h1><table>${rows.join('')}</table>`);
  }),
];
