import { createHash } from 'node:crypto';
import type { Center } from './data/centers.ts';
import { FieldId } from './data/fields.ts';
import type { Member } from './data/members.ts';
import { json, refuseWithStatus, WholeReply, type Outgoing } from './reply.ts';
import { createToken, hasRunOut, readToken, type TokenClaims, type TokenUse } from './tokens.ts';
import { find, type Mail, type World } from './world.ts';

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/** One request as it came in. */
export interface Incoming {
  method: string;
  address: string;
  query: URLSearchParams;
  body: string;
  authorization: string;
  world: World;
  /** The servers' own address, with a slash at its end. */
  site: string;
  log: (text: string) => void;
}

export interface Route {
  method: Method;
  /** From the site's address on; `{name}` stands for one piece of it. */
  address: string;
  respond: (incoming: Incoming, pieces: Record<string, string>) => Outgoing;
}

export type LinkKind = 'card' | 'document' | 'mail' | 'photo';

/** The app's own credentials, which every request carries. */
const APP = {
  u: process.env['API_USER'] ?? 'members-app',
  p: process.env['API_PASSWORD'] ?? 'stand-in-only',
  app_version: '7',
};

/** A request to the back office, with what its parameters say. */
export class Call {
  readonly world: World;
  readonly log: Incoming['log'];
  /** The member whose session token came along, if one did. */
  readonly sender: Member | null;
  private readonly site: string;
  private readonly params: URLSearchParams;
  private readonly pieces: Record<string, string>;

  constructor(incoming: Incoming, pieces: Record<string, string>) {
    this.world = incoming.world;
    this.log = incoming.log;
    this.site = incoming.site;
    this.pieces = pieces;
    this.params = paramsOf(incoming);
    this.sender = this.has('token') ? memberOfToken(this.world, this.text('token')) : null;
  }

  has(name: string): boolean {
    return this.params.has(name);
  }

  text(name: string): string {
    return this.pieces[name] ?? this.params.get(name) ?? '';
  }

  /** Not a number when the parameter is missing. */
  number(name: string): number {
    const text = this.text(name);
    return text === '' ? Number.NaN : Number(text);
  }

  flag(name: string): boolean {
    return ['true', '1'].includes(this.text(name));
  }

  /** The entries of "name[0]", "name[1]" or "name[some key]", by what stands in the brackets. */
  entries(name: string): [key: string, value: string][] {
    return [...this.params]
      .filter(([key]) => key.startsWith(`${name}[`) && key.endsWith(']'))
      .map(([key, value]) => [key.slice(name.length + 1, -1), value]);
  }

  center(): Center {
    return find(this.world.centers, this.number('id_application')) ?? refuseWithStatus(403);
  }

  /** An address of these servers. */
  url(path: string): string {
    return this.site + path;
  }

  picture(name: string): string {
    return name && this.url(`public/pictures/${name}.svg`);
  }

  /** A new photo has a new address, as browsers keep the old one. */
  avatar({ id, avatar }: Member): string {
    return this.url(
      `public/avatars/${id}${avatar ? `?photo=${createHash('sha1').update(avatar).digest('hex').slice(0, 8)}` : ''}`,
    );
  }

  /** The address of a page that only this member may open, for a day. */
  link(path: string, { id }: Member, kind: LinkKind, about: string | number = ''): string {
    return this.url(`${path}?link=${createToken('link', id, 86_400, `${kind}/${about}`)}`);
  }

  /** Puts a message into the stand-in's own letter box: a page at "mailbox". */
  sendMail(member: Member, about: Mail['about']): void {
    const link = this.link('mailbox/open', member, 'mail', about);
    this.world.mails.unshift({ memberId: member.id, to: member.fields[FieldId.EMAIL], about, link, sentAt: new Date() });
    this.log(`e-mail to ${member.username}: ${this.url('mailbox')}`);
  }
}

export interface MemberCall extends Call {
  readonly sender: Member;
}

/** What a member's session needs: the token itself and the one that renews it. */
export function sessionTokens(world: World, memberId: number): { token: string; recovery_token: string } {
  return {
    token: createToken('session', memberId, world.sessionSeconds),
    recovery_token: createToken('recovery', memberId, 60 * 86_400),
  };
}

/** The claims of a token that still counts. */
export function checkToken(world: World, token: string, use: TokenUse): TokenClaims {
  const claims = readToken(token, use);
  if (!claims || claims.serial <= (world.refusedTokens.get(claims.sub) ?? 0)) refuseWithStatus(451);
  const endedByTest = use === 'session' || use === 'social' ? (world.expiredTokens.get(claims.sub) ?? 0) : 0;
  if (hasRunOut(claims) || claims.serial <= endedByTest) refuseWithStatus(use === 'recovery' ? 451 : 450);
  return claims;
}

function memberOfToken(world: World, token: string): Member {
  return find(world.members, checkToken(world, token, 'session').sub) ?? refuseWithStatus(451);
}

export function paramsOf({ method, query, body }: Incoming): URLSearchParams {
  return method === 'POST' || method === 'PUT' ? new URLSearchParams(body) : query;
}

function route(method: Method, path: string, answer: (call: Call) => unknown, checksApp = true): Route {
  return {
    method,
    address: `api/${path}`,
    respond: (incoming, pieces) => {
      const params = paramsOf(incoming);
      if (checksApp && Object.entries(APP).some(([key, value]) => params.get(key) !== value)) {
        incoming.log(`wrong credentials of the app: ${method} ${path}`);
        refuseWithStatus(403);
      }
      const result = answer(new Call(incoming, pieces));
      return json({ status: 200, success: true, ...(result instanceof WholeReply ? result.members : { data: result ?? {} }) });
    },
  };
}

/** An endpoint that needs no session token. What `answer` gives becomes the reply's data. */
export function open(method: Method, path: string, answer: (call: Call) => unknown): Route {
  return route(method, path, answer);
}

/** An endpoint that the app asks without any parameter. */
export function bare(method: Method, path: string, answer: (call: Call) => unknown): Route {
  return route(method, path, answer, false);
}

/**
 * An endpoint for signed-in members. The ids in the request must be the member's own; `others` lets it ask about
 * somebody else of the same centre.
 */
export function signedIn(method: Method, path: string, answer: (call: MemberCall) => unknown, others = false): Route {
  return route(method, path, (call) => {
    const { sender } = call;
    if (!sender) refuseWithStatus(451);
    const own: [name: string, id: number][] = [
      ['id_application', sender.centerId],
      ['action_by', sender.id],
    ];
    if (!others) own.push(['id_user', sender.id], ['idUser', sender.id]);
    if (own.some(([name, id]) => call.text(name) !== '' && call.number(name) !== id)) refuseWithStatus(403);
    return answer(call as MemberCall);
  });
}
