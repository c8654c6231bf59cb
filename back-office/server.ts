/**
 * The stand-in back office: the servers that the app talks to, in one process and in memory.
 *
 *   node back-office/server.ts [port]        (or PORT; 4210 without either)
 *
 * http://localhost:4210/           who can sign in, and what each member shows (`data/members.ts`)
 * http://localhost:4210/mailbox    the e-mail that members would have got
 * http://localhost:4210/tickets    the links to their tickets that members would have got, and those for guests to buy some
 * http://localhost:4210/sign-up    the links with which centres let people sign up
 * http://localhost:4210/api/       the back office: form-encoded requests, replies {status, data, error}
 * http://localhost:4210/tesklink/  the cross-centre platform: JSON with a bearer token
 *
 * Settings: API_USER and API_PASSWORD, the credentials that every request of the app carries; BACK_OFFICE_SECRET, with
 * which tokens are signed.
 *
 * A new domain is one file of data, named in `world.ts`, and one file of answers, named in `routes.ts`. An answer is
 * `signedIn('POST', 'family/page.php', (call) => data)`: read parameters with `call.text`, `call.number`, `call.flag`
 * and `call.entries`, the member with `call.sender`, and refuse with `refuse(code)` before changing anything. What is
 * not built answers 501 and says so here in the log.
 *
 * The texts of the app are `texts/es.json` and `texts/en.json`: flat, one key with its dots for each text.
 *
 * For tests, POST /__control takes JSON. What it asks for holds until {"reset": true}, which also brings the demo data
 * back. Without "for" (an endpoint) and "user" (a user name) it holds for everybody; "times" limits it. Requests with the
 * header X-World have the data of that name for themselves, so that journeys can run side by side.
 *
 *   {"delay": 3000}                                             slow
 *   {"status": 503} or {"http": 503}                            maintenance, told in the reply or by HTTP
 *   {"for": "users/getUser.php", "http": 500, "times": 1}       a failure
 *   {"cut": true}                                               no network: the connection ends, and nothing has happened
 *   {"for": "bookings/setBooking.php", "lost": true}            carried out, but the answer is lost on its way
 *   {"for": "users/getUser.php", "body": ""}                    odd replies: empty, "<html>", {"status": 200}, ...
 *   {"for": "users/checkUser.php", "body": {"status": 400, "error": 5}}
 *   {"user": "marta", "tokens": "expired"}                      her session tokens have run out: 450, then a renewal
 *   {"user": "marta", "tokens": "invalid"}                      all her tokens are refused: 451
 *   {"sessionSeconds": 2}                                       how long new session tokens last
 *   {"user": "marta", "timeToPay": 5}                           seconds left for what she must pay in time
 *   {"user": "marta", "holdPlace": 502}                         a place came free in a class, with its notice and 15 minutes;
 *                                                               "seconds": 5 makes them shorter
 *   {"user": "marta", "reader": "open"} or {..., "reader": -3}  a reader at the door answers the code that she shows
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { paramsOf, type Incoming, type Route } from './api.ts';
import { control, takeRule, type Command, type Rule } from './control.ts';
import { isAppOrigin } from './pages/page.ts';
import { json, Refusal, type Outgoing } from './reply.ts';
import { startReaders, type ReaderAnswer } from './readers.ts';
import { routes } from './routes.ts';
import { readToken } from './tokens.ts';
import { createWorld, find, followToday, type World } from './world.ts';

const MAX_BODY = 20_000_000;
const MAIN_PORT = 4210;
/** Who else is in the network has no business here. */
const HOST = '127.0.0.1';
/** The app knows it by heart; so only the stand-in at the main port has readers. */
const READERS_PORT = 37214;

const matchers = routes.map((route) => ({
  route,
  pattern: new RegExp(`^${route.address.replace(/[.]/g, '\\.').replace(/\{(\w+)\}/g, '(?<$1>[^/]+)')}$`),
}));

function findRoute(method: string, address: string): { route: Route; pieces: Record<string, string> } | undefined {
  for (const { route, pattern } of matchers) {
    const match = route.method === method ? pattern.exec(address) : null;
    if (match) return { route, pieces: { ...match.groups } };
  }
  return undefined;
}

async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size > MAX_BODY) throw new Refusal(json({ status: 413 }, 413));
    chunks.push(chunk);
  }
  return Buffer.concat(chunks).toString();
}

function answer(incoming: Incoming): Outgoing {
  const found = findRoute(incoming.method, incoming.address);
  if (!found) {
    incoming.log(`not built: ${incoming.method} ${incoming.address}`);
    return json({ status: 501, error: `not built: ${incoming.method} ${incoming.address}` }, 501);
  }
  return found.route.respond(incoming, found.pieces);
}

/** Who asks, as far as the request tells: for rules that hold for one user. */
function usernameOf(incoming: Incoming): string | undefined {
  const params = paramsOf(incoming);
  const token = params.get('token') ?? params.get('recovery_token') ?? incoming.authorization.replace(/^Bearer /, '');
  const uses = ['session', 'recovery', 'social'] as const;
  const id = uses.map((use) => readToken(token, use)?.sub).find((sub) => sub !== undefined);
  const { members, crossCenterAccounts } = incoming.world;
  return params.get('username') ?? find([...members, ...crossCenterAccounts], id ?? null)?.username;
}

/** The answer that a rule puts in place of the usual one, if it does. */
function replacement({ status, http, body }: Rule): Outgoing | undefined {
  if (typeof body === 'string') return { http, type: 'application/json', body };
  if (body !== undefined) return json(body, http);
  if (status !== undefined) return json({ status, data: {} }, http);
  return http === undefined ? undefined : json({}, http);
}

export interface Options {
  /** A free one without it. */
  port?: number;
  /** No readers at the door without it. */
  readersPort?: number;
  log?: (text: string) => void;
}

export interface BackOffice {
  /** With a slash at its end. */
  address: string;
  close: () => Promise<void>;
}

export async function startBackOffice({ port = 0, readersPort, log = () => undefined }: Options = {}): Promise<BackOffice> {
  const readers = readersPort === undefined ? null : startReaders(readersPort, HOST);
  const worlds = new Map<string, World>();
  let site = '';

  async function respond(request: IncomingMessage): Promise<Outgoing | null> {
    const url = new URL((request.url ?? '/').replace(/^\/+/, '/'), site);
    const body = await readBody(request);
    const worldName = String(request.headers['x-world'] ?? '');
    const world = worlds.get(worldName) ?? createWorld();
    worlds.set(worldName, world);
    const incoming: Incoming = {
      method: request.method ?? 'GET',
      address: url.pathname.slice(1),
      query: url.searchParams,
      body,
      authorization: request.headers.authorization ?? '',
      world,
      site,
      log,
    };
    if (incoming.address === '__control' && incoming.method === 'POST') {
      const command = JSON.parse(incoming.body) as Command & { reader?: ReaderAnswer };
      if (command.reader !== undefined) {
        const memberId = world.members.find(({ username }) => username === command.user)?.id ?? 0;
        return json({ phones: readers?.say(memberId, command.reader) ?? 0 });
      }
      worlds.set(worldName, control(world, command));
      return json({ done: true });
    }
    followToday(world);
    const isApi = /^(api|tesklink)\//.test(incoming.address);
    const rule = isApi ? takeRule(world, incoming.address.replace(/^api\//, ''), usernameOf(incoming)) : undefined;
    if (rule?.delay) await wait(rule.delay);
    if (rule?.cut) return null;
    try {
      const outgoing = (rule && replacement(rule)) ?? answer(incoming);
      return rule?.lost ? null : outgoing;
    } catch (refusal) {
      if (rule?.lost) return null;
      throw refusal;
    }
  }

  async function handle(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const { origin } = request.headers;
    if (origin !== undefined) {
      // No page from elsewhere may use a server that runs on a developer's machine.
      if (!isAppOrigin(origin)) {
        response.writeHead(403).end();
        return;
      }
      response.setHeader('Access-Control-Allow-Origin', origin);
      response.setHeader('Access-Control-Allow-Headers', 'authorization, content-type, x-world');
      response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, DELETE');
      response.setHeader('Access-Control-Max-Age', '7200');
    }
    response.setHeader('Vary', 'Origin');
    if (request.method === 'OPTIONS') {
      response.writeHead(204).end();
      return;
    }
    const outgoing = await respond(request).catch((error: unknown) => {
      if (error instanceof Refusal) return error.outgoing;
      log(`failed: ${request.method} ${request.url}\n${error instanceof Error ? error.stack : String(error)}`);
      return json({ status: 500 }, 500);
    });
    if (!outgoing) {
      // Ended before its first byte, a connection that served before makes the browser send the request once more.
      response.writeHead(200, { 'Content-Length': 1 }).flushHeaders();
      request.socket.end();
      return;
    }
    response.writeHead(outgoing.http ?? 200, { 'Content-Type': outgoing.type, 'Cache-Control': 'no-store', ...outgoing.headers });
    response.end(outgoing.body);
  }

  // On a busy machine a client may use an idle connection again in the moment in which a timeout closes it.
  const server = createServer({ keepAliveTimeout: 0 }, (request, response) => void handle(request, response));
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, HOST, resolve));
  site = `http://localhost:${(server.address() as AddressInfo).port}/`;
  return {
    address: site,
    close: async () => {
      await readers?.close();
      await new Promise<void>((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      });
    },
  };
}

if (import.meta.main) {
  const port = Number(process.argv[2] ?? process.env['PORT'] ?? MAIN_PORT);
  const { address } = await startBackOffice({
    port,
    readersPort: port === MAIN_PORT ? READERS_PORT : undefined,
    log: (text) => console.log(text),
  });
  console.log(`The stand-in back office answers at ${address}; sign in as marta with marta-2027.`);
}
