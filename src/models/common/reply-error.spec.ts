import { describe, expect, it } from 'vitest';
import { replyData } from './reply-data';
import { replyError } from './reply-error';

describe('a reply', () => {
  const data = { bookings: [] };
  it.each([
    [{ status: 200, data }, undefined, data],
    [{ status: 200, error: '0', data }, undefined, data],
    [{ status: 200, error: null }, undefined, {}],
    [{ status: 400, error: 5, data }, 5, null],
    [{ status: 200, data: { error: '7' } }, '7', null],
    [{ status: 400, data }, 'unknown', null],
  ])('%j is refused with %s and brings %j', (reply, error, brought) => {
    expect([replyError(reply), replyData(reply)]).toEqual([error, brought]);
  });
});
