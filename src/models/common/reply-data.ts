import type { Reply } from './reply';
import { replyError } from './reply-error';

/** What a reply brings, or null for no reply and for a refusal: neither says that there is nothing. */
export function replyData(reply: Reply | null): Reply | null {
  return reply && !replyError(reply) ? (reply['data'] ?? {}) : null;
}
