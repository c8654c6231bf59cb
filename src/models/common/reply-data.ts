import type { Reply } from './reply';
import { replyError } from './reply-error';

/** What a reply brings, or null for no reply and for a refusal: neither says that there is nothing. */
export function replyData(reply: Reply | null): Reply | null {
  return reply && !replyError(reply) ? (reply['data'] ?? {}) : null;
}

/** For the `map` of a call: what `build` makes of the data of its reply, or null where there is none. */
export function withData<T>(build: (data: Reply) => T): (reply: Reply | null) => T | null {
  return (reply) => {
    const data = replyData(reply);
    return data && build(data);
  };
}
