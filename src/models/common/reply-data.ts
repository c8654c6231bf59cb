import { isPresent } from './read';
import type { Reply } from './reply';

/** What a reply brings, or null for no reply and for a refusal: neither says that there is nothing. */
export function replyData(reply: Reply | null): Reply | null {
  return reply && !isPresent(reply['error']) ? (reply['data'] ?? {}) : null;
}
