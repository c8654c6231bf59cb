import { placeOf } from './answers/booking/classes/places.ts';
import { hasOpenList, holdPlace, MINUTES_TO_DECIDE } from './answers/booking/classes/queue.ts';
import { followPlaces } from './answers/notifications.ts';
import { allDebts } from './answers/booking/receipts.ts';
import { json, Refusal } from './reply.ts';
import { nextSerial } from './tokens.ts';
import { createWorld, find, type World } from './world.ts';

/** What the servers shall do instead of answering as usual. Without `for` and `user` it holds for everybody. */
export interface Rule {
  /** An endpoint as the app's route tables name it: "users/getUser.php", "tesklink/token/refresh". */
  for?: string;
  /** A user name. */
  user?: string;
  /** How often; always without it. */
  times?: number;
  /** Milliseconds before the answer. */
  delay?: number;
  /** The status inside the reply: 503 for maintenance, 450 and 451 for the token. */
  status?: number;
  /** The HTTP status. */
  http?: number;
  /** The whole body: a text as it stands, anything else as JSON. */
  body?: unknown;
  /** Cuts the connection without an answer; the request is not carried out. */
  cut?: boolean;
  /** Carries the request out, then cuts the connection. */
  lost?: boolean;
}

export interface Command extends Rule {
  reset?: boolean;
  /** Ends the session tokens given out so far, or refuses all tokens of the user. */
  tokens?: 'expired' | 'invalid';
  /** How long new session tokens last. */
  sessionSeconds?: number;
  /** Seconds left to pay what the user has to pay in time. */
  timeToPay?: number;
  /** Holds a place in this class for the user, who is told so. */
  holdPlace?: number;
  /** How long it is held; a quarter of an hour without it. */
  seconds?: number;
}

const COMMANDS = ['reset', 'tokens', 'sessionSeconds', 'timeToPay', 'holdPlace'];
const EFFECTS = ['delay', 'status', 'http', 'body', 'cut', 'lost'];
const KNOWN = new Set([...COMMANDS, ...EFFECTS, 'for', 'user', 'times', 'seconds']);

function refuse(error: string): never {
  throw new Refusal(json({ error }, 400));
}

/** Carries out what a test asks for and gives the world that holds from then on. */
export function control(world: World, command: Command): World {
  const unknown = Object.keys(command).filter((key) => !KNOWN.has(key));
  if (unknown.length > 0 || !Object.keys(command).some((key) => COMMANDS.includes(key) || EFFECTS.includes(key))) {
    refuse(`unknown command: ${JSON.stringify(command)}`);
  }
  if (command.reset) return createWorld();
  const accounts = [...world.members, ...world.crossCenterAccounts].filter(
    ({ username }) => !command.user || username === command.user,
  );
  if (accounts.length === 0) refuse(`no such user: ${command.user}`);

  if (command.sessionSeconds !== undefined) world.sessionSeconds = command.sessionSeconds;
  if (command.tokens) {
    const ended = command.tokens === 'expired' ? world.expiredTokens : world.refusedTokens;
    const serial = nextSerial();
    for (const { id } of accounts) ended.set(id, serial);
  }
  if (command.timeToPay !== undefined) {
    const ids = new Set(accounts.map(({ id }) => id));
    for (const { debt, ownerId } of allDebts(world)) {
      if (ids.has(ownerId) && debt.payBy !== null) debt.payBy = Date.now() + command.timeToPay * 1000;
    }
  }
  if (command.holdPlace !== undefined) {
    const session = find(world.sessions, command.holdPlace);
    const [{ id: memberId }] = accounts;
    if (!session || placeOf(world, session, memberId) || hasOpenList(world, session)) refuse('no place to hold in this class');
    holdPlace(session, memberId, command.seconds ?? MINUTES_TO_DECIDE * 60);
    followPlaces(world, memberId);
  }
  if (EFFECTS.some((key) => key in command)) world.rules.push({ ...command });
  return world;
}

/** The rule that holds for this request, if any; the newest wins. */
export function takeRule(world: World, address: string, username: string | undefined): Rule | undefined {
  const rule = world.rules.findLast(
    (candidate) => (!candidate.for || candidate.for === address) && (!candidate.user || candidate.user === username),
  );
  if (rule?.times !== undefined && --rule.times <= 0) world.rules.splice(world.rules.indexOf(rule), 1);
  return rule;
}
