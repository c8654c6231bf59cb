import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UserDetails } from '@app/models/accounts/user-details';
import type { Reply } from '@app/models/common/reply';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect } from 'vitest';

const APP = { u: 'members-app', p: 'stand-in-only', app_version: '7' };
const CENTER = 50441501;

let site: string;

/** For specs that check records against the stand-in back office. Each test begins with new demo data. */
export function startStandIn(): void {
  let office: ChildProcess;
  beforeAll(async () => {
    office = spawn(process.execPath, ['back-office/server.ts', '0'], { stdio: ['ignore', 'pipe', 'inherit'] });
    const [greeting] = await once(office.stdout!, 'data');
    site = /http:\S+\//.exec(String(greeting))![0];
    office.stdout!.resume();
  });
  afterAll(() => void office.kill());
  beforeEach(() => fetch(`${site}__control`, { method: 'POST', body: '{"reset": true}' }));
}

/** With a slash at its end. */
export const standInAddress = (): string => site;

async function send(path: string, params: object, method: string): Promise<Reply> {
  const pairs = new URLSearchParams(Object.entries({ ...APP, ...params }).map(([key, value]) => [key, String(value)]));
  const address = `${site}api/${path}`;
  return (
    await fetch(method === 'GET' ? `${address}?${pairs}` : address, method === 'GET' ? {} : { method, body: pairs })
  ).json();
}

/** Signs in at the stand-in. Gives what the member's app asks and pays there. */
export async function signInAtStandIn(username: string) {
  const { data } = await send('users/checkUser.php', { username, password: `${username}-2027` }, 'POST');
  const idUser: number = data.user.id_user;
  const ids = { id_application: CENTER, id_user: idUser, action_by: idUser };
  const ask = (path: string, params = {}, method = 'POST') => send(path, { ...ids, token: data.token, ...params }, method);
  /** The address of the payment page for these amounts. */
  const pageFor = (amounts: Record<string, number>): string => {
    const params = Object.entries({ id_application: CENTER, id_user: idUser, ...amounts });
    return `${site}payments/preparePayments.php?${params.map(([key, value]) => `&${key}=${value}`).join('')}`;
  };
  /** What the payment page takes. */
  const total = async (page: string): Promise<number> =>
    Number(/class="total">.*?([\d,]+)/.exec(await (await fetch(page)).text())?.[1].replace(',', '.'));
  TestBed.configureTestingModule({
    providers: [
      { provide: ApplicationService, useValue: { getApplicationData: () => of(null) } },
      { provide: CenterPlaces, useValue: { getResources: () => of([]) } },
      {
        provide: LoggedSessionService,
        useValue: { getMyIds: () => ({ idUser }), getMyDetails: () => UserDetails.of({ idUser }) },
      },
      { provide: TranslateService, useValue: { instant: (key: string) => key } },
    ],
  });
  return { idUser, ask, pageFor, total };
}

const ODD = [undefined, null, '', '0', 0, -1, 99, true, 'text', [], [null], {}, '0000-00-00 00:00:00'];

/** The reply once for each of its members and each odd value. The first two entries stand for a long list. */
function* spoil(reply: Reply, path: string[] = []): Generator<[what: string, reply: Reply]> {
  const part = path.reduce((value, name) => value[name], reply);
  if (typeof part !== 'object' || part === null) return;
  for (const name of Object.keys(part).slice(0, Array.isArray(part) ? 2 : undefined)) {
    for (const odd of ODD) {
      const copy = structuredClone(reply);
      path.reduce((value, step) => value[step], copy)[name] = odd;
      yield [`${[...path, name].join('.')} is ${JSON.stringify(odd)}`, copy];
    }
    yield* spoil(reply, [...path, name]);
  }
}

/** Without numbers that are none and texts that only a programmer would write. Signatures may hold any letters, "NaN" too. */
function isSound(value: unknown): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  if (typeof value === 'string') return !/undefined|\bNaN|\[object/.test(value);
  return typeof value !== 'object' || value === null || Object.values(value).every(isSound);
}

/** A reply of the stand-in, what is built of it, and which of its members. */
export type BuiltReply = [path: string, params: object, name: string, build: (value: unknown) => unknown];

/** Builds the reply with each one of its members missing or odd. */
export async function expectSoundRecords(...[path, params, name, build]: BuiltReply): Promise<void> {
  const { ask } = await signInAtStandIn('nuria');
  const reply = (await ask(path, params, path.endsWith('.php') ? 'POST' : 'GET'))['data'];
  const wrong: string[] = [];
  for (const [what, spoilt] of spoil({ [name]: reply[name] })) {
    const record = await build(spoilt[name]);
    if (record === undefined || !isSound(record)) wrong.push(what);
  }
  expect(wrong).toEqual([]);
}
