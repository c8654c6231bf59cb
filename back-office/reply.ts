export interface Outgoing {
  http?: number;
  type: string;
  body: string | Buffer;
  headers?: Record<string, string>;
}

export function json(value: unknown, http = 200): Outgoing {
  return { http, type: 'application/json; charset=utf-8', body: JSON.stringify(value) };
}

/** Ends an answer with a refusal. Answers check first and change afterwards, so that a refused request changes nothing. */
export class Refusal extends Error {
  readonly outgoing: Outgoing;

  constructor(outgoing: Outgoing) {
    super('refused');
    this.outgoing = outgoing;
  }
}

/** Refuses with an error code, as the app's texts number them. */
export function refuse(error: number | string): never {
  throw new Refusal(json({ status: 400, success: false, error }));
}

/** A few endpoints put their error code beside their data. */
export function refuseInData(error: number): never {
  throw new Refusal(json({ status: 400, success: false, data: { error } }));
}

/** Refuses for a reason that has a status of its own: 403 not yours, 450 token ran out, 451 token refused. */
export function refuseWithStatus(status: number): never {
  throw new Refusal(json({ status, success: false, data: {} }));
}

/** For endpoints that answer beside their data as well. */
export class WholeReply {
  readonly members: Record<string, unknown>;

  constructor(members: Record<string, unknown>) {
    this.members = members;
  }
}
