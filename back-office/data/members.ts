/*
 * Holds the demo's accounts and makes new ones while it runs. Seeded, linked and newly signed-up
 * members all pass through one builder, which fills in a complete record and lets the caller
 * override what differs. Centre accounts and cross-centre accounts are separate records, joined
 * only by the member ids that the latter list. The personal data sit in `fields`, keyed by the ids
 * of the centre's form fields, so names and e-mail addresses are read from there and not from
 * properties of their own.
 */
import { at, dayText } from '../dates.ts';
import { ANCLA, CALMA, FARO, TALVO } from './centers.ts';
import { FieldId } from './fields.ts';

export const UserType = { ADMIN: 2, EMPLOYEE: 3, MEMBER: 4 } as const;
export const LanguageId = { ENGLISH: 1, SPANISH: 2 } as const;

/** An account at one centre. */
export interface Member {
  id: number;
  centerId: number;
  username: string;
  password: string;
  /**
   * One of UserType; the builder makes a MEMBER unless told otherwise.
   */
  type: number;
  language: number;
  membershipNumber: string;
  /** What the centre knows of the member, by the id of its field. */
  fields: Record<number, string>;
  emailConfirmed: boolean;
  /**
   * A flag of its own, not derived from `password`: diego's password is built like the others',
   * and only this marks it as one to change.
   */
  hasDefaultPassword: boolean;
  isBlocked: boolean;
  mustAcceptServiceTerms: boolean;
  /** Documents of the centre still to accept or sign. */
  documentsToAccept: number[];
  credit: number;
  /** The last digits of the card that the centre charges. */
  card: string;
  mayBeAskedForReview: boolean;
  /** Under the names that the replies use. */
  communication: Record<string, boolean>;
  /**
   * Three switches, `show_name`, `show_in_search` and `receive_messages`, all on by default. A
   * given object replaces all three, so pass them complete.
   */
  privacy: Record<string, boolean>;
  /** The doors may know the member by the face. */
  allowsFaceAccess: boolean;
  /** 0 for kilograms, 1 for pounds. */
  measurementSystem: number;
  /** The photos that the member uploaded; initials are drawn without an avatar. */
  avatar: Buffer | null;
  accessPhoto: Buffer | null;
  registered: Date;
  /** The cross-centre account to which it belonged, once it is deleted. */
  formerAccountId?: number;
}

/** A `Tesklink` account and the centre accounts linked to it. */
export interface CrossCenterAccount {
  id: number;
  username: string;
  email: string;
  password: string;
  fullName: string;
  /**
   * Ids of Member records. Two may belong to the same centre, as 1216 and 1218 do, so a centre id
   * alone doesn't pick out one account.
   */
  memberIds: number[];
}

/** Everybody who can sign in; the password is always the user name and "-2027". */
export const demoMembers = [
  {
    username: 'marta',
    shows: 'everyday use: no notice in the way, bookings of every kind, one with its time to pay running down',
  },
  { username: 'leo', shows: 'a second account to switch to; shares his e-mail address with marta' },
  { username: 'emma', shows: 'the app in English, and ten years of past bookings' },
  { username: 'nuria', shows: 'bookings in every state, each way to pay and to leave late, memberships that are not active' },
  { username: 'demo', shows: 'the demo account, which is asked nothing about e-mail, missing data or payments; no bookings yet' },
  { username: 'lucia', shows: "the terms of the service and the centre's documents to accept and sign" },
  { username: 'pablo', shows: 'an e-mail address to confirm; the message arrives at /mailbox of the stand-in' },
  { username: 'ines', shows: 'no e-mail address at all' },
  { username: 'carlos', shows: 'missing data to fill in' },
  { username: 'diego', shows: 'a default password to change' },
  { username: 'sara', shows: 'a penalty that keeps her from booking' },
  { username: 'olga', shows: 'penalties and fees to pay; the latest fee is still in time' },
  { username: 'javier', shows: 'pending payments to settle' },
  { username: 'hugo', shows: 'a membership that renews soon' },
  { username: 'nico', shows: 'a boy of twelve, too young for the doors that know faces' },
  { username: 'raul', shows: 'a blocked account: the app refuses him' },
  { username: 'elena', shows: 'staff: the app is for members only' },
  { username: 'benito', shows: 'a member of one centre; a generic edition offers him a cross-centre account' },
  { username: 'bruno', shows: 'ten years of lifts in pounds, at a box with the improved records (edition `teskfit`)' },
  {
    username: 'noa',
    shows:
      'a cross-centre account for the generic editions: two accounts at a centre with open waiting lists, and a blocked one elsewhere',
  },
] as const;

const passwordOf = (username: string): string => `${username}-2027`;

/**
 * Two levels of defaults meet here: `given` overrides whole properties, while its `fields` are
 * merged one by one. Nested objects other than `fields`, such as `communication`, are replaced
 * entirely when given.
 */
function member(id: number, centerId: number, username: string, name: [string, string], given: Partial<Member> = {}): Member {
  // The defaults satisfy the checks in `fields.ts`: id 1201 yields the mobile number 600551201,
  // just the nine digits that are the minimum there. An empty string in `given.fields` still
  // overrides a default, which is how carlos comes to lack a birthday and a mobile number.
  const fields = {
    [FieldId.FIRST_NAME]: name[0],
    [FieldId.LAST_NAME]: name[1],
    [FieldId.BIRTHDAY]: '1991-04-18',
    [FieldId.EMAIL]: `${username}@correo.example`,
    [FieldId.MOBILE]: `60055${id}`,
    ...given.fields,
  };
  // `fields` must stay after `...given`. The other way round, leo's two given fields would replace
  // the merged record and he would lose his name and mobile number.
  return {
    id,
    centerId,
    username,
    password: passwordOf(username),
    type: UserType.MEMBER,
    language: LanguageId.SPANISH,
    membershipNumber: `T-${id}`,
    emailConfirmed: true,
    hasDefaultPassword: false,
    isBlocked: false,
    mustAcceptServiceTerms: false,
    documentsToAccept: [],
    credit: 0,
    card: '4242',
    mayBeAskedForReview: false,
    communication: {
      receive_emails: true,
      receive_conversation_emails: true,
      receive_event_emails: true,
      receive_marketing_promotions: false,
      receive_newsletters: false,
    },
    privacy: { show_name: true, show_in_search: true, receive_messages: true },
    allowsFaceAccess: false,
    measurementSystem: 0,
    avatar: null,
    accessPhoto: null,
    registered: at(-400),
    ...given,
    fields,
  };
}

/** Entered through a cross-centre account only. */
const LINKED = { password: '', fields: { [FieldId.EMAIL]: 'noa@correo.example' } };

/**
 * Returns new records on each call, so changes made to one set don't leak into the next. Some
 * entries depend on each other: leo's e-mail address repeats the one that the builder derives for
 * marta, and the LINKED rows must match the ids in createCrossCenterAccounts. Nico's birthday is
 * counted back 4500 days, about 12.3 years, so that he stays twelve whenever the demo runs.
 */
export function createMembers(): Member[] {
  return [
    member(1201, TALVO, 'marta', ['Marta', 'Soler Vidal'], { credit: 15, mayBeAskedForReview: true }),
    member(1202, TALVO, 'leo', ['Leo', 'Ferrer Soler'], {
      fields: { [FieldId.EMAIL]: 'marta@correo.example', [FieldId.BIRTHDAY]: '2010-09-02' },
    }),
    member(1203, TALVO, 'emma', ['Emma', 'Clarke'], { language: LanguageId.ENGLISH }),
    member(1204, TALVO, 'demo', ['Cuenta', 'de demostración'], { emailConfirmed: false }),
    member(1205, TALVO, 'lucia', ['Lucía', 'Navarro Gil'], { mustAcceptServiceTerms: true, documentsToAccept: [1, 2] }),
    member(1206, TALVO, 'pablo', ['Pablo', 'Ibáñez Roca'], { emailConfirmed: false }),
    member(1207, TALVO, 'ines', ['Inés', 'Castillo Mora'], { emailConfirmed: false, fields: { [FieldId.EMAIL]: '' } }),
    member(1208, TALVO, 'carlos', ['Carlos', 'Peris Lozano'], { fields: { [FieldId.BIRTHDAY]: '', [FieldId.MOBILE]: '' } }),
    member(1209, TALVO, 'diego', ['Diego', 'Santos Prieto'], { hasDefaultPassword: true }),
    member(1210, TALVO, 'sara', ['Sara', 'Molina Reyes']),
    member(1211, TALVO, 'javier', ['Javier', 'Ortega Blanch']),
    member(1212, TALVO, 'hugo', ['Hugo', 'Marín Cano']),
    member(1242, TALVO, 'nico', ['Nicolás', 'Marín Cano'], { fields: { [FieldId.BIRTHDAY]: dayText(at(-4500)) } }),
    member(1213, TALVO, 'raul', ['Raúl', 'Vega Pons'], { isBlocked: true }),
    member(1214, TALVO, 'elena', ['Elena', 'Bosch Ruiz'], { type: UserType.EMPLOYEE }),
    member(1240, ANCLA, 'benito', ['Benito', 'Esteve Roig']),
    member(1241, FARO, 'bruno', ['Bruno', 'Alcaraz Miró'], { measurementSystem: 1 }),
    member(1230, TALVO, 'olga', ['Olga', 'Prats Villanueva']),
    member(1215, TALVO, 'noa.talvo', ['Noa', 'Serra Pla'], LINKED),
    member(1216, ANCLA, 'noa.ancla', ['Noa', 'Serra Pla'], LINKED),
    // Her daughter's, whom she books for.
    member(1218, ANCLA, 'jara.ancla', ['Jara', 'Serra Pla'], LINKED),
    member(1219, CALMA, 'noa.calma', ['Noa', 'Serra Pla'], { ...LINKED, isBlocked: true }),
  ];
}

/**
 * Each id here must exist in createMembers. The password belongs to this account alone; the four
 * linked members have an empty one.
 */
export function createCrossCenterAccounts(): CrossCenterAccount[] {
  return [
    {
      id: 9001,
      username: 'noa',
      email: 'noa@correo.example',
      password: passwordOf('noa'),
      fullName: 'Noa Serra Pla',
      memberIds: [1215, 1216, 1218, 1219],
    },
  ];
}

/** The account that a centre opens for a cross-centre member. */
export function newLinkedMember(id: number, centerId: number, account: CrossCenterAccount): Member {
  // Only the first word becomes the first name: "Noa Serra Pla" gives "Noa" and "Serra Pla". A
  // name of one word leaves the last name empty.
  const [first, ...rest] = account.fullName.split(' ');
  // The id in the user name keeps several accounts of one person apart. The given `fields` replace
  // those of LINKED, so the address comes from the account itself. `account.memberIds` is not
  // touched here; the caller has to add the id for the link to exist.
  return member(id, centerId, `${account.username}.${id}`, [first, rest.join(' ')], {
    ...LINKED,
    fields: { [FieldId.EMAIL]: account.email },
    registered: at(0),
  });
}

/** Somebody who has just signed up; without an account of their own the centre makes one. */
export function newMember(id: number, centerId: number, given: Partial<Member>): Member {
  // `||` rather than `??`, so that an empty user name also falls back, for example to "socio.1300"
  // for id 1300.
  const username = given.username || `socio.${id}`;
  // `username` is repeated after `...given` because an empty or undefined one in there would
  // otherwise win over the fallback. The last two properties likewise can't be set by the caller:
  // a new address starts unconfirmed. The empty names hold only until `given.fields` supplies real
  // ones.
  return member(id, centerId, username, ['', ''], { ...given, username, emailConfirmed: false, registered: at(0) });
}

/** The type of a photo by its first bytes; undefined for anything else. */
export function photoType(bytes: Buffer): string | undefined {
  // Latin-1 turns each byte into one character of the same code, so bytes above 0x7f can be
  // compared as text; UTF-8 would garble them. Twelve bytes reach just to the end of the WebP
  // mark, and a shorter buffer simply gives a shorter string.
  const start = bytes.toString('latin1', 0, 12);
  if (start.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  if (start.startsWith('\x89PNG')) return 'image/png';
  // The four characters between the marks are the file's size and can hold any byte. Without the
  // `s` flag the dot would refuse a line feed, and a WebP photo of an unlucky size would go
  // unrecognized.
  return /^RIFF.{4}WEBP/s.test(start) ? 'image/webp' : undefined;
}

/**
 * Trimming removes the joining space when either name is empty; with both empty the result is an
 * empty string.
 */
export function fullName({ fields }: Member): string {
  return `${fields[FieldId.FIRST_NAME]} ${fields[FieldId.LAST_NAME]}`.trim();
}
